namespace Vantro.Client.Settings.Runtime;

/// <summary>Never stored: each start begins with the default.</summary>
public abstract class NonSerializableUserSetting<T> : BaseUserSetting<T> where T : notnull
{
    protected override void SaveRawSetting(T value)
    {
    }

    protected override T LoadRawSetting() => GetDefault();
}
