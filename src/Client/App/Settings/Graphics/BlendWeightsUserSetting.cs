namespace Vantro.Client.Settings.Runtime;

public class BlendWeightsUserSetting : NonSerializableUserSetting<SkinWeights>
{
    public override SkinWeights GetDefault() => SkinWeights.FourBones;
    protected override SkinWeights GetRawSetting() => Quality.SkinWeights;
    protected override void SetRawSetting(SkinWeights value) => Quality.SkinWeights = value;
}
