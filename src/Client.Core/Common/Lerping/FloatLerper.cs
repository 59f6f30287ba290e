/*
 * Glides a float: the base class hands over both ends at the start, then asks for the value at
 * each tick.
 */
namespace Vantro.Client.Lerping;

public class FloatLerper(LerpSettings settings) : Lerper<float>(settings)
{
    float _source;
    float _target;

    protected override float SetupResultInternal(float source, float target)
    {
        (_source, _target) = (source, target);
        return source;
    }

    /// <summary>
    /// Without settings the duration is 0, so the first tick passes a share of 1 and lands on the
    /// target.
    /// </summary>
    protected override float SetupDurationInternal(float source, float target) => _lerpSettings == null ? 0 : _lerpSettings.GetDuration(source, target);

    protected override float LerpInternal(float t) => _lerpSettings == null ? _target : _lerpSettings.Lerp(_source, _target, t);
}
