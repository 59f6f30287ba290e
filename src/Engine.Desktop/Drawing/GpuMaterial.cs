using System;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>A material's program, looked up again when its keywords changed.</summary>
internal sealed class GpuMaterial(Material material, ProgramSet programs) : IDisposable
{
    private static int lastNumber;

    private (int Keywords, int Globals, Shader? Shader) made = (-1, 0, null);

    /// <summary>Small and unique, so that it fits into a sorting key.</summary>
    public int Number { get; } = ++lastNumber;

    public Material Material { get; } = material;

    /// <summary>Null when the shader is at fault, which was logged then.</summary>
    public GpuProgram? Program { get; private set; }

    public void Refresh()
    {
        var now = (Material.KeywordVersion, programs.GlobalKeywords, Material.Shader);
        if (made != now)
        {
            made = now;
            Program = programs.Find(Material.Shader, Material.Keywords);
        }
    }

    public void Dispose()
    {
    }
}
