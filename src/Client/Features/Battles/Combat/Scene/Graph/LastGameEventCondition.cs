using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Combat;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.VFX;

public class LastGameEventCondition : ConditionTask
{
    [Stored] GameEvents gameEvent;

    protected override bool OnCheck() => Blackboard.GetValue<HashedGameEvent>(BattleBehaviourTreeConsts.LastDetectedGameEvent) is { } last && last.Equals(new HashedGameEvent(gameEvent));
}
