using System;

namespace Vantro.Orvex.Missions;

/// <summary>Keeps what a portrait shows while it is switched off.</summary>
public class CharacterPicturePassthrough : Behaviour
{
    [Stored] AssetPictureComposer _composer;

    AssetViewerConfig[]? _config;
    Action<AssetViewerPromiseState>? _assetStateChangeCallback;

    protected override void OnEnabled() => Show();

    public void Setup(AssetViewerConfig[] config, Action<AssetViewerPromiseState>? assetStateChangeCallback)
    {
        (_config, _assetStateChangeCallback) = (config, assetStateChangeCallback);
        if (IsActiveAndEnabled)
            Show();
    }

    public void ReleaseAsset()
    {
        _composer.ReleaseAsset();
    }

    public void ClearConfig() => _config = null;

    void Show()
    {
        if (_config != null)
            _composer.Setup(_config, _assetStateChangeCallback);
    }
}
