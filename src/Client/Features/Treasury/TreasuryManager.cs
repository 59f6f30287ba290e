using Vantro.Client.Core;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Treasury;

[NotBuilt]
public class TreasuryManager
{
    public static HubEvent TreasuryStateChangedEvent;

    public static TreasuryManager Instance { get; } = new();

    public TreasuryData GetTreasuryData() => null;
}
