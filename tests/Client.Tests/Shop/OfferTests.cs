/*
 * Checks how a shop offer takes over newer server data, how its time bounds and count decide its
 * state, and in which order shelves fall due for a refresh. Offers pass through Receive, which
 * sends them through protobuf bytes, and then need EvaluateState with a time before their state is
 * read. All times are offsets from one shared instant.
 */
using System;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Networking.Core;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Xunit;

namespace Vantro.Client.Tests.Shop;

public sealed class OfferTests
{
    /// <summary>
    /// Offers and evaluations share this instant, so a slow run can't carry an offer across one of
    /// its bounds.
    /// </summary>
    private static readonly DateTime s_now = DateTimeUtils.UtcNow;

    /// <summary>A newer version takes nothing from the older one, not even what isn't sent because it is zero.</summary>
    [Fact]
    public void AnOfferFollowsAllThatTheServerSays()
    {
        var offer = Receive(new Bundle
        {
            BundleId = 7, BundleTypeString = "virtual", Category = "chests", IsSpecial = true, Priority = 3, Cost = { new Cost { Quantity = 1 }, new Cost { Quantity = 10 } },
            OfferDetails = new OfferDetails { ValidCount = 3, ValidFromTimestamp = Stamp(-1), ValidUntilTimestamp = Stamp(1) }
        });
        offer.EvaluateState(s_now);
        Assert.Equal((3L, BundleState.Ready, BundleType.SoftCurrency), (offer.Amount, offer.CurrentState, offer.BundleType));
        // Kept to show below that an update moves the due time of this very timer, so whoever
        // holds it sees the new time.
        var clock = offer.ExpiryTimerData;

        // ValidCount, IsSpecial, Priority and the start are left out and so are absent from the
        // bytes; merging this into the old offer would leave its count at 3.
        var newer = Receive(new Bundle
        {
            BundleId = 7, BundleTypeString = "virtual", Category = "chests", Cost = { new Cost { Quantity = 5 } },
            OfferDetails = new OfferDetails { ValidUntilTimestamp = Stamp(2) }
        });
        Assert.True(offer.TryUpdate(newer, null, null));
        offer.EvaluateState(s_now);
        Assert.Equal(newer, offer);
        Assert.Equal((0L, BundleState.Unavailable), (offer.Amount, offer.CurrentState));
        Assert.Same(clock, offer.ExpiryTimerData);
        Assert.Equal(s_now.AddHours(2), clock!.DueTime);

        // Without OfferDetails there is no end to count down to, so the timer goes, and the amount
        // becomes -1, which the test below shows to be no limit.
        Assert.True(offer.TryUpdate(Receive(new Bundle { BundleId = 7 }), null, null));
        Assert.Null(offer.ExpiryTimerData);
        Assert.Equal(-1, offer.Amount);
    }

    /// <summary>In hours from now; 0 for no bound.</summary>
    [Theory]
    [InlineData(0, 0, -1, "ready")]
    [InlineData(0, 0, 0, "unavailable")]
    [InlineData(1, 2, 5, "unavailable")]
    [InlineData(-2, 2, 5, "ready")]
    [InlineData(-2, -1, 5, "expired")]
    [InlineData(0, -1, 5, "expired")]
    [InlineData(-1, 0, 0, "unavailable")]
    public void TimeAndNumberDecideWhetherItCanBeHad(int from, int until, int count, string state)
    {
        // An hour of 0 leaves the bound unset instead of setting it to now. With -2, -1 and 5 the
        // end has passed, so the offer is expired although 5 are left; with -1, 0 and 0 it runs on
        // but has none left.
        var offer = Receive(new Bundle
        {
            BundleId = 7, OfferDetails = new OfferDetails { ValidCount = count, ValidFromTimestamp = from == 0 ? null : Stamp(from), ValidUntilTimestamp = until == 0 ? null : Stamp(until) }
        });
        offer.EvaluateState(s_now);
        Assert.Equal((BundleState)state, offer.CurrentState);
        Assert.Equal(state == "ready", offer.CanBePurchased());
    }

    /// <summary>Whichever was queued last, the earliest comes first, and the next after it.</summary>
    [Fact]
    public void ShelvesAreDueInTheirOrder()
    {
        var queue = new ShopRefreshQueue();
        Assert.True(queue.Queue(s_now.AddMinutes(1), ShopCategory.Chests, CurrencyType.Virtual));
        Assert.True(queue.Queue(s_now.AddMinutes(10), ShopCategory.Resources, CurrencyType.Virtual));
        // Chests are already due in 1 minute, so the later time is refused and the earlier one
        // stands.
        Assert.False(queue.Queue(s_now.AddMinutes(5), ShopCategory.Chests, CurrencyType.Virtual));
        Assert.Equal(s_now.AddMinutes(1), queue.Next);
        Assert.True(queue.TryPop(s_now.AddMinutes(2), out var category, out _));
        Assert.Equal(ShopCategory.Chests, category);
        Assert.False(queue.TryPop(s_now.AddMinutes(2), out _, out _));
        // Had the refused 5 minutes been stored, they would come up here before the 10 of
        // Resources.
        Assert.Equal(s_now.AddMinutes(10), queue.Next);
    }

    /// <summary>
    /// A trip through the bytes gives a separate object that knows only what is really sent;
    /// members at their default are not.
    /// </summary>
    private static Bundle Receive(Bundle sent) => Bundle.Parser.ParseFrom(sent.ToByteArray());

    /// <summary>
    /// Timestamp.FromDateTime throws unless the time is of kind UTC, which adding hours preserves.
    /// </summary>
    private static Timestamp Stamp(double hours) => Timestamp.FromDateTime(s_now.AddHours(hours));
}
