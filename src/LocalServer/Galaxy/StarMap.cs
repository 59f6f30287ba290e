using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Galaxy;

/// <summary>content/server/galaxy.xml: the star systems, the lanes between them and what stands in them.</summary>
internal sealed class StarMap : IContentTexts
{
    private const double MapUnitsPerDistance = 10;

    private static readonly string[] s_kinds =
    [
        "Planet", Body.PlayerContainer, "CaptureObject", "MarauderSpawnPoint", "AllianceContainer", "MultiTargetArmadaCentralPiece", "WaveDefenseCentralEntity",
    ];

    private static readonly string[] s_bodyAttributes =
    [
        "id", "x", "y", "name", "scale", "slots_id", "missions_available", "pvp", "mineable", "b_asset_id", "u_asset_id", "b_variationIndex", "asset_id",
        "non_interactive", "territory_hub", "territory_owner_exclusive", "harvesting_resource_id", "spawn_tag", "multi_target_armada_id", "docking_point_type",
    ];

    private readonly Dictionary<long, StarSystem> _byId = [];

    public StarMap(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "galaxy.xml"));
        foreach (var element in file.Root.Elements("system"))
        {
            var system = ReadSystem(file, element);
            if (!_byId.TryAdd(system.Id, system))
            {
                file.Fault(element, $"System {system.Id} stands here twice.");
            }

            Systems.Add(system);
        }

        foreach (var element in file.Root.Elements("lane"))
        {
            ReadLane(file, element);
        }

        if (!Systems.Any(system => system.Bodies.Any(body => body.Kind == Body.PlayerContainer)))
        {
            file.Fault(file.Root, $"No system has a {Body.PlayerContainer}: players would have no home.");
        }

        file.Check();
    }

    public List<StarSystem> Systems { get; } = [];

    public IEnumerable<(long Id, string Name)> Names => Systems.SelectMany(system => system.Bodies
        .Where(body => body.Name != null)
        .Select(body => (body.Id, body.Name!))
        .Prepend((system.Id, system.Name)));

    public StarSystem? Find(long id) => _byId.GetValueOrDefault(id);

    private static StarSystem ReadSystem(TableFile file, XElement element)
    {
        file.Allow(element, "id", "name", "x", "y", "level", "priority", "faction", "deep_space");
        var system = new StarSystem(
            file.Read<long>(element, "id"),
            file.Text(element, "name"),
            file.Read<int>(element, "x"),
            file.Read<int>(element, "y"),
            file.Read<int>(element, "level"),
            file.Read<int>(element, "priority", 3),
            file.Read<long>(element, "faction", -1),
            file.Read<bool>(element, "deep_space", false));
        system.Bodies.AddRange(element.Elements().Select(body => ReadBody(file, body)));
        return system;
    }

    private static Body ReadBody(TableFile file, XElement element)
    {
        if (!s_kinds.Contains(element.Name.LocalName))
        {
            file.Fault(element, $"A system holds no <{element.Name}>.");
        }

        file.Allow(element, s_bodyAttributes);
        return new Body(
            file.Read<long>(element, "id"),
            element.Name.LocalName,
            file.Read<float>(element, "x"),
            file.Read<float>(element, "y"),
            (string?)element.Attribute("name"),
            element.Attributes()
                .Where(attribute => attribute.Name.LocalName is not ("id" or "x" or "y"))
                .ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value));
    }

    // A lane is written once and leads both ways.
    private void ReadLane(TableFile file, XElement element)
    {
        file.Allow(element, "from", "to", "distance", "highway", "mission", "toll_resource", "toll");
        var (from, to) = (Find(file.Read<long>(element, "from")), Find(file.Read<long>(element, "to")));
        if (from == null || to == null || from == to)
        {
            file.Fault(element, "A lane joins two systems of this file.");
            return;
        }

        var onTheMap = Math.Sqrt(Math.Pow(from.X - to.X, 2) + Math.Pow(from.Y - to.Y, 2));
        var lane = new Lane(
            to.Id,
            file.Read<int>(element, "distance", (int)Math.Round(onTheMap / MapUnitsPerDistance)),
            file.Read<bool>(element, "highway", false),
            file.Read<long>(element, "mission", 0),
            file.Read<long>(element, "toll_resource", 0),
            file.Read<long>(element, "toll", 0));
        from.Lanes.Add(lane);
        to.Lanes.Add(lane with { To = from.Id });
    }
}
