using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Orvex.ContentPacker.Filming;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>Makes the films of the content: those in videos/, which the server offers one by one, and those among the assets. Posters are made like a film's first picture; the server offers those in messages/.</summary>
internal sealed class FilmSource(ContentTree tree, Func<string, Hull> hullOf, PictureStore pictures)
{
    private const int ShipWidth = 720;
    private const int ShipHeight = 450;

    private const string Folder = "videos";
    private const string PosterFolder = "messages";

    public const string Extension = ".film";

    public const string PosterExtension = ".poster";

    /// <param name="originOfPictures">Changes with whatever a film may show.</param>
    public void Pack(string contentFolder, string originOfPictures, OutputFolder output, Action<ContentFault> report)
    {
        PackAll(Folder, Extension, ".webp", Make);
        PackAll(PosterFolder, PosterExtension, ".png", poster => MakePoster(poster, 1));

        void PackAll(string name, string from, string to, Func<byte[], byte[]> make)
        {
            string folder = Path.Combine(contentFolder, name);
            foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + from) : [])
            {
                ContentException.Try(file, report, () =>
                    output.Take($"{name}/{Path.GetFileNameWithoutExtension(file)}{to}", PackingOrigin.Hash([originOfPictures, PackingOrigin.StampOf(file)]), () => make(File.ReadAllBytes(file))));
            }
        }
    }

    /// <exception cref="InvalidDataException">The file doesn't describe a film.</exception>
    public byte[] Make(byte[] file)
    {
        var film = Film.Read(XDocument.Parse(Encoding.UTF8.GetString(file).Trim('\uFEFF')).Root!);
        // A film is as old as the newest of what it shows.
        byte[] source = [.. file, .. film.Shots.Select(shot => shot.Picture).Distinct().SelectMany(PaintingOf), .. film.Shots.SelectMany(shot => shot.Ships)
            .Select(ship => ship.Model).Distinct().SelectMany(model => HullPicture.SourceOf(hullOf(model).Make(0)))];
        return pictures.Take(source, 1, () => new FilmPainter(film, id => Pictures.Paint(PaintingOf(id), 1), PaintShip, tree.Faces.PaintFigure).Paint(), nameof(Filming));
    }

    /// <exception cref="InvalidDataException">The file doesn't describe a poster.</exception>
    public byte[] MakePoster(byte[] file, int divisor)
    {
        var root = XDocument.Parse(Encoding.UTF8.GetString(file).Trim('\uFEFF')).Root!;
        var poster = Film.ReadPoster(root, divisor);
        var drawings = Film.DrawingsOf(root);
        if (drawings.Count == 0)
            throw new InvalidDataException("A poster has an <svg>.");
        byte[] source = [.. file, .. poster.Shots[0].Ships.SelectMany(ship => HullPicture.SourceOf(hullOf(ship.Model).Make(0))),
            .. poster.Shots[0].People.SelectMany(person => tree.Faces.SourceOf(person.Key))];
        return pictures.Take(source, divisor, () => new FilmPainter(poster, id => Pictures.Paint(Encoding.UTF8.GetBytes(drawings[id == Film.FrontOfPoster ? 1 : 0].ToString()), 1), PaintShip, tree.Faces.PaintFigure).PaintStill(), nameof(Filming));
    }

    private byte[] PaintShip(string model) => Pictures.Paint(hullOf(model).Make(0), ShipWidth, ShipHeight);

    private byte[] PaintingOf(string id) => tree.Files.FirstOrDefault(file => file.Id == id && file.Path.EndsWith(".svg", StringComparison.Ordinal)) is { } painting
        ? File.ReadAllBytes(tree.FullPath(painting)) : throw new KeyNotFoundException($"There is no drawing '{id}'.");
}
