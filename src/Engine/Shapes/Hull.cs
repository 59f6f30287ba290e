using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// A ship's hull in a few lines of text. It flies along z, y is up, and what has an x lies on both sides. Each part is a word, what
/// covers it (see <see cref="HullPaint"/>, or a colour for what shines) and groups of numbers:
/// <code>
/// body   plate blade  Z,WIDTH,HEIGHT,Y ...              rings from the stern to the bow, of one of the outlines in HullOutline
/// pod    steel tube   X,Y  Z,WIDTH,HEIGHT,0 ...         the same beside the body
/// band   accent       FROM,TO ...                       another paint around the body or pod above it, between places along z
/// hoop   rooms crate  X,Y,Z,RADIUS  WIDTH,HEIGHT        a ring around the height of a building
/// wing   plate        X,Y,Z,LENGTH,THICKNESS ...        from its root to its tip
/// panel  solar        X,Y,Z  X,Y,Z  WIDTH,TILT          cells in frames along an arm, from its root to its tip
/// rod    dark         X,Y,Z,RADIUS ...                  masts, pipes, dishes
/// turret plate        X,Y,Z,SIZE                        guns, looking astern when the size is negative
/// works  dark         X,Y,Z  WIDTH,LENGTH,HEIGHT        a field of small machines
/// jet    #6FD0FF      X,Y,Z,RADIUS                      an engine that shines to the rear
/// lamp   #FFE2A8      X,Y,Z,WIDTH,HEIGHT,LENGTH         a lit window
/// beacon #FF4A3A      X,Y,Z                             a lamp that blinks
/// tree   leaves       X,Y,Z,WIDTH,HEIGHT                stands on a lawn, z is up; a fir when it is slender
/// pool   #FFC070      X,Y,Z,RADIUS                      light that lies on a building's floor
/// </code>
/// </summary>
public sealed class Hull : SettingsAsset
{
    /// <summary>The skin of plates that show the sky.</summary>
    private const int Mirrors = 3;

    private static Material[]? skins;

    [Stored] private string[] parts = [];

    private readonly Dictionary<string, Hull> painted = [];
    private Dictionary<string, Color>? livery;

    /// <summary>Has for each finest detail the meshes, or who waits for them.</summary>
    private readonly (Mesh[]? Meshes, List<DetailRenderer>? Waiting)[] made = new (Mesh[]?, List<DetailRenderer>?)[2];

    /// <summary>Smooth plates show the sky around. That costs much, so only where there is one to be seen.</summary>
    public static bool MirrorsSky
    {
        get;
        set
        {
            field = value;
            skins?[Mirrors].SetKeyword("HULL_MIRROR", value);
        }
    }

    /// <summary>Reads a hull from a text with a part a line.</summary>
    public static Hull Parse(string name, string text)
    {
        var hull = Create<Hull>();
        hull.Name = name;
        hull.parts = text.Split(['\n', ';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return hull;
    }

    /// <summary>Paints the same hull in other colours, as "plate=#7A3B2E dark=#1C1418".</summary>
    /// <exception cref="FormatException">The text can't be read.</exception>
    public Hull Painted(string colours)
    {
        if (!painted.TryGetValue(colours, out var hull))
        {
            painted[colours] = hull = Create<Hull>();
            (hull.Name, hull.parts) = ($"{Name} {colours}", parts);
            hull.livery = colours.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static paint => paint.Split('='))
                .ToDictionary(static paint => paint[0], static paint => Color.TryParse(paint[^1], out var colour) ? colour : throw new FormatException($"\"{paint[^1]}\" is no colour."));
        }

        return hull;
    }

    /// <summary>
    /// Makes an object look like this hull as soon as a worker has built it. All ships share their materials, so that equal ones are
    /// drawn in one call.
    /// </summary>
    /// <param name="finest">0 for ships that come near; 1 for those that never have more than some fifty pixels.</param>
    public void Show(SceneObject ship, int finest = 0)
    {
        var renderer = ship.AddComponent<DetailRenderer>();
        renderer.SharedMaterials = skins ??= MakeSkins();
        ref var own = ref made[finest];
        if (own.Meshes is not null)
        {
            renderer.Meshes = own.Meshes;
        }
        else if (own.Waiting is not null)
        {
            own.Waiting.Add(renderer);
        }
        else
        {
            own.Waiting = [renderer];
            Build(finest);
        }
    }

    /// <summary>Makes the mesh: the skin, the light around it, the skin of a ship far away, what mirrors the sky nearby, and what has no plates.</summary>
    /// <param name="detail">0 for nearby, 1 for a ship of some fifty pixels, 2 for one of a few.</param>
    /// <exception cref="FormatException">The text can't be read.</exception>
    public Mesh Make(int detail)
    {
        var mesh = new Mesh { Name = $"{Name} {detail}" };
        Lay(mesh, detail).Finish();
        return mesh;
    }

    /// <summary>Where its guns stand.</summary>
    public Vector3[] FindGuns() => [.. Places("turret", static part => [new Vector3(part[0][0], part[0][1], part[0][2])])];

    /// <summary>Places on its skin, from the stern to the bow: on top and on both sides.</summary>
    public Vector3[] FindSkin() => [.. Places("body", static part => part.SelectMany(static ring =>
        new[] { new Vector3(0, ring[3] + ring[2] * 0.45f, ring[0]), new Vector3(ring[1] * 0.45f, ring[3], ring[0]), new Vector3(-ring[1] * 0.45f, ring[3], ring[0]) }))];

    /// <summary>What is wrong with its text, or null.</summary>
    public string? FindFault()
    {
        try
        {
            // Light and shade, most of the work, can't go wrong. And parts don't know each other: alone they need little room.
            HullPart.ParseAll(parts, livery).ForEach(static part => Begin(new Mesh(), 0).Add(part));
            return null;
        }
        catch (FormatException e)
        {
            return e.Message;
        }
    }

    /// <summary>What isn't in the middle is on both sides.</summary>
    private IEnumerable<Vector3> Places(string kind, Func<float[][], IEnumerable<Vector3>> find) => HullPart.ParseAll(parts).Where(part => part.Kind == kind)
        .SelectMany(part => find(part.Groups)).SelectMany(place => place.X == 0 || kind == "body" ? new[] { place } : [place, place with { X = -place.X }]);

    private static Material[] MakeSkins()
    {
        var skins = Array.ConvertAll(["hull", "flare", "hull-far", "hull", "matter"], static name => new Material(Shader.Find(name)!));
        skins[Mirrors].SetKeyword("HULL_MIRROR", MirrorsSky);
        skins[Mirrors].SetKeyword("HULL_CELLS", true);
        return skins;
    }

    private HullBuilder Lay(Mesh mesh, int detail)
    {
        var builder = Begin(mesh, detail);
        HullPart.ParseAll(parts, livery).ForEach(builder.Add);
        return builder;
    }

    private static HullBuilder Begin(Mesh mesh, int detail)
    {
        mesh.Parts.AddRange([[], [], [], []]);
        return new HullBuilder(mesh, detail);
    }

    private void Build(int finest) =>
        Activity.Run($"the hull {Name}", () =>
        {
            try
            {
                Mesh[] meshes = [Make(finest), Make(Math.Max(finest, 1)), Make(2)];
                MainThread.Post(() => HandOut(finest, meshes));
            }
            catch (Exception e)
            {
                Log.Exception(e, this);
            }
        });

    private void HandOut(int finest, Mesh[] meshes)
    {
        made[finest].Waiting!.ForEach(renderer => renderer.Meshes = meshes);
        made[finest] = (meshes, null);
    }
}
