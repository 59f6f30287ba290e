namespace Vantro.Client.Settings.Runtime;

/// <summary>Follows from the quality level and changes with it alone.</summary>
public abstract class DerivedUserSetting<T> : NonSerializableUserSetting<T> where T : notnull
{
    protected static QualityManagerSetting Quality => GameSettingsManager.QualitySetting.Get();

    protected override T GetRawSetting() => GetDefault();

    protected override void SetRawSetting(T value)
    {
    }
}
