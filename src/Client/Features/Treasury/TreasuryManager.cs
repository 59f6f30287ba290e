using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Treasury;

[NotBuilt]
public class TreasuryManager
{
    public static HubEvent TreasuryStateChangedEvent;

    public static TreasuryManager Instance { get; } = new();

    public TreasuryData? GetTreasuryData() => null;

    [NotBuilt] public DateTime? GetPurchaseWindowExpiryTime() => null;
    [NotBuilt] public bool IsValidTreasurySlot(EntitySlot slot) => false;
    [NotBuilt] public bool IsTreasurySlotExpired() => false;
    [NotBuilt] public Bundle? GetBundleWithDesealingRod(IList<Bundle> bundles) => null;
}
