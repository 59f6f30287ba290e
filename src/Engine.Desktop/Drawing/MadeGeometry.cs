using System.Collections.Generic;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Puts particles, lines and trails of one material into one mesh, for the camera that is drawn now.</summary>
internal sealed class MadeGeometry
{
    private readonly Dictionary<(Material Material, int Order), Batch> all = [];
    private readonly List<Batch> filled = [];

    /// <summary>Answers false for what has to be drawn alone: where the order of drawing shows, or with values of its own.</summary>
    public bool TryTake(MadeRenderer renderer, Camera camera)
    {
        if (renderer.HasValues || renderer.SharedMaterials.Length != 1 || renderer.SharedMaterial is not { } material || material == null
            || material.Shader.Blend != BlendMode.Additive)
        {
            return false;
        }

        var key = (material, renderer.SortingOrder);
        if (!all.TryGetValue(key, out var batch))
        {
            all.Add(key, batch = new Batch());
        }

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
    public bool TryFinish(out Renderer first, out Mesh mesh)
    {
        (first, mesh) = (null!, null!);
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

    /// <summary>Forgets the batches of destroyed materials.</summary>
    public void Sweep()
    {
        foreach (var (key, batch) in all)
        {
            if (key.Material == null)
            {
                all.Remove(key);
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
