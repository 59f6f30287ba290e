#nullable enable
using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows a building as it is at its level.</summary>
public class ModuleModel : Behaviour
{
    [Stored] GrowingHull _hull = null!;

    DetailRenderer? _renderer;

    /// <summary>It can be seen, or nobody looks.</summary>
    public bool IsShown => _renderer == null || _renderer.Meshes.Length > 0;

    public void Show(int level)
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current == null || _renderer != null)
            return;

        _hull.At(level).Show(SceneObject);
        _renderer = GetComponent<DetailRenderer>();
    }
}
