namespace Vantro.Orvex.Universe;

/// <summary>How a sky lights what is before it.</summary>
public class SkyCameraSettings : SettingsAsset
{
    [Stored] public float AmbientIntensity = 1;

    bool _isDirty;

    /// <summary>Says yes once after each change.</summary>
    public bool IsDirty
    {
        get
        {
            var was = _isDirty;
            _isDirty = false;
            return was;
        }
        set => _isDirty = value;
    }

    public void OnChanged() => _isDirty = true;
}
