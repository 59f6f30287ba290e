namespace Vantro.OrvexServer.Models;

public class ForbiddenTechEvent : BattleAbilityEvent
{
    public ForbiddenTechEvent() => EventType = BattleEventType.ForbiddenTechAbility;

    public ForbiddenTechEvent(ForbiddenTechEvent other) : base(other)
    {
    }
}
