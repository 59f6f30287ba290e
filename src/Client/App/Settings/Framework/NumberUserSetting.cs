using System;
using Vantro.Engine;

namespace Vantro.Client.Settings.Runtime;

/// <summary>Stored as a number, whether it is one or an enumeration.</summary>
public abstract class NumberUserSetting<T> : BaseUserSetting<T> where T : struct
{
    protected override void SaveRawSetting(T value) => Preferences.SetInt(_key, Convert.ToInt32(value));

    protected override T LoadRawSetting() => Preferences.Has(_key) ? FromNumber(Preferences.GetInt(_key)) : GetDefault();

    static T FromNumber(int number) => typeof(T).IsEnum ? (T)Enum.ToObject(typeof(T), number) : (T)(object)number;
}
