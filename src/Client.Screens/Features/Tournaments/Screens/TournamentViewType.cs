namespace Vantro.Orvex.Tournaments;

/// <summary>What a list of events has cards for.</summary>
public enum TournamentViewType
{
    TournamentGroup, Tournament
}

/// <summary>The tabs of the event screen.</summary>
public enum TournamentViewTabs
{
    BattlePass, Events, Store
}
