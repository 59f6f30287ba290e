namespace Vantro.Client.Settings.Runtime;

/// <summary>How good the game looks in all, from low to high. Whoever sets it has it applied by the quality manager.</summary>
public class QualityUserSetting : NumberUserSetting<QualityManagerSetting>
{
    QualityManagerSetting _currentQualitySetting = QualityManagerSetting.Auto;

    public override UserSettingInitOrder InitOrder => UserSettingInitOrder.Immediate;

    public override QualityManagerSetting GetDefault() => QualityManagerSetting.Auto;
    protected override QualityManagerSetting GetRawSetting() => _currentQualitySetting;
    protected override void SetRawSetting(QualityManagerSetting value) => _currentQualitySetting = value;
}
