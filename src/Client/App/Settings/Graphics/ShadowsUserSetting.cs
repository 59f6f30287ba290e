namespace Vantro.Client.Settings.Runtime;

public class ShadowsUserSetting : NumberUserSetting<ShadowQuality>
{
    /// <summary>None where the processor draws, which needs a third more time for a picture with shadows.</summary>
    public override ShadowQuality GetDefault() => Quality.SceneScale < 1 ? ShadowQuality.Disable : ShadowQuality.HardOnly;

    protected override ShadowQuality GetRawSetting() => Quality.Shadows;
    protected override void SetRawSetting(ShadowQuality value) => Quality.Shadows = value;
}

public class ShadowResolutionUserSetting : NumberUserSetting<ShadowResolution>
{
    public override ShadowResolution GetDefault() => ShadowResolution.Low;
    protected override ShadowResolution GetRawSetting() => Quality.ShadowResolution;
    protected override void SetRawSetting(ShadowResolution value) => Quality.ShadowResolution = value;
}
