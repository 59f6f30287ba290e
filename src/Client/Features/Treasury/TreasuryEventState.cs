namespace Vantro.Orvex.Treasury;

public enum TreasuryEventState
{
    /// <summary>The server's events don't fit together. The log says how.</summary>
    Unknown,
    FillingTreasuryInProgress,
    PlayerRequiresKey,
    ReadyToClaim,

    /// <summary>There is none now, or the time for a key is over.</summary>
    CannotParticipate
}
