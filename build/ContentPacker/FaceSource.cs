using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using System.Xml.Linq;
using Orvex.ContentPacker.People;
using Orvex.LocalServer.People;
using Vantro.Engine.Content;
using Look = Orvex.ContentPacker.People.Look;

namespace Orvex.ContentPacker;

/// <summary>
/// The people of content/faces.xml as pictures, "pictures/people/CUT_ID", and as the identifiers by which the game shows them. The id of somebody
/// stands in content/server/people.csv. What the groups of officers have behind them is "place_1" to "place_6".
/// </summary>
public sealed class FaceSource
{
    private const string Folder = "pictures/people/";

    private static readonly Dictionary<string, Place> s_places = Enumerable.Range(0, 6).ToDictionary(static group => $"{Folder}place_{group + 1}", static group => (Place)group);

    private readonly Dictionary<string, (Look Look, Cut Cut)> _pictures = [];
    private readonly List<Look> _looks = [];
    private readonly Dictionary<(string Id, int Divisor), byte[]> _painted = [];

    public FaceSource(string contentFolder, Action<ContentFault> report)
    {
        File = Path.Combine(contentFolder, "faces.xml");
        if (!System.IO.File.Exists(File))
            return;
        string list = Path.Combine(contentFolder, "server", Person.File);
        IReadOnlyList<Person> people = [];
        ContentException.Try(list, report, () => people = Person.ReadAll(list));
        Everybody = people.ToDictionary(static person => person.Key, static person => $"{person.Id}");
        foreach (var line in ContentException.LoadXml(File, report).Root!.Elements())
            ContentException.Try(File, report, () => _looks.Add(Look.Read(line, File)));
        foreach (var person in people.Where(static person => person.IsHuman))
        {
            if (_looks.Find(look => look.Key == person.Key) is not { } look)
            {
                report(new ContentFault(list, person.Line, 1, ContentError.MissingReference, $"'{person.Key}' has no face in {Path.GetFileName(File)}."));
                continue;
            }
            foreach (var cut in Cut.All)
                _pictures.Add($"{Folder}{cut.Name}_{person.Id}{(cut.IsGrey ? "_grey" : "")}", (look, cut));
        }
        foreach (var stranger in _looks.Where(static look => look.Id != ""))
            _pictures.Add($"{Folder}{Cut.Tile.Name}_{stranger.Id}", (stranger, Cut.Tile));
    }

    public string File { get; }

    /// <summary>The ids of all whom the world knows by name, also of those without a face, by their keys.</summary>
    public IReadOnlyDictionary<string, string> Everybody { get; } = new Dictionary<string, string>();

    public IEnumerable<string> Ids => _pictures.Count == 0 ? [] : _pictures.Keys.Concat(s_places.Keys);

    /// <summary>
    /// Where the game finds its pictures, for each size: those that are seen together share one texture. And the cards on which somebody is won, and the figures on
    /// the stage, with the suit in which everybody stands there whose look the game doesn't know yet.
    /// </summary>
    public IEnumerable<(string Id, byte[] Xml)> Databases => SpriteDatabases.Concat(_pictures.Count == 0 ? [] :
    [
        Table("OfficerCards", "CharacterGachaCardsIndex", "CharacterGachaCardDefinition", "resource", Folder + "card_"),
        Table("Characters", "CharactersIndex", "CharacterDefinition", "midshotTexture", Folder + "figure_",
            new XElement("CharacterDefinition", new XAttribute("longKey", 0), new XAttribute("resource", "models/actors/Suit")))
    ]);

    private IEnumerable<(string Id, byte[] Xml)> SpriteDatabases => _pictures.GroupBy(static picture => picture.Value.Cut.Name).Select(static cut =>
    {
        var size = cut.First().Value.Cut;
        var database = new XElement("DynamicSpriteDatabase",
            new XAttribute("capacity", size.SeenAtOnce), new XAttribute("slotSize", $"{size.Width},{size.Height}"),
            new XAttribute("resources", string.Join(' ', cut.Select(static picture => picture.Key))),
            new XElement("assetTable", cut.Select(static picture => new XElement("Entry", new XAttribute("identifier", "people/" + picture.Key[Folder.Length..])))));
        return ($"resources/People/{cut.Key}", Encoding.UTF8.GetBytes(database.ToString()));
    });

    /// <summary>What a table of the client finds by somebody's number: the picture of one cut.</summary>
    private (string Id, byte[] Xml) Table(string name, string index, string entry, string field, string cut, params ReadOnlySpan<XElement> others) =>
        ("settings/lookups/" + name, Encoding.UTF8.GetBytes(new XElement(index, others.ToArray(),
            _pictures.Keys.Where(id => id.StartsWith(cut, StringComparison.Ordinal) && !id.EndsWith("_grey", StringComparison.Ordinal)).Select(id =>
                new XElement(entry, new XAttribute("longKey", id[cut.Length..]), new XAttribute(field, id)))).ToString()));

    /// <summary>All at once and side by side: one painting gives every picture of somebody.</summary>
    public void PaintAll(PictureStore store, IReadOnlyCollection<int> divisors)
    {
        var painted = new ConcurrentDictionary<(string, int), byte[]>();
        Parallel.ForEach(_pictures.GroupBy(static picture => picture.Value.Look), person =>
        {
            using var portrait = new Portrait(person.Key);
            AvatarOf(person.Key, portrait, store);
            foreach (var (id, (look, cut)) in person)
            {
                byte[] source = Encoding.UTF8.GetBytes($"{look.Text} {cut}");
                foreach (int divisor in divisors)
                    painted[(id, divisor)] = store.Take(source, divisor, () => portrait.Paint(cut, divisor), nameof(People));
            }
        });
        Parallel.ForEach(s_places, place =>
        {
            foreach (int divisor in divisors)
                painted[(place.Key, divisor)] = store.Take(Encoding.UTF8.GetBytes(place.Key), divisor, () => Portrait.Paint(place.Value, divisor), nameof(People));
        });
        foreach (var (picture, bytes) in painted)
            _painted[picture] = bytes;
    }

    public bool Has(string key) => _looks.Exists(look => look.Key == key);

    public byte[] PaintAvatar(string key, PictureStore store)
    {
        var look = _looks.First(look => look.Key == key);
        using var portrait = new Portrait(look);
        return AvatarOf(look, portrait, store);
    }

    private static byte[] AvatarOf(Look look, Portrait portrait, PictureStore store) =>
        store.Take(Encoding.UTF8.GetBytes($"{look.Text} {Cut.Avatar}"), 1, () => portrait.Paint(Cut.Avatar, 1), nameof(People));

    /// <summary>Somebody with nothing behind them, for a picture in which they stand.</summary>
    /// <exception cref="KeyNotFoundException">Nobody is called so.</exception>
    public byte[] PaintFigure(string key)
    {
        using var portrait = new Portrait(LookOf(key));
        return portrait.Paint(Cut.All.First(static cut => !cut.HasPlace), 1);
    }

    /// <summary>All by which somebody is painted.</summary>
    public byte[] SourceOf(string key) => Encoding.UTF8.GetBytes(LookOf(key).Text);

    private Look LookOf(string key) => _looks.Find(look => look.Key == key) ?? throw new KeyNotFoundException($"Nobody in faces.xml is called '{key}'.");

    public byte[] Take(string id, int divisor) => _painted[(id, divisor)];
}
