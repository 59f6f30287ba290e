using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A program for the GPU as authored: its text, how it blends, and the values that a new material starts with.</summary>
public sealed class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader> Known = new(StringComparer.Ordinal);

    /// <summary>Values that every shader sees.</summary>
    public static ShaderValues Globals { get; } = new();

    /// <summary>Switches that every shader sees.</summary>
    public static HashSet<string> GlobalKeywords { get; } = [];

    /// <summary>Shaders with a higher <see cref="Detail"/> fall back to simpler ones.</summary>
    public static int MaximumDetail { get; set; } = int.MaxValue;

    public string Text { get; init; } = "";

    public int Queue { get; init; } = RenderQueue.Geometry;

    public BlendMode Blend { get; init; }

    public CullMode Cull { get; init; }

    public bool TestsDepth { get; init; } = true;

    public bool WritesDepth { get; init; } = true;

    /// <summary>Shows the same as long as what it is drawn with does: time doesn't change it.</summary>
    public bool IsStill { get; init; }

    /// <summary>Leaves each corner of a mesh in its place, so that what is out of view needn't be drawn.</summary>
    public bool IsRigid { get; init; }

    public int Detail { get; init; }

    /// <summary>Name of the shader to use where this one is too much.</summary>
    public string Fallback { get; init; } = "";

    public ShaderValues Defaults { get; init; } = new();

    public static IReadOnlyCollection<Shader> All => Known.Values;

    /// <summary>Makes the shader findable by its name, in place of an older one of that name.</summary>
    public static void Register(Shader shader) => Known[shader.Name] = shader;

    public static Shader? Find(string name) => Known.GetValueOrDefault(name);
}
