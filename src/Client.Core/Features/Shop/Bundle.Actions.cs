/*
 * Offers purchase as the sole action of a bundle and answers null or Unsupported for other types.
 * GetActionStatus doesn't look at dates or stock; those conditions are in GetRequirements, so
 * callers need both.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Lets buttons treat an offer like other things of the game: the one thing to do with it is to buy it.</summary>
public partial class Bundle : IActionData
{
    static readonly ActionTypeMask Supported = ActionType.Purchase;

    IReadOnlyList<ActionRequirement>? _purchaseRequirements;

    public ActionTypeMask SupportedActions => Supported;
    public ActionTypeMask EnabledActions => Supported;
    public Domain Domain => Domain.Shop;

    public ActionStatus GetActionStatus(ActionType type) => type == ActionType.Purchase ? ActionStatus.Ready : ActionStatus.Unsupported;

    /// <summary>
    /// Built once, yet up to date: each test reads the offer when it is checked, so replaced
    /// OfferDetails count at once. A default date sets no limit, and an amount of -1 passes as it
    /// isn't 0.
    /// </summary>
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => type != ActionType.Purchase ? null : _purchaseRequirements ??=
    [
        new Requirement(this, static offer => offer.OfferDetails.ValidFrom is var from && (from == default || DateTimeUtils.UtcNow > from), ActionStatus.Disabled_Locked),
        new Requirement(this, static offer => offer.OfferDetails.ValidUntil is var until && (until == default || DateTimeUtils.UtcNow < until), ActionStatus.Disabled_InvalidState),
        new Requirement(this, static offer => offer.Amount != 0, ActionStatus.Disabled_Requirement)
    ];

    sealed class Requirement(Bundle owner, Func<Bundle, bool> isMet, ActionStatus otherwise) : OwnedActionRequirement<Bundle>(owner)
    {
        public override ActionStatus StateIfNotMet => otherwise;
        protected override bool CheckIsMet() => isMet(_owner);
    }
}
