using System;
using System.Collections.Generic;
using System.Linq;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>The compiled variants of all shaders.</summary>
internal sealed class ProgramSet(GL gl) : IDisposable
{
    private readonly Dictionary<(int Shader, string Keywords), GpuProgram?> programs = [];

    /// <summary>Tells whether the switches that all shaders see are still the same.</summary>
    public int GlobalKeywords { get; private set; }

    public void BeginFrame()
    {
        GlobalKeywords = 0;
        foreach (var keyword in Shader.GlobalKeywords)
        {
            GlobalKeywords ^= NameHash.Of(keyword);
        }
    }

    public GpuProgram? Find(Shader shader, IEnumerable<string> keywords)
    {
        shader = Affordable(shader);
        // Switches that a shader doesn't know make no other program of it.
        var all = keywords.Union(Shader.GlobalKeywords).Where(shader.Text.Contains).Order(StringComparer.Ordinal).ToArray();
        var key = (shader.InstanceId, string.Join(' ', all));
        if (!programs.TryGetValue(key, out var program))
        {
            try
            {
                program = new GpuProgram(gl, shader.Name, shader.Text, all);
            }
            catch (InvalidOperationException e)
            {
                Log.Error(e.Message);
            }

            programs.Add(key, program);
        }

        return program;
    }

    public void Dispose()
    {
        foreach (var program in programs.Values)
        {
            program?.Dispose();
        }
    }

    private static Shader Affordable(Shader shader)
    {
        while (shader.Detail > Shader.MaximumDetail && Shader.Find(shader.Fallback) is { } simpler)
        {
            shader = simpler;
        }

        return shader;
    }
}
