using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Reads a shader's text. One file holds both stages (<c>#ifdef VERTEX</c>), and its pragmas say how it is drawn:
/// <code>
/// #pragma queue 3000          place in the drawing order
/// #pragma blend Additive      a BlendMode
/// #pragma cull None           a CullMode
/// #pragma depth test          tests but does not write; "none" does neither
/// #pragma rigid               moves no corner of a mesh within it, so that what is out of view is left out
/// #pragma value _Glow 1.5     what a new material starts with, one to four numbers
/// #pragma name Sky/Clouds     in place of the file's name; with several the shader answers to each
/// #pragma use noise           takes in the text of that name, one of Parts or a whole shader, with its pragmas
/// </code>
/// </summary>
public static class ShaderFile
{
    private const string Folder = "shaders/";
    private const string Parts = "shader-parts/";
    private const string NameLine = "#pragma name ";
    private const string UseLine = "#pragma use ";

    /// <summary>Stands before every shader.</summary>
    internal static string Common { get; } = OwnText("common");

    /// <summary>Makes the engine's own shaders findable by their names.</summary>
    public static void RegisterOwn()
    {
        var assembly = Assembly.GetExecutingAssembly();
        foreach (var path in assembly.GetManifestResourceNames().Where(static n => n.StartsWith(Folder, StringComparison.Ordinal)))
        {
            var name = Path.GetFileNameWithoutExtension(path[Folder.Length..]);
            var text = OwnText(name);
            foreach (var own in Words(text, NameLine).DefaultIfEmpty(name))
            {
                Shader.Register(Read(own, text));
            }
        }
    }

    public static Shader Read(string name, string text)
    {
        var (queue, blend, cull, depth) = (RenderQueue.Geometry, BlendMode.Opaque, CullMode.Back, "write");
        var isRigid = false;
        var defaults = new ShaderValues();
        // An error is told by its line of the shader's own file.
        text = string.Concat(Words(text, UseLine).Select(OwnText)) + "#line 1\n" + text;
        foreach (var line in text.Split('\n').Where(static l => l.StartsWith("#pragma ", StringComparison.Ordinal)))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            switch (words)
            {
                case [_, "queue", var place]:
                    queue = int.Parse(place, CultureInfo.InvariantCulture);
                    break;
                case [_, "blend", var mode]:
                    blend = Enum.Parse<BlendMode>(mode);
                    break;
                case [_, "cull", var side]:
                    cull = Enum.Parse<CullMode>(side);
                    break;
                case [_, "depth", "test" or "none"]:
                    depth = words[2];
                    break;
                case [_, "rigid"]:
                    isRigid = true;
                    break;
                case [_, "value", var id, .. var numbers]:
                    var v = Vector4.Zero;
                    for (var i = 0; i < numbers.Length; i++)
                    {
                        v[i] = float.Parse(numbers[i], CultureInfo.InvariantCulture);
                    }

                    defaults.SetVector(id, v);
                    break;
                case [_, "name", _] or [_, "use", _]:
                    break;
                default:
                    throw new FormatException($"The shader \"{name}\" has a line that says nothing: {line}");
            }
        }

        return new Shader
        {
            Name = name, Text = text, Queue = queue, Blend = blend, Cull = cull, Defaults = defaults,
            TestsDepth = depth != "none", WritesDepth = depth == "write", IsRigid = isRigid,
            IsStill = !text.Contains("Time.", StringComparison.Ordinal),
        };
    }

    private static string[] Words(string text, string line) =>
        [.. text.Split('\n').Where(l => l.StartsWith(line, StringComparison.Ordinal)).Select(l => l[line.Length..].Trim())];

    private static string OwnText(string name)
    {
        var assembly = Assembly.GetExecutingAssembly();
        using var stream = assembly.GetManifestResourceStream($"{Parts}{name}.glsl") ?? assembly.GetManifestResourceStream($"{Folder}{name}.glsl")
            ?? throw new FileNotFoundException($"There is no shader \"{name}\".");
        return new StreamReader(stream).ReadToEnd();
    }
}
