namespace Vantro.Orvex.Combat;

/// <summary>A group of stats one of which also moves something else: a ship that burns when its hull is low.</summary>
public class AnimatedStatGroupWidget : StatGroupWidget
{
    static readonly int ValueParam = NameHash.Of("Value");

    [Stored] StatType _stat;
    [Stored] Animator _stateAnimator;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if ((ComparedContext ?? m_context)?.GetStat(_stat) is { } value)
            _stateAnimator.SetFloatWrapper(ValueParam, (float)value.NormalizedValue);
    }
}
