using Vantro.Engine;

namespace Vantro.Client.Settings.Runtime;

public class ShadowsUserSetting : NumberUserSetting<ShadowQuality>
{
    public override ShadowQuality GetDefault() => ShadowQuality.HardOnly;
    protected override ShadowQuality GetRawSetting() => Quality.Shadows;
    protected override void SetRawSetting(ShadowQuality value) => Quality.Shadows = value;
}

public class ShadowResolutionUserSetting : NumberUserSetting<ShadowResolution>
{
    public override ShadowResolution GetDefault() => ShadowResolution.Low;
    protected override ShadowResolution GetRawSetting() => Quality.ShadowResolution;
    protected override void SetRawSetting(ShadowResolution value) => Quality.ShadowResolution = value;
}
