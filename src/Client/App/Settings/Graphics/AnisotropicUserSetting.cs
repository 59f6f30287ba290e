namespace Vantro.Client.Settings.Runtime;

/// <summary>Whether pictures that are seen from the side stay sharp.</summary>
public class AnisotropicUserSetting : NumberUserSetting<AnisotropicFiltering>
{
    public override AnisotropicFiltering GetDefault() =>
        GameSettingsManager.QualitySetting.Get() >= QualityManagerSetting.MD ? AnisotropicFiltering.Enable : AnisotropicFiltering.Disable;

    protected override AnisotropicFiltering GetRawSetting() => Quality.Anisotropic;
    protected override void SetRawSetting(AnisotropicFiltering value) => Quality.Anisotropic = value;
}
