namespace Vantro.OrvexServer.Models;

public enum BattleEventType
{
    Attack, OfficerAbility, ForbiddenTechAbility
}

public class BattleEvent
{
    public BattleEventType EventType { get; set; }
}
