namespace Vantro.Client.Core.Collections;

public class RendererRuntimeSet : RuntimeSet<Renderer>
{
    /// <summary>Passes over those that are missing or destroyed.</summary>
    public void AddRenderers(Renderer[] renderers)
    {
        foreach (var renderer in renderers ?? [])
            if (renderer != null)
                Add(renderer);
    }
}
