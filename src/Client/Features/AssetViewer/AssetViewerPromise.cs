namespace Vantro.Orvex.AssetViewer;

/// <summary>A picture that was asked for. Whoever asked watches its state, and unloads it in the end.</summary>
public class AssetViewerPromise(AssetViewerConfig[] configs, bool immediatelyDisplay, FrameProviderType frameProviderType)
{
    AssetViewerPromiseState _state;

    /// <summary>Comes after each step, also after one that repeats a state.</summary>
    public HubEvent<AssetViewerPromise> OnStateChange;

    /// <summary>What shows the picture; null before it loads and after it was unloaded.</summary>
    public Texture? Texture { get; set; }

    public AssetViewerConfig[] Configs => configs;

    /// <summary>Whether the picture appears as soon as it is ready; others wait for <see cref="AssetViewer.ShowImage"/>.</summary>
    public bool ImmediatelyDisplay => immediatelyDisplay;

    public FrameProviderType FrameProviderType => frameProviderType;

    /// <summary>Has for each config what was loaded for it, or null.</summary>
    public AssetViewerPromiseGameObjectContainer?[] Assets { get; set; } = [];

    public AssetViewerPromiseState State
    {
        get => _state;
        set
        {
            _state = value;
            OnStateChange.Raise(this);
        }
    }

    public void Unload() => State = AssetViewerPromiseState.RequestUnload;
}
