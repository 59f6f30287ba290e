using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using System.Xml.Linq;
using Orvex.ContentPacker.Filming;
using Orvex.ContentPacker.Hulls;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>Makes the films of the content: those in videos/, which the server offers one by one, and those among the assets. Posters are made like a film's first picture; the server offers those in messages/.</summary>
internal sealed class FilmSource(ContentTree tree, ModelSource models, PictureStore pictures)
{
    private const int ShipWidth = 720;

    /// <summary>They are full of small things.</summary>
    private const int StationWidth = 960;

    private static readonly int[] s_divisors = [1, 2, 4];

    private const string Folder = "videos";
    private const string PosterFolder = "messages";

    public const string Extension = ".film";

    public const string PosterExtension = ".poster";

    /// <summary>What only films show. It lies beside them, and isn't among the assets.</summary>
    public static IEnumerable<string> DrawingsIn(string contentFolder) => Path.Combine(contentFolder, Folder) is var folder && Directory.Exists(folder) ? Directory.GetFiles(folder, "*.svg") : [];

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

    /// <summary>Leaves all films and posters in the store.</summary>
    public void PaintAhead(string contentFolder)
    {
        var files = new[] { Folder, PosterFolder, "films", "pictures" }
            .SelectMany(folder => Directory.GetFiles(Path.Combine(contentFolder, folder), "*", SearchOption.AllDirectories)).ToLookup(Path.GetExtension);
        Parallel.Invoke(
            () => Parallel.ForEach(Partitioner.Create(files[PosterExtension], EnumerablePartitionerOptions.NoBuffering), file => Try(file, poster => MakePoster(poster, 1))),
            () => Parallel.ForEach(files[Extension], file => Try(file, Make)));

        // Whoever packs them tells what is wrong.
        static void Try(string file, Func<byte[], byte[]> make) => ContentException.Try(file, static _ => { }, () => make(File.ReadAllBytes(file)));
    }

    /// <exception cref="InvalidDataException">The file doesn't describe a film.</exception>
    public byte[] Make(byte[] file)
    {
        var film = Film.Read(XDocument.Parse(Encoding.UTF8.GetString(file).Trim('\uFEFF')).Root!);
        // A film is as old as the newest of what it shows.
        byte[] source = [.. file, .. film.Shots.Select(shot => shot.Picture).Distinct().SelectMany(PaintingOf), .. film.Shots.SelectMany(shot => shot.Ships)
            .DistinctBy(ship => (ship.Model, ship.Light != null)).SelectMany(PicturesOf)];
        return pictures.Take(source, 1, () => new FilmPainter(film, id => Pictures.Paint(PaintingOf(id), 1), PaintModel, PaintNight, FlamesOf, tree.Faces.PaintFigure).Paint(), nameof(Filming));
    }

    /// <exception cref="InvalidDataException">The file doesn't describe a poster.</exception>
    public byte[] MakePoster(byte[] file, int divisor)
    {
        var root = XDocument.Parse(Encoding.UTF8.GetString(file).Trim('\uFEFF')).Root!;
        var poster = Film.ReadPoster(root);
        var drawings = Film.DrawingsOf(root);
        byte[] ground = drawings.Count > 0 ? Encoding.UTF8.GetBytes(drawings[0].ToString()) : PaintingOf(poster.Shots[0].Picture);
        byte[] source = [.. file, .. ground, .. poster.Shots[0].Ships.SelectMany(PicturesOf),
            .. poster.Shots[0].People.SelectMany(person => tree.Faces.SourceOf(person.Key))];
        return pictures.Take(source, divisor, () =>
        {
            // What it shows takes longer than the poster itself, so the smaller ones are made of the same.
            int[] divisors = divisor == 1 ? s_divisors : [divisor];
            byte[][] sizes = new FilmPainter(poster, id => Pictures.Paint(id == Film.FrontOfPoster ? Encoding.UTF8.GetBytes(drawings[1].ToString()) : ground, 1), PaintModel, PaintNight, FlamesOf, tree.Faces.PaintFigure).PaintStills(divisors);
            for (int i = 1; i < sizes.Length; i++)
                pictures.Take(source, divisors[i], () => sizes[i], nameof(Filming));
            return sizes[0];
        }, nameof(Filming));
    }

    /// <summary>Several pictures show the same one.</summary>
    private byte[] PicturesOf(Ship ship) => [.. PaintModel(ship.Model), .. ship.Light == null ? [] : PaintNight(ship.Model)];

    private byte[] PaintModel(string model) => PaintModel(model, ".large.png", isNight: false);

    private byte[] PaintNight(string model) => PaintModel(model, ".night.png", isNight: true);

    private byte[] PaintModel(string model, string extension, bool isNight) => pictures.Take(models.SourceOf(model), 1, painter: nameof(Hulls), extension: extension, paint: () =>
    {
        int width = ModelSource.IsStation(model) ? StationWidth : ShipWidth;
        return models.Paint(model, width, width * 5 / 8, isNight);
    });

    private IReadOnlyList<Flame> FlamesOf(string model) => models.FlamesOf(model, ShipWidth, ShipWidth * 5 / 8);

    private byte[] PaintingOf(string id) => tree.FullPath(new ContentFile(id, AssetKind.Picture, $"content/{id}.svg")) is var drawing && File.Exists(drawing)
        ? File.ReadAllBytes(drawing) : throw new KeyNotFoundException($"There is no drawing '{id}'.");
}
