using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Security.Cryptography;
using System.Xml.Linq;
using Orvex.ContentPacker.Hulls;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>What pictures show of the models: a ship's hull, or a station with all that stands in its file.</summary>
internal sealed class ModelSource(ContentTree tree)
{
    private const string Models = "models/";

    private static readonly string[] s_stations = [Models + "station/", Models + "universe/"];

    /// <summary>What hulls are made of that has plates: most of them, and glass.</summary>
    private static readonly int[] s_plated = [0, 3];

    private readonly ConcurrentDictionary<string, (Mesh Mesh, byte[] Source)> _made = [];

    /// <summary>They stand upright, and people live in them.</summary>
    public static bool IsStation(string model) => s_stations.Any(folder => model.StartsWith(folder, StringComparison.Ordinal));

    /// <summary>Whether pictures change with a file of the tree.</summary>
    public bool IsShown(ContentFile file) => file.Kind != AssetKind.Authored || file.Id.StartsWith(Models, StringComparison.Ordinal) || tree.Open(file.Id)?.Root.Descendants("hull").Any() == true;

    /// <param name="isNight">A station shows its lights alone.</param>
    public byte[] Paint(string model, int width, int height, bool isNight = false)
    {
        using var painted = IsStation(model) ? StationPicture.Paint(MeshOf(model), width, height, isNight) : HullPicture.Paint(MeshOf(model), width, height);
        return Pictures.Encode(painted);
    }

    /// <summary>None for what stands there.</summary>
    public IReadOnlyList<Flame> FlamesOf(string model, int width, int height) => IsStation(model) ? [] : HullPicture.FlamesOf(MeshOf(model), width, height);

    public Mesh MeshOf(string model) => Take(model).Mesh;

    /// <summary>All of the mesh that shows in a picture.</summary>
    public byte[] SourceOf(string model) => Take(model).Source;

    /// <summary>Made once for all pictures that show it.</summary>
    private (Mesh Mesh, byte[] Source) Take(string model) => _made.GetOrAdd(model, _ =>
    {
        var mesh = IsStation(model) ? StationOf(model) : HullOf(model).Make(0);
        return (mesh, SHA256.HashData(HullPicture.SourceOf(mesh)));
    });

    private Mesh StationOf(string model)
    {
        var station = new Mesh { Name = model };
        Add(station, RootOf(model), Matrix4x4.Identity);
        return station.Triangles.Count > 0 ? station : throw Missing(model);
    }

    private static KeyNotFoundException Missing(string model) => new($"There is no model '{model}' with a hull.");

    private XElement RootOf(string model) => (model.StartsWith(Models, StringComparison.Ordinal) ? tree.Open(model)?.Root : null) ?? throw Missing(model);

    /// <summary>A model may be another one in other colours.</summary>
    private Hull HullOf(string model)
    {
        var root = RootOf(model);
        return root.Descendants().Attributes("parts").FirstOrDefault() is { } parts ? Hull.Parse(model, parts.Value)
            : root.DescendantsAndSelf("Use").Attributes("template").FirstOrDefault() is { } other
            ? HullOf(other.Value).Painted(root.Descendants().Attributes("livery").FirstOrDefault()?.Value ?? "")
            : throw Missing(model);
    }

    /// <summary>Adds what stands in an element, and in the templates that it names. A module has all that it grows.</summary>
    private void Add(Mesh station, XElement element, Matrix4x4 place)
    {
        if ((string?)element.Attribute("active") == "false")
            return;
        place = Matrix4x4.CreateScale(Numbers(element, "scale", 1)) * Matrix4x4.CreateFromQuaternion(Turns.FromDegrees(Numbers(element, "rotation", 0)))
            * Matrix4x4.CreateTranslation(Numbers(element, "position", 0)) * place;
        var growth = element.Elements("Growth").Attributes("parts").ToList();
        if (growth.Count > 0)
            Append(string.Join(';', growth.Select(static parts => parts.Value)), Matrix4x4.CreateRotationX(-MathF.PI / 2) * place);
        else if (element.Name.LocalName == "hull" && (string?)element.Attribute("parts") is { } parts)
            Append(parts, place);
        else if (((string?)element.Attribute("template") ?? tree.TemplateOf(element.Name.LocalName)) is { } template && tree.Open(template)?.Root is { } other)
            Add(station, other, place);
        foreach (var child in element.Elements())
            Add(station, child, place);

        void Append(string parts, Matrix4x4 at)
        {
            var hull = Hull.Parse(station.Name, parts).Make(0);
            hull.Parts[0] = [.. s_plated.SelectMany(part => hull.Parts[part])];
            station.Append(hull, at);
        }
    }

    /// <summary>What a template is told, as "{height:6}", moves no hull.</summary>
    private static Vector3 Numbers(XElement element, string name, float usual)
    {
        if ((string?)element.Attribute(name) is not { } text || text.Contains('{', StringComparison.Ordinal))
            return new Vector3(usual);
        float[] numbers = text.Split(',').Select(static number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == 1 ? new Vector3(numbers[0]) : new Vector3(numbers);
    }
}
