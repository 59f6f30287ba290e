/*
 * Answers a change of state with a trigger, one for Detailed and another for Simple, in place of
 * the layer parameter that the base class sets. Other values are ignored.
 */
namespace Vantro.Client.UI;

/// <summary>Changes between a few numbers and all of them.</summary>
public class DetailSwitchStateComponent : SwitchStateComponent<StatVisibilityState>
{
    static readonly int ShowStatsHash = NameHash.Of("DisplayStats");
    static readonly int HideStatsHash = NameHash.Of("UnlockedBlueprints");

    protected override void OnStateChanged(StatVisibilityState state)
    {
        if (state is StatVisibilityState.Simple or StatVisibilityState.Detailed)
            _animator.SetTriggerWrapper(state == StatVisibilityState.Detailed ? ShowStatsHash : HideStatsHash);
    }
}
