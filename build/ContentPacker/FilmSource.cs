using System;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using Orvex.ContentPacker.Filming;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>Makes the films of the content: those in videos/, which the server offers one by one, and those among the assets.</summary>
internal sealed class FilmSource(ContentTree tree, Func<string, Hull> hullOf, PictureStore pictures)
{
    private const int ShipWidth = 720;
    private const int ShipHeight = 450;

    private const string Folder = "videos";

    public const string Extension = ".film";

    /// <param name="originOfPictures">Changes with whatever a film may show.</param>
    public void Pack(string contentFolder, string originOfPictures, OutputFolder output)
    {
        string folder = Path.Combine(contentFolder, Folder);
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Extension) : [])
            output.Take($"{Folder}/{Path.GetFileNameWithoutExtension(file)}.webp", PackingOrigin.Hash([originOfPictures, PackingOrigin.StampOf(file)]), () => Make(File.ReadAllBytes(file)));
    }

    /// <exception cref="InvalidDataException">The file doesn't describe a film.</exception>
    public byte[] Make(byte[] file)
    {
        var film = Film.Read(XDocument.Parse(Encoding.UTF8.GetString(file).Trim('\uFEFF')).Root!);
        // A film is as old as the newest of what it shows.
        byte[] source = [.. file, .. film.Shots.Select(shot => shot.Picture).Distinct().SelectMany(PaintingOf), .. film.Shots.SelectMany(shot => shot.Ships).Select(ship => ship.Model).Distinct().SelectMany(model => HullPicture.SourceOf(hullOf(model).Make(0)))];
        return pictures.Take(source, 1, () => new FilmPainter(film, id => Pictures.Paint(PaintingOf(id), 1), model => Pictures.Paint(hullOf(model).Make(0), ShipWidth, ShipHeight)).Paint(), nameof(Filming));
    }

    private byte[] PaintingOf(string id) => tree.Files.FirstOrDefault(file => file.Id == id && file.Path.EndsWith(".svg", StringComparison.Ordinal)) is { } painting
        ? File.ReadAllBytes(tree.FullPath(painting)) : throw new InvalidDataException($"There is no drawing '{id}'.");
}
