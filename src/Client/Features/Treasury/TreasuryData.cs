using Vantro.Client.Core;

namespace Vantro.Orvex.Treasury;

[NotBuilt]
public class TreasuryData
{
    public TreasuryEventState TreasuryEventState => TreasuryEventState.Unknown;

    public void UpdateTreasuryData()
    {
    }
}

public enum TreasuryEventState
{
    Unknown, FillingTreasuryInProgress, PlayerRequiresKey, ReadyToClaim, CannotParticipate
}
