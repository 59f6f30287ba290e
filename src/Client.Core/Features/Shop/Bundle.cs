using System;

namespace Vantro.OrvexPlatform.Content;

/// <summary>
/// An offer of the store, or a chest that the player holds. The store keeps one object for each offer and brings it up to date, so screens may
/// hold on to it. Two are equal when the server said the same of them: look for one by its id.
/// </summary>
public sealed partial class Bundle : IFactionBundle, INewFlaggable
{
    /// <summary>What chests have for an id that stand for nothing the server knows.</summary>
    const long NoId = -999;

    long _amount = -1;
    TimerDataContext? _expiryTimerData;
    TimerDataContext? _cooldownTimerData;

    public partial class DirtyFlagsConsts
    {
        public const int EXPIRY_TIMER = 1;
        public const int COOLDOWN_TIMER = 2;
        public const int TIMER = 3;
        public const int STATE = 4;

        /// <summary>The server has sent a newer version: prices, contents, what is left.</summary>
        public const int OFFER = 8;
    }

    public long Amount { get => _amount; set => _amount = Math.Max(0, value); }

    /// <summary>How many there are of the only thing inside; -1 when there are several things.</summary>
    public long SingleItemQuantity { get; set; } = -1;

    public CurrencyType CurrencyType { get; private set; } = CurrencyType.Unknown;
    public BundleType BundleType { get; private set; } = BundleType.Invalid;
    public ITimerData? ExpiryTimerData => _expiryTimerData;
    public ITimerData? CooldownTimerData => _cooldownTimerData;
    public IdRefs IdRefs { get; private set; } = new();
    public RarityState Rarity { get; private set; }
    public long Id => BundleId;
    public long NewFlagID => BundleId;
    public string LiveOpsIconId => Metadata?.IconAssetFilename ?? "";

    /// <summary>The offer that goes with it; 0 for none.</summary>
    public long SecondaryBundleId => Metadata?.SecondaryBundleId ?? 0;

    public AnimationOnClaimType AnimationOnClaimType => Metadata?.AnimationOnClaimType ?? AnimationOnClaimType.Unspecified;

    /// <summary>How many the player is told are left; -1 when the number isn't told.</summary>
    public long PurchasesRemaining => OfferDetails is not { SameRemainingCountVisible: true } details ? -1
        : details.SameRemainingCount < 0 ? details.ValidCount : Math.Min(details.ValidCount, details.SameRemainingCount);

    public int GetSortOrder() => (int)SortOrder;
}
