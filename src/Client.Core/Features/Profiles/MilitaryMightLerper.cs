/*
 * Moves a shown power from a source to a target, handing out the same mutable container as the
 * result throughout. SetupResultInternal keeps both ends and puts the container at the source,
 * SetupDurationInternal takes the time from the lerp settings, and LerpInternal writes the value
 * for t into the container.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>Counts a shown power up or down to a new one.</summary>
public class MilitaryMightLerper : Lerper<IHasMilitaryMight>
{
    readonly MilitaryMightContainer _mutableData = new();
    IHasMilitaryMight? _source;
    IHasMilitaryMight? _target;

    public MilitaryMightLerper() => _result = _mutableData;

    public MilitaryMightLerper(LerpSettings settings) : base(settings) => _result = _mutableData;

    /// <summary>
    /// A comparison with a missing end is false, so neither direction is reported then, nor for
    /// equal powers.
    /// </summary>
    public bool LerpingUp => IsLerping && _source?.MilitaryMightAccessor < _target?.MilitaryMightAccessor;
    public bool LerpingDown => IsLerping && _source?.MilitaryMightAccessor > _target?.MilitaryMightAccessor;

    protected override IHasMilitaryMight SetupResultInternal(IHasMilitaryMight? source, IHasMilitaryMight? target)
    {
        // The source may be what this lerper shows just now.
        (_source, _target) = (CopyOf(source), CopyOf(target));
        // Without a source the container keeps the value it had last.
        if (source != null)
            _mutableData.MilitaryMightAccessor = source.MilitaryMightAccessor;
        return _mutableData;
    }

    protected override float SetupDurationInternal(IHasMilitaryMight? source, IHasMilitaryMight? target) =>
        _lerpSettings == null || source == null || target == null
            ? 0
            : _lerpSettings.GetDuration((float)source.MilitaryMightAccessor, target.MilitaryMightAccessor);

    protected override IHasMilitaryMight LerpInternal(float t)
    {
        if (_lerpSettings != null && _source != null && _target != null)
            _mutableData.MilitaryMightAccessor = _lerpSettings.Lerp(_source.MilitaryMightAccessor, _target.MilitaryMightAccessor, t);
        return _mutableData;
    }

    static MilitaryMightContainer? CopyOf(IHasMilitaryMight? militaryMight) => militaryMight == null ? null : new MilitaryMightContainer(militaryMight);
}
