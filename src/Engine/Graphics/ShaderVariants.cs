using System;

namespace Vantro.Engine;

/// <summary>Programs that will be drawn with. Compiled while something loads, they hold up nobody at their first use.</summary>
public sealed class ShaderVariants : SettingsAsset
{
    /// <summary>A shader each, and the switches of the materials that use it, as "hull HULL_MIRROR".</summary>
    [Stored] private string[] variants = [];

    /// <summary>Set by who draws; null where nobody does.</summary>
    public static Action<Shader, string[]>? Compiler { get; set; }

    public int Count => variants.Length;

    public void WarmUp(int variant)
    {
        if (Compiler is null)
        {
            return;
        }

        var words = variants[variant].Split(' ');
        if (Shader.Find(words[0]) is { } shader)
        {
            Compiler(shader, words[1..]);
        }
        else
        {
            Log.Error($"There is no shader \"{words[0]}\" to compile.");
        }
    }
}
