namespace Vantro.OrvexServer.Events;

/// <summary>News about battle and hazard reports.</summary>
public static class BattleResultEvents
{
    /// <summary>The player has seen a report, or not any more.</summary>
    public static HubEvent<IBattleResultHeader> NewStateChangedEvent;

    public static HubEvent<IBattleResultHeader> BattleResultHeadersReceivedEvent;
    public static HubEvent<IBattleResultHeader> HazardResultHeadersReceivedEvent;

    /// <summary>The player, or somebody of the alliance, has seen the end of a fight against many or beside many.</summary>
    public static HubEvent<IBattleResultHeader> ArmadaEndedEvent;

    public static void TriggerNewStateChangedEvent(IBattleResultHeader resultHeader) => NewStateChangedEvent.Raise(resultHeader);
    public static void TriggerBattleResultHeadersReceivedEvent(IBattleResultHeader updatedResultHeaders) => BattleResultHeadersReceivedEvent.Raise(updatedResultHeaders);
    public static void TriggerArmadaEndedEvent(IBattleResultHeader resultHeader) => ArmadaEndedEvent.Raise(resultHeader);
    public static void TriggerHazardResultHeaderReceivedEvent(IBattleResultHeader updatedResultHeaders) => HazardResultHeadersReceivedEvent.Raise(updatedResultHeaders);
}
