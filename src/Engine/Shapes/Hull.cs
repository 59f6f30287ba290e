using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// A ship's hull in a few lines of text. It flies along z, y is up, and what has an x lies on both sides. Each part is a word, what
/// covers it (see <see cref="HullPaint"/>, or a colour for what shines) and groups of numbers:
/// <code>
/// body   plate blade  Z,WIDTH,HEIGHT,Y ...              rings from the stern to the bow, of one of the outlines in HullOutline
/// pod    steel tube   X,Y  Z,WIDTH,HEIGHT,0 ...         the same beside the body
/// band   accent       FROM,TO ...                       another paint around the body or pod above it, between places along z
/// wing   plate        X,Y,Z,LENGTH,THICKNESS ...        from its root to its tip
/// rod    dark         X,Y,Z,RADIUS ...                  masts, pipes, dishes
/// turret plate        X,Y,Z,SIZE                        guns, looking astern when the size is negative
/// works  dark         X,Y,Z  WIDTH,LENGTH,HEIGHT        a field of small machines
/// jet    #6FD0FF      X,Y,Z,RADIUS                      an engine that shines to the rear
/// lamp   #FFE2A8      X,Y,Z,WIDTH,HEIGHT,LENGTH         a lit window
/// beacon #FF4A3A      X,Y,Z                             a lamp that blinks
/// </code>
/// </summary>
public sealed class Hull : SettingsAsset
{
    private static Material[]? skins;

    [Stored] private string[] parts = [];

    private readonly Mesh?[] details = new Mesh?[3];

    /// <summary>From a text with a part a line.</summary>
    public static Hull Parse(string name, string text)
    {
        var hull = Create<Hull>();
        hull.Name = name;
        hull.parts = text.Split(['\n', ';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return hull;
    }

    /// <summary>Makes an object look like this hull. All ships share their materials, so that equal ones are drawn in one call.</summary>
    /// <param name="finest">0 for ships that come near; 1 for those that never have more than some fifty pixels.</param>
    public Renderer Show(SceneObject ship, int finest = 0)
    {
        var renderer = ship.AddComponent<DetailRenderer>();
        renderer.Meshes = [MeshOf(finest), MeshOf(Math.Max(finest, 1)), MeshOf(2)];
        renderer.SharedMaterials = skins ??= [new Material(Shader.Find("hull")!), new Material(Shader.Find("flare")!), new Material(Shader.Find("hull-far")!)];
        return renderer;
    }

    /// <summary>The shared mesh, whose parts are its skin, the light around it, and the skin of one far away: 0 for near by, 1 for a ship of some fifty pixels, 2 for one of a few.</summary>
    public Mesh MeshOf(int detail) => details[detail] ??= Make(detail);

    private static (string Kind, HullPaint Paint, HullOutline? Outline, float[][] Groups) Read(string part)
    {
        var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var outline = char.IsLetter(words[2][0]) ? HullOutline.Parse(words[2]) : null;
        return (words[0], HullPaint.Parse(words[1]), outline, [.. words.Skip(outline is null ? 2 : 3).Select(Numbers)]);
    }

    private static float[] Numbers(string group) => [.. group.Split(',').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];

    private HullBand[] BandsAfter(int part) =>
        [.. parts.Skip(part + 1).Select(Read).TakeWhile(static p => p.Kind == "band").SelectMany(static p => p.Groups.Select(g => new HullBand(g[0], g[1], p.Paint)))];

    private Mesh Make(int detail)
    {
        var mesh = new Mesh { Name = $"{Name} {detail}" };
        mesh.Parts.AddRange([[], []]);
        var builder = new HullBuilder(mesh, detail);
        for (var i = 0; i < parts.Length; i++)
        {
            try
            {
                var (kind, paint, outline, groups) = Read(parts[i]);
                if (kind != "band")
                {
                    builder.Add(kind, paint, outline, groups, BandsAfter(i));
                }
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"The hull \"{Name}\" has a part that can't be read: {parts[i]} ({e.Message})", e);
            }
        }

        builder.Finish();
        return mesh;
    }
}
