/*
 * Judges an offer by its own dates and by what is left of it. The base class holds the offer, a
 * type name that doubles as the text identifier, and the state that applies until the requirement
 * is met; the subclasses pass these in and add one test each. IsMet runs the test at each call, so
 * its answer can change with the clock alone.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>What an offer asks by itself. One without details can't be had.</summary>
public abstract class OfferRequirement(Bundle data, string type, BundleState stateIfNotMet) : ShopRequirement
{
    public Bundle Data { get; set; } = data;

    public override string RequirementType => type;
    public override string RequirementLocaleIdentifier => type;
    public override BundleState StateIfNotMet => stateIfNotMet;
}

/// <summary>The offer has begun.</summary>
public sealed class BeforeTimerShopRequirement(Bundle data) : OfferRequirement(data, BeforeTimerRequirementType, BundleState.Unavailable)
{
    public const string BeforeTimerRequirementType = "before_timer";

    /// <summary>
    /// The comparison is strict: at exactly ValidFrom it isn't met yet. Missing details give null,
    /// which the pattern turns down.
    /// </summary>
    protected override bool CheckIsMet() => Data.OfferDetails?.ValidFrom is { } from && from != default && DateTimeUtils.UtcNow > from;
}

/// <summary>The offer hasn't ended.</summary>
public sealed class AfterTimerShopRequirement(Bundle data) : OfferRequirement(data, AfterTimerRequirementType, BundleState.Expired)
{
    public const string AfterTimerRequirementType = "after_timer";

    protected override bool CheckIsMet() => Data.OfferDetails?.ValidUntil is { } until && until != default && DateTimeUtils.UtcNow < until;
}

/// <summary>Met while there are any left.</summary>
public sealed class NoItemsShopRequirement(Bundle data) : OfferRequirement(data, NoItemsRequirementType, BundleState.Unavailable)
{
    public const string NoItemsRequirementType = "no_items";

    /// <summary>
    /// Anything but 0 will do: 3 is met, and so is -1.
    /// </summary>
    protected override bool CheckIsMet() => Data.OfferDetails is { ValidCount: not 0 };
}
