using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Puts particles, lines and trails of one material into one mesh, for the camera that is drawn now.</summary>
internal sealed class MadeGeometry
{
    private readonly GpuCache<Material, Batches> all = new(static _ => new Batches());
    private readonly List<Batch> filled = [];

    /// <summary>Answers false for what has to be drawn alone: where the order of drawing shows, or with values of its own.</summary>
    public bool TryTake(MadeRenderer renderer, Camera camera)
    {
        if (renderer.HasValues || renderer.SharedMaterials.Length != 1 || renderer.SharedMaterial is not { } material || material == null
            || material.Shader.Blend != BlendMode.Additive)
        {
            return false;
        }

        var batch = all.Get(material).Of(renderer.SortingOrder);
        if (batch.First is null)
        {
            batch.First = renderer;
            batch.Mesh.Clear();
            filled.Add(batch);
        }

        renderer.AddTo(batch.Mesh, camera);
        return true;
    }

    /// <summary>Hands out one batch after the other, with a renderer that stands for all in it.</summary>
    public bool TryFinish([NotNullWhen(true)] out Renderer? first, [NotNullWhen(true)] out Mesh? mesh)
    {
        (first, mesh) = (null, null);
        if (filled.Count == 0)
        {
            return false;
        }

        var batch = filled[^1];
        filled.RemoveAt(filled.Count - 1);
        batch.Mesh.Apply(measure: false);
        (first, mesh) = (batch.First!, batch.Mesh);
        batch.First = null;
        return true;
    }

    public void Sweep() => all.Sweep();

    /// <summary>The batches of one material, by their place in the order of drawing.</summary>
    private sealed class Batches : IDisposable
    {
        private readonly Dictionary<int, Batch> batches = [];

        public Batch Of(int order)
        {
            if (!batches.TryGetValue(order, out var batch))
            {
                batches.Add(order, batch = new Batch());
            }

            return batch;
        }

        public void Dispose()
        {
            foreach (var batch in batches.Values)
            {
                EngineObject.DestroyNow(batch.Mesh);
            }
        }
    }

    private sealed class Batch
    {
        public Mesh Mesh { get; } = new() { Name = "made" };

        public Renderer? First { get; set; }
    }
}
