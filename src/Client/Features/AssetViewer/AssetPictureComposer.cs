using System;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Shows a picture that the viewer makes of people and things, and meanwhile that it is loading.</summary>
public class AssetPictureComposer : Behaviour
{
    static readonly AssetViewerConfig[] s_fallback = [new BackgroundAssetViewerConfig(0), new ActorAssetViewerConfig(long.MinValue)];
    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");

    [Stored] RawImage _outputImage;

    /// <summary>An animator whose "LoadingStatus" is -1 for nothing, 0 while it loads, 1 when it is there.</summary>
    [Stored(Optional = true)] Animator? _loadingAnimator;
    [Stored] FrameProviderType _providerType = FrameProviderType.Wide;

    Action<AssetViewerPromiseState>? _assetStateChangeCallback;
    AssetViewerPromise? _activeViewerPromise;

    /// <summary>The figure of somebody who stands alone and has no model: sharper than the viewer would show it, and without a ground.</summary>
    AssetBundleResource? _figure;

    /// <summary>What was wanted while its panel was still off: an animator switches that on a frame later.</summary>
    AssetViewerConfig[]? _awaited;

    enum Status
    {
        Unknown = -1, Loading, Done
    }

    protected override void OnEnabled()
    {
        if (_awaited is { } config)
            Setup(config, _assetStateChangeCallback);
    }

    protected override void OnDisabled() => ReleaseAsset();

    /// <param name="config">A person or thing, and what stands behind. None at all is an empty place.</param>
    /// <param name="callback">Hears of every step.</param>
    public void Setup(AssetViewerConfig[]? config, Action<AssetViewerPromiseState>? callback)
    {
        ReleaseAsset();
        _assetStateChangeCallback = callback;
        if (!IsActiveAndEnabled)
        {
            _awaited = config ?? [];
            return;
        }

        if (FigureIn(config) is { } figure)
        {
            ShowFigure(figure);
            return;
        }

        _activeViewerPromise = Hub.AssetViewer.LoadImage(true, _providerType, config is { Length: > 0 } ? config : s_fallback);
        Show(Status.Loading);
        if (_activeViewerPromise != null)
            _activeViewerPromise.OnStateChange += OnAssetStateChange;
    }

    public void ReleaseAsset()
    {
        _awaited = null;
        if (_figure != null)
        {
            _figure = null;
            Show(null, Status.Unknown);
        }

        if (_activeViewerPromise is not { } promise)
            return;
        _activeViewerPromise = null;
        if (promise.State <= AssetViewerPromiseState.Displaying)
            promise.Unload();
        promise.OnStateChange -= OnAssetStateChange;
    }

    static AssetBundleResource? FigureIn(AssetViewerConfig[]? config)
    {
        var lookup = Hub.AssetBundles.AssetLookup;
        var actor = Array.Find(config ?? [], static part => part.Type == AssetViewerObjectType.Actor);
        return actor != null && lookup.FindDefinition<CharacterDefinition>(actor.ID) is { Resource.IsEmpty: true } person
            && Array.TrueForAll(config!, part => part == actor || lookup.FindDefinition<BackgroundDefinition>(part.ID) == null) ? person.MidshotTexture : null;
    }

    void ShowFigure(AssetBundleResource figure)
    {
        _figure = figure;
        Show(Status.Loading);
        figure.GetLoadedResource<Texture>(this, texture => OnLoaded(texture, AssetViewerPromiseState.Displaying), _ => OnLoaded(null, AssetViewerPromiseState.Failed), SceneObject);

        void OnLoaded(Texture? texture, AssetViewerPromiseState state)
        {
            if (_figure != figure)
                return;
            Show(texture, Status.Done);
            _assetStateChangeCallback?.Invoke(state);
        }
    }

    void OnAssetStateChange(AssetViewerPromise promise)
    {
        if (promise.State == AssetViewerPromiseState.Displaying)
            Show(promise.Texture, Status.Done);
        else if (promise.State == AssetViewerPromiseState.RequestUnload)
            Show(null, Status.Unknown);

        _assetStateChangeCallback?.Invoke(promise.State);
    }

    void Show(Texture? picture, Status status)
    {
        (_outputImage.Texture, _outputImage.Enabled) = (picture, picture != null);
        Show(status);
    }

    void Show(Status status) => _loadingAnimator.SetIntegerSafe(LoadingStatus, (int)status);
}
