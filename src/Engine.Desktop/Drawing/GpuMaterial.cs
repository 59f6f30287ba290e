using System;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>A material's program, looked up again when its keywords changed. Whoever held the material here would keep all its pictures, too.</summary>
internal sealed class GpuMaterial(ProgramSet programs) : IDisposable
{
    private static int lastNumber;

    private (int Keywords, int Globals, Shader? Shader) made = (-1, 0, null);

    /// <summary>Small and unique, so that it fits into a sorting key.</summary>
    public int Number { get; } = ++lastNumber;

    /// <summary>Null when the shader is at fault, which was logged then.</summary>
    public GpuProgram? Program { get; private set; }

    public void Refresh(Material material)
    {
        var now = (material.KeywordVersion, programs.GlobalKeywords, material.Shader);
        if (made != now)
        {
            made = now;
            Program = programs.Find(material.Shader, material.Keywords);
        }
    }

    public void Dispose()
    {
    }
}
