namespace Vantro.OrvexServer.Models;

public class OfficerEvent : BattleAbilityEvent
{
    public OfficerEvent() => EventType = BattleEventType.OfficerAbility;

    public OfficerEvent(OfficerEvent other) : base(other)
    {
    }

    public enum AbilityTypeEnum
    {
        Officer, Ship
    }

    public AbilityTypeEnum AbilityType { get; set; }
}
