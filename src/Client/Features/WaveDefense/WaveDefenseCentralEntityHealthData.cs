namespace Vantro.Orvex.WaveDefense;

/// <summary>What is left of the place that is defended.</summary>
public class WaveDefenseCentralEntityHealthData(int currentHp, int maxHP) : IProgressData, IReactiveObservable
{
    const int Changed = 1;

    readonly DirtyFlagsObservable _dirtyFlagsObservable = new(false);
    int _currentHp = currentHp;

    public DirtyFlagsObservable DirtyFlagsObservable => _dirtyFlagsObservable;
    public double CurrentValue => _currentHp;
    public double MinValue => 0;
    public double MaxValue => maxHP;
    public double NormalizedValue => maxHP < 1 ? 0 : (float)_currentHp / maxHP;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public int RemapReactiveFlag(int type) => -1;

    public void SetHP(int value)
    {
        _currentHp = value;
        _dirtyFlagsObservable.SetFlag(Changed);
        _dirtyFlagsObservable.TriggerReactiveEvent();
    }

    public bool Equals(IProgressData? other) => other != null && other.CurrentValue == CurrentValue && other.MaxValue == MaxValue;
}
