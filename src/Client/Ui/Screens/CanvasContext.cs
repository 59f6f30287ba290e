namespace Vantro.Client.Core;

/// <summary>What a screen shows, with a mark that it has changed.</summary>
public abstract class CanvasContext : SettingsAsset
{
    protected bool _dirty;

    public PlayerController? Player { get; set; }
    public bool IsDirty => _dirty;

    public void ResetDirtyFlag() => _dirty = false;
}
