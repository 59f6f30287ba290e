using System.Collections.Generic;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>What a frame draws into on its way to a picture, kept for the next frames.</summary>
internal sealed class ScratchTargets(MaterialBinder binder)
{
    /// <summary>While a window is dragged each frame has another size, and one target takes some fifty megabytes.</summary>
    private const int MostIdle = 3;

    private readonly Dictionary<(int Width, int Height, int Use, int Samples), Entry> entries = [];
    private int frame;

    public void BeginFrame() => frame++;

    /// <param name="use">0 for what the scene is drawn into, 1 for a copy of its colours, 2 for one of its depth.</param>
    public RenderTexture Get(int width, int height, int use, int samples)
    {
        if (!entries.TryGetValue((width, height, use, samples), out var entry))
        {
            MakeRoom();
            entry = new Entry(new RenderTexture(width, height, samples, depth: use != 1, format: TextureFormat.RGBAHalf) { Name = "light" });
            entries.Add((width, height, use, samples), entry);
        }

        entry.LastUse = frame;
        return entry.Target;
    }

    /// <summary>Lets go of those that neither this frame nor the last one needed.</summary>
    private void MakeRoom()
    {
        foreach (var (key, entry) in entries)
        {
            if (entries.Count > MostIdle && entry.LastUse < frame - 1)
            {
                entries.Remove(key);
                EngineObject.DestroyNow(entry.Target);
            }
        }

        binder.Sweep();
    }

    private sealed class Entry(RenderTexture target)
    {
        public readonly RenderTexture Target = target;
        public int LastUse;
    }
}
