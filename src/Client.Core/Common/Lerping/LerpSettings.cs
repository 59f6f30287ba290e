using System;
using System.Numerics;

namespace Vantro.Client.Lerping;

/// <summary>How a shown value glides to a new one: at once, in a fixed time or at a fixed speed, along a curve.</summary>
public class LerpSettings : SettingsAsset
{
    public enum LerpType
    {
        Instant, TimeDriven, SpeedDriven
    }

    [Stored] LerpType _lerpType;

    /// <summary>The duration in seconds, or the speed in units a second.</summary>
    [Stored] float _referenceValue;
    [Stored] Curve _easeCurve = Curve.Line(0, 0, 1, 1);

    public LerpSettings()
    {
    }

    public LerpSettings(LerpType lerpType, float referenceValue) => (_lerpType, _referenceValue) = (lerpType, referenceValue);

    public float Lerp(float source, float target, float time) => IsInstant ? target : MathUtils.Lerp(source, target, Ease(time));
    public double Lerp(double source, double target, float time) => IsInstant ? target : source + (target - source) * Ease(time);
    public ulong Lerp(ulong source, ulong target, float time) => IsInstant ? target : UlongUtilities.Lerp(source, target, Ease(time));
    public Vector3 Lerp(Vector3 source, Vector3 target, float time) => IsInstant ? target : Vector3.Lerp(source, target, Ease(time));
    public Quaternion Lerp(Quaternion source, Quaternion target, float time) => IsInstant ? target : Quaternion.Lerp(source, target, Ease(time));

    public TimeSpan Lerp(TimeSpan source, TimeSpan target, float time) =>
        IsInstant ? target : new TimeSpan((long)Lerp((double)source.Ticks, target.Ticks, time));

    public float GetDuration(float source, float target) => DurationOf(Math.Abs(target - source));
    public float GetDuration(double source, double target) => DurationOf((float)Math.Abs(target - source));
    public float GetDuration(Vector3 source, Vector3 target) => DurationOf(Vector3.Distance(source, target));

    /// <summary>A turn has no speed: driven by one, it is done at once.</summary>
    public float GetDuration(Quaternion source, Quaternion target) => DurationOf(0);

    bool IsInstant => _lerpType == LerpType.Instant;

    float Ease(float time) => Math.Clamp(_easeCurve.At(time), 0, 1);

    float DurationOf(float distance) => _lerpType switch
    {
        LerpType.TimeDriven => _referenceValue,
        LerpType.SpeedDriven => distance / _referenceValue,
        _ => 0
    };
}
