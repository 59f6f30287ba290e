/*
 * Holds one value for each quality level and picks by the level in force at every read, so results
 * follow a change of level. QualityInt adds conversions from and to int, and parsing that gives
 * all levels the same number.
 */
using System;

namespace Vantro.Client.Core;

/// <summary>An authored value that differs between the quality levels.</summary>
[Serializable]
public class QualityValue<T>
{
    [Stored] protected T _ld = default!;
    [Stored] protected T _md = default!;
    [Stored] protected T _hd = default!;

    public QualityValue()
    {
    }

    public QualityValue(T value) => _ld = _md = _hd = value;

    /// <summary>
    /// Auto reads the high value too.
    /// </summary>
    public T CurrentValue => GameSettingsManager.QualitySetting.Get() switch
    {
        QualityManagerSetting.LD => _ld,
        QualityManagerSetting.MD => _md,
        _ => _hd,
    };
}

/// <summary>In content files one number stands for all levels.</summary>
[Serializable]
public class QualityInt : QualityValue<int>, IParsable<QualityInt>
{
    public QualityInt()
    {
    }

    public QualityInt(int value) : base(value)
    {
    }

    /// <summary>
    /// The int is fixed at the moment of conversion. Converting it back gives all three levels that
    /// one number, so differing values are lost.
    /// </summary>
    public static implicit operator int(QualityInt value) => value.CurrentValue;
    public static implicit operator QualityInt(int value) => new(value);

    public static QualityInt Parse(string s, IFormatProvider? provider) => int.Parse(s, provider);

    /// <summary>
    /// On failure the result is not null but holds 0 for all levels, so the returned bool must be
    /// checked.
    /// </summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out QualityInt result)
    {
        var isNumber = int.TryParse(s, provider, out var value);
        result = value;
        return isNumber;
    }
}
