namespace Vantro.OrvexServer.Models;

/// <summary>Glides the current value. The maximum is the new one from the first step on.</summary>
public class ProgressDataLerper : Lerper<IProgressData>
{
    readonly ProgressData _source = new();
    readonly ProgressData _target = new();
    readonly IMutableProgressData _mutableData = new ProgressData();

    public ProgressDataLerper() => _result = _mutableData;

    public ProgressDataLerper(LerpSettings settings) : base(settings) => _result = _mutableData;

    public override void Reset()
    {
        _mutableData.CurrentValue = 0;
        _mutableData.MaxValue = 0;
        _mutableData.MinValue = 0;
    }

    protected override IProgressData SetupResultInternal(IProgressData? source, IProgressData? target)
    {
        _source.Copy(source ?? ProgressData.Zero);
        _target.Copy(target ?? ProgressData.Zero);
        if (target != null)
            _source.MaxValue = target.MaxValue;
        if (source != null)
            _mutableData.Copy(source);
        return _mutableData;
    }

    protected override float SetupDurationInternal(IProgressData? source, IProgressData? target) =>
        _lerpSettings == null || source == null || target == null ? 0 : _lerpSettings.GetDuration(source.CurrentValue, target.CurrentValue);

    protected override IProgressData LerpInternal(float t)
    {
        if (_lerpSettings != null)
        {
            _mutableData.CurrentValue = _lerpSettings.Lerp(_source.CurrentValue, _target.CurrentValue, t);
            _mutableData.MaxValue = _source.MaxValue;
        }

        return _mutableData;
    }
}
