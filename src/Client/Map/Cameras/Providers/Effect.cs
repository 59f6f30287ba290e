namespace Vantro.Client.CameraController;

/// <summary>Something that is added to a view, such as an unsteady hand.</summary>
public abstract class Effect : SettingsAsset
{
    [Stored] bool _enabled = true;
    [Stored] EffectPass _pass = EffectPass.PostUpdate;

    public bool IsEnabled => _enabled;
    public EffectPass Pass => _pass;

    public abstract void UpdateFrame(FrameProvider? frameProvider, ref EditableCameraFrame result);
}
