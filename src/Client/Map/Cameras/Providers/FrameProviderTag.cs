namespace Vantro.Client.CameraController;

/// <summary>Names what a view is for. Tags of one name are the same.</summary>
public class FrameProviderTag : SettingsAsset
{
    int _hash;

    public int Hash => _hash;

    protected override void OnEnabled() => _hash = MurMurHash3.Hash(Name);
}
