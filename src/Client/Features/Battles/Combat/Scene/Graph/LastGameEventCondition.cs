/*
 * Holds while the event that GameEventCondition last wrote to the blackboard equals the stored
 * one.
 */
namespace Vantro.Client.VFX;

public class LastGameEventCondition : ConditionTask
{
    [Stored] GameEvents gameEvent;

    protected override bool OnCheck() => Blackboard.GetValue<HashedGameEvent>(BattleBehaviourTreeConsts.LastDetectedGameEvent) is { } last && last.Equals(new HashedGameEvent(gameEvent));
}
