/*
 * Turns the tables of territories and of the galaxy into one XML element with colour numbers,
 * neighbour lists, emblem places and meshes in three degrees of detail. Make checks the tables and
 * hands a PictureStore the work of running the constructor and then Write. The constructor builds
 * a TerritoryAreas, gives out numbers, finds centres, and then lets a TerritoryNet thin those same
 * areas step by step while the drawing methods fill the meshes. They read _areas as it is at that
 * moment, so the order of calls decides how fine each mesh is. Write only formats what the fields
 * hold.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Xml.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Territories;

/// <summary>
/// Makes the shapes of the territories on the map of the galaxy from where their stars stand. Each piece of them has a number of its own, by which the
/// game colours it: space within, the line along its border, what rivals do to it, the borders between two territories, and where several borders meet.
/// </summary>
internal sealed class TerritorySource
{
    public const string Asset = "screens/Features/Territories/Overlay/OverlayStaticData";

    /// <summary>Parts of a mesh, after the space within.</summary>
    private const int InnerLine = 1, BorderLine = 2;

    /// <summary>Stars of one territory that a lane joins have no foreign space between them.</summary>
    private const float BetweenLanePoints = 60;

    /// <summary>How many borders shine into a place, and from how far.</summary>
    private const int Lights = 3;
    private const float FarthestLight = 1000;

    /// <summary>Where each piece of a line is cut, so that its corners are gone.</summary>
    private static readonly float[] s_rounding = [0.25f, 0.75f];

    private readonly XElement[] _territories;
    private readonly TerritoryAreas _areas;
    private readonly List<Star> _stars;
    /// <summary>
    /// From a pair of sides, as KeyOf orders them, to the number of the border between them.
    /// </summary>
    private readonly Dictionary<(int, int), int> _bridges = [];
    private readonly List<string> _groups = [];
    private readonly List<int> _junctionOwners = [];
    /// <summary>
    /// For each territory the indices in _groups of the meetings that it takes part in.
    /// </summary>
    private readonly List<int>[] _groupsOf;
    private readonly int _firstJunction;
    private readonly List<(Vector2 Place, float Room)> _centres;
    private readonly Mesh[] _meshes;
    private readonly Mesh[] _farMeshes;
    private readonly Mesh[] _farthestMeshes;

    private TerritorySource(XElement territories, XElement galaxy)
    {
        _territories = territories.Elements("territory").ToArray();
        // From the id of a star to the index of its territory. ToDictionary throws when an id is
        // listed twice, so a star can have only one owner.
        var owners = _territories.SelectMany(static (territory, i) => ((string?)territory.Attribute("systems") ?? "").Split(' ').Select(star => (star, i)))
            .ToDictionary(static pair => pair.star, static pair => pair.i);
        var places = galaxy.Elements("system").ToDictionary(static star => (string)star.Attribute("id")!, static star => new Vector2((int)star.Attribute("x")!, (int)star.Attribute("y")!));
        _stars = places.Select(star => new Star(star.Value, owners.GetValueOrDefault(star.Key, TerritoryAreas.Nobody))).ToList();
        // Points along lanes help to shape the areas but aren't added to _stars, so CentreOf
        // doesn't keep away from them.
        _areas = new TerritoryAreas(_stars.Concat(galaxy.Elements("lane").SelectMany(lane => Along(lane, owners, places))), _territories.Length);

        foreach (var border in _areas.Borders)
            _bridges.TryAdd(KeyOf(border.Left, border.Right), 0);
        // Numbers run in blocks: space within, border lines, rivals, then bridges, then the pieces
        // of meetings. With 4 territories these are 0 to 3, 4 to 7 and 8 to 11; 5 bridges take 12
        // to 16, and _firstJunction is 17. BorderLineOf and RivalsOf count on the same layout.
        int next = 3 * _territories.Length;
        // Sorting the keys makes the numbers independent of the order in which the borders were
        // found.
        foreach (var key in _bridges.Keys.Order().ToList())
            _bridges[key] = next++;
        _firstJunction = next;
        _groupsOf = _territories.Select(static _ => new List<int>()).ToArray();
        // NumberPiecesAt needs _firstJunction and _groupsOf, so it can't run earlier. It runs
        // once, and all three sets of meshes then use the same numbers.
        var meetings = _areas.Meetings.ConvertAll(meeting => (_areas.Points[meeting], NumberPiecesAt(meeting)));
        // Done before any thinning, while all corners are still there as candidates for a centre.
        _centres = _territories.Select((_, i) => CentreOf(i)).ToList();

        var net = new TerritoryNet(_areas);
        // The net only ever loses points, so the meshes have to be made from the finest to the
        // coarsest.
        _meshes = DrawBorders(0.15f, 0.03f, isRounded: true);
        DrawAreas(_meshes, 0.15f, 0.03f);
        // Lines lie over the edge of the space within, which needs fewer corners: all of them are drawn before these are gone.
        _farMeshes = DrawBorders(1.6f, 0.16f, isRounded: false);
        _farthestMeshes = DrawBorders(2.6f, 0.16f, isRounded: false);
        DrawAreas(_farMeshes, 6, 0.16f);
        DrawAreas(_farthestMeshes, 8, 0.25f);

        Mesh[] DrawBorders(float moves, float light, bool isRounded)
        {
            net.Thin(moves, light);
            // The initializer adds to the list that Parts already holds, so the two new parts come
            // to stand at InnerLine and BorderLine.
            var meshes = _territories.Select(static _ => new Mesh { Parts = { new List<int>(), new List<int>() } }).ToArray();
            for (int i = 0; i < meshes.Length; i++)
                DrawLines(meshes[i], i, isRounded);
            foreach (var (place, pieces) in meetings)
                DrawMeeting(meshes, place, pieces);
            return meshes;
        }

        void DrawAreas(Mesh[] meshes, float moves, float light)
        {
            net.Thin(moves, light);
            for (int i = 0; i < meshes.Length; i++)
                DrawArea(meshes[i], i);
        }
    }

    /// <summary>The file of the shapes, or nothing without the tables that they are made from.</summary>
    public static byte[]? Make(string contentFolder, Action<ContentFault> report)
    {
        var (territories, galaxy) = (FileOf(contentFolder), Path.Combine(contentFolder, "server", "galaxy.xml"));
        if (!File.Exists(territories) || !File.Exists(galaxy) || ContentException.LoadXml(territories, report).Root is not { } shapes || !shapes.Elements("territory").Any())
            return null;
        // The engine says how a mesh is packed.
        byte[] source = [.. typeof(TerritorySource).Module.ModuleVersionId.ToByteArray(), .. typeof(PackedMesh).Module.ModuleVersionId.ToByteArray(),
            .. File.ReadAllBytes(territories), .. File.ReadAllBytes(galaxy)];
        // Stays null unless the action below gets as far as its assignment.
        byte[]? made = null;
        ContentException.Try(galaxy, report, () =>
            made = PictureStore.OfUser().Take(source, 1, () => Encoding.UTF8.GetBytes(new TerritorySource(shapes, ContentException.LoadXml(galaxy).Root!).Write().ToString()), extension: ".xml"));
        return made;
    }

    public static string FileOf(string contentFolder) => Path.Combine(contentFolder, "server", "territories.xml");

    /// <summary>
    /// The smaller number comes first, so a border has one key from whichever side it is seen: 5
    /// and 2 give (2, 5). Nobody is below all territories and thus always stands first.
    /// </summary>
    private static (int, int) KeyOf(int a, int b) => a < b ? (a, b) : (b, a);

    private static IEnumerable<Star> Along(XElement lane, Dictionary<string, int> owners, Dictionary<string, Vector2> places)
    {
        string from = (string)lane.Attribute("from")!, to = (string)lane.Attribute("to")!;
        if (lane.Attribute("highway") != null || !owners.TryGetValue(from, out int owner) || owners.GetValueOrDefault(to, TerritoryAreas.Nobody) != owner)
            return [];
        // Cuts the lane into equal steps of at least 60 and leaves out its ends, which are stars
        // already. A length of 200 gives 3 steps, so points at 1/3 and 2/3; below 120 there are
        // none.
        int count = (int)(Vector2.Distance(places[from], places[to]) / BetweenLanePoints);
        return Enumerable.Range(1, Math.Max(count - 1, 0)).Select(i => new Star(Vector2.Lerp(places[from], places[to], (float)i / count), owner));
    }

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the machine's language. A null
    /// becomes an empty word, so the words after it keep their positions.
    /// </summary>
    private static string Words<T>(IEnumerable<T> values) => string.Join(' ', values.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture)));

    private static Vector3 OnMap(Vector2 place) => new(place.X, 0, place.Y);

    private int BridgeOf(BorderPiece piece) => _bridges[KeyOf(piece.Left, piece.Right)];

    private int BorderLineOf(int territory) => _territories.Length + territory;

    private int RivalsOf(int territory) => 2 * _territories.Length + territory;

    private XElement Write()
    {
        var all = Enumerable.Range(0, _territories.Length).ToList();
        // Lists with an entry for each territory follow the order of _territories. The texture is
        // as wide as there are numbers given out. In territoryNeighbours the sum of a key less i
        // is the other side: for key (2, 5) and i = 5 that is 2. Borders with nobody are left out
        // there and stand in loneBridges.
        return new XElement("OverlayStaticData",
            new XAttribute("textureWidth", _firstJunction + _junctionOwners.Count),
            new XAttribute("textureHeight", 1),
            new XAttribute("overlayIds", Words(_territories.Select(static territory => (string?)territory.Attribute("overlay")))),
            new XAttribute("territoryCentreColourLookup", Words(all)),
            new XAttribute("territoryBorderColourLookup", Words(all.Select(BorderLineOf))),
            new XAttribute("rivalColourLookup", Words(all.Select(RivalsOf))),
            new XAttribute("territoryNeighbours",
                string.Join(';', all.Select(i => Words(_bridges.Keys.Where(key => key.Item1 >= 0 && (key.Item1 == i || key.Item2 == i))
                .Select(key => $"{key.Item1 + key.Item2 - i}:{_bridges[key]}"))))),
            new XAttribute("loneBridges", string.Join(';', all.Select(i => _bridges.TryGetValue((TerritoryAreas.Nobody, i), out int bridge) ? bridge.ToString(CultureInfo.InvariantCulture) : ""))),
            new XAttribute("territoryToJunctionLists", string.Join(';', _groupsOf.Select(Words))),
            new XAttribute("junctionIndexArrays", string.Join(';', _groups)),
            new XAttribute("firstJunction", _firstJunction),
            new XAttribute("junctionTerritories", Words(_junctionOwners)),
            new XAttribute("territoryCentres", string.Join(' ', _centres.Select(static centre => string.Create(CultureInfo.InvariantCulture, $"{centre.Place.X:0.#},0,{centre.Place.Y:0.#}")))),
            new XAttribute("territoryEmblemSizes", Words(_centres.Select(static centre => MathF.Round(centre.Room)))),
            new XAttribute("meshes", string.Join(' ', _meshes.Select(static mesh => new PackedMesh(mesh)))),
            new XAttribute("farMeshes", string.Join(' ', _farMeshes.Select(static mesh => new PackedMesh(mesh)))),
            new XAttribute("farthestMeshes", string.Join(' ', _farthestMeshes.Select(static mesh => new PackedMesh(mesh)))));
    }

    /// <summary>Where its emblem has room, as far from its stars as may be.</summary>
    private (Vector2 Place, float Room) CentreOf(int territory)
    {
        var borders = _areas.Borders.Where(piece => piece.Touches(territory)).ToList();
        // Candidates are the corners of the territory's triangles, each with its distance to the
        // nearest border as room.
        var places = _areas.Triangles[territory].Distinct().Select(point => _areas.Points[point])
            .Select(place => (place, Room: borders.Min(piece => TerritoryAreas.Distance(place, _areas.Points[piece.From], _areas.Points[piece.To])))).ToList();
        float most = places.Max(static entry => entry.Room);
        // Only places with over 72% of the greatest room count; among them distance to any star
        // weighs up to 60, and room 0.3. Room 100 at 20 from a star scores 50, room 80 at 70 from
        // one scores 60 + 24 = 84 and wins; room 70 is out.
        return places.Where(entry => entry.Room > 0.72f * most).MaxBy(entry => Math.Min(_stars.Min(star => Vector2.Distance(star.Place, entry.place)), 60) + 0.3f * entry.Room);
    }

    /// <summary>The space within, whose corners know the nearest borders: their light reaches inwards.</summary>
    private void DrawArea(Mesh mesh, int territory)
    {
        // From a point of the net to its position in this mesh, so that triangles share corners.
        // The mesh holds lines already, so the two numbers differ.
        var numbers = new Dictionary<int, int>();
        var borders = _areas.Borders.Where(piece => piece.Touches(territory)).GroupBy(BridgeOf).ToList();
        foreach (int point in _areas.Triangles[territory])
        {
            if (!numbers.TryGetValue(point, out int number))
            {
                numbers[point] = number = mesh.Positions.Count;
                var place = _areas.Points[point];
                // One light for each border, as its number and the distance to it, nearest first.
                // Padding with distance 1000 makes sure that there are three, which the fixed
                // places in Uv[1] and Uv[2] need.
                var lights = borders.Select(border => new Vector2(border.Key, border.Min(piece => TerritoryAreas.Distance(place, _areas.Points[piece.From], _areas.Points[piece.To]))))
                    .OrderBy(static light => light.Y).Concat(Enumerable.Repeat(new Vector2(0, FarthestLight), Lights)).Take(Lights).ToList();
                mesh.Positions.Add(OnMap(place));
                mesh.Uv[0].Add(new Vector4(territory, RivalsOf(territory), 0, 0));
                mesh.Uv[1].Add(new Vector4(lights[0], lights[1].X, lights[1].Y));
                mesh.Uv[2].Add(new Vector4(lights[2], 0, 0));
            }
            mesh.Triangles.Add(number);
        }
    }

    /// <param name="isRounded">Its corners are cut off, so that it looks like a curve from near too.</param>
    private void DrawLines(Mesh mesh, int territory, bool isRounded)
    {
        // Along the inside of the border: each piece knows what stands on the border itself.
        foreach (var ring in _areas.OutlinesOf(territory))
        {
            // Every point carries the number of its own border, so a corner between two borders
            // can't be a single point. Unrounded, the last point before it stands at 0.9 of one
            // piece and the next at 0.1 of the following one.
            var points = ring.SelectMany((piece, i) => SharesOf(piece, ring[(i + ring.Count - 1) % ring.Count], ring[(i + 1) % ring.Count]).Select(share =>
                (Vector2.Lerp(_areas.Points[piece.From], _areas.Points[piece.To], share), new Vector4(BorderLineOf(territory), BridgeOf(piece), RivalsOf(territory), 0)))).ToList();
            // Sides 0 and 1 keep one edge on the outline and move only the other; the line on the
            // border itself uses -1 and 1 and grows both ways.
            AddStrip(mesh, InnerLine, points, isRing: true, 0, 1);
        }

        // On the border itself.
        foreach (var ((_, other), bridge) in _bridges.Where(entry => entry.Key.Item1 == territory || entry.Key == (TerritoryAreas.Nobody, territory)))
        {
            // Each border is drawn once: (2, 5) goes into the mesh of territory 2, and one with
            // nobody into that of its only territory.
            int side = other == territory ? TerritoryAreas.Nobody : other;
            foreach (var line in _areas.LinesBetween(territory, side))
            {
                bool isRing = line[0] == line[^1];
                var corners = line.ConvertAll(point => _areas.Points[point]);
                // A ring repeats its first point at the end. Round needs that to cut the closing
                // piece too, but AddStrip closes a ring itself, so without rounding the repeated
                // point is dropped.
                var points = isRounded ? Round(corners) : corners[..^(isRing ? 1 : 0)];
                // Rounding takes a quarter off the ends as well; an open line gets its true ends
                // back so that it reaches the meeting.
                if (!isRing)
                    (points[0], points[^1]) = (corners[0], corners[^1]);
                AddStrip(mesh, BorderLine, points.ConvertAll(point => (point, new Vector4(bridge, territory, 0, 1))), isRing, -1, 1);
            }
        }

        // Beside a corner where another border begins there is a point on either side of it.
        float[] SharesOf(BorderPiece piece, BorderPiece before, BorderPiece after) => isRounded ? s_rounding
            : [BridgeOf(before) == BridgeOf(piece) ? 0 : 0.1f, .. BridgeOf(after) == BridgeOf(piece) ? Array.Empty<float>() : [0.9f]];
    }

    /// <summary>
    /// Keeps two points of each piece and none of its corners: (0,0), (4,0), (4,4) become (1,0),
    /// (3,0), (4,1), (4,3).
    /// </summary>
    private static List<Vector2> Round(List<Vector2> corners) =>
        corners.Zip(corners.Skip(1)).SelectMany(static pair => s_rounding.Select(share => Vector2.Lerp(pair.First, pair.Second, share))).ToList();

    /// <summary>Where borders meet each side has a piece.</summary>
    private List<(int Side, int Number)> NumberPiecesAt(int meeting)
    {
        var pieces = new List<(int Side, int Number)>();
        foreach (int side in _areas.Borders.Where(piece => piece.From == meeting || piece.To == meeting)
            .SelectMany(static piece => new[] { piece.Left, piece.Right }).Distinct().Where(static side => side >= 0).Order())
        {
            // The count is read before the owner is added, so the number minus _firstJunction is
            // the index in _junctionOwners.
            pieces.Add((side, _firstJunction + _junctionOwners.Count));
            _junctionOwners.Add(side);
            // This is the index that the group gets only after the loop, so exactly one Add to
            // _groups has to follow.
            _groupsOf[side].Add(_groups.Count);
        }
        _groups.Add(Words(pieces.Select(static piece => piece.Number)));
        return pieces;
    }

    private static void DrawMeeting(Mesh[] meshes, Vector2 place, List<(int Side, int Number)> pieces)
    {
        foreach (var (side, number) in pieces)
        {
            var mesh = meshes[side];
            // All four corners stand at the same place. What tells them apart is the direction in
            // Uv[1], by which the drawing has to spread them into a square. The last value of
            // Uv[0] is 2 here, 1 for a line on a border and 0 for the rest.
            int first = mesh.Positions.Count;
            foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            {
                mesh.Positions.Add(OnMap(place));
                mesh.Uv[0].Add(new Vector4(number, side, 0, 2));
                mesh.Uv[1].Add(new Vector4(x, y, 1, 0));
                mesh.Uv[2].Add(default);
            }
            mesh.Parts[BorderLine].AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }

    /// <summary>A strip along the points, whose sides the drawing moves apart: it is as wide on the screen from near as from far.</summary>
    private static void AddStrip(Mesh mesh, int part, List<(Vector2 Place, Vector4 Look)> points, bool isRing, float right, float left)
    {
        int count = points.Count, first = mesh.Positions.Count;
        float along = 0;
        // A ring writes its first point again at the end, because along is 0 at the start and the
        // full length there; one shared point couldn't hold both.
        for (int i = 0; i < count + (isRing ? 1 : 0); i++)
        {
            var (place, look) = points[i % count];
            var before = isRing || i > 0 ? points[(i + count - 1) % count].Place : place;
            var after = isRing || i < count - 1 ? points[(i + 1) % count].Place : place;
            // The way from the point before to the one after, so that both pieces at a corner
            // share one slant. The two have to differ, since normalizing a zero vector gives NaN.
            var way = Vector2.Normalize(after - before);
            along += i == 0 ? 0 : Vector2.Distance(points[(i - 1) % count].Place, place);
            foreach (float side in new[] { right, left })
            {
                mesh.Positions.Add(OnMap(place));
                mesh.Uv[0].Add(look);
                mesh.Uv[1].Add(new Vector4(-way.Y, way.X, side, along));
                mesh.Uv[2].Add(default);
            }
            // Each point gives two positions, right then left. With first = 10 and i = 1, end is
            // 12, and the triangles are 10, 11, 12 and 12, 11, 13.
            int end = first + 2 * i;
            if (i > 0)
                mesh.Parts[part].AddRange([end - 2, end - 1, end, end, end - 1, end + 1]);
        }
    }
}
