using System;

namespace Vantro.Client.Settings.Runtime;

/// <summary>Stored as a number, whether it is one or an enumeration. Damaged preferences may hold one that means nothing.</summary>
public abstract class NumberUserSetting<T> : BaseUserSetting<T> where T : struct
{
    protected override void SaveRawSetting(T value) => Preferences.SetInt(_key, Convert.ToInt32(value));

    protected override T LoadRawSetting() => Preferences.Has(_key) ? FromNumber(Preferences.GetInt(_key)) : GetDefault();

    T FromNumber(int number) => !typeof(T).IsEnum ? (T)(object)number : (T)Enum.ToObject(typeof(T), number) is var value && Enum.IsDefined(typeof(T), value) ? value : GetDefault();
}
