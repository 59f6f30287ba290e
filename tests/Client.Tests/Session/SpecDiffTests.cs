/*
 * Checks that SpecDiff subtracts and maximises records one member at a time.
 */
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Vantro.OrvexServer.Models.Notification.Types;

namespace Vantro.Client.Tests.Session;

public class SpecDiffTests
{
    [Fact]
    public void RecordsAreComparedMemberByMember()
    {
        var (one, other) = (new ResourceSpec { Id = int.MinValue, Name = "b", SortingIndex = 5, SpeedupParams = new() }, new ResourceSpec { Id = 1, Name = "a", SortingIndex = 7 });
        var difference = SpecDiff.Diff(one, other);
        // int.MinValue - 1 doesn't fit 32 bits, so the difference of the ids has to be computed as
        // a long.
        Assert.Equal((int.MinValue - 1L, -2, ""), (difference.Id, difference.SortingIndex, difference.Name));

        var greatest = SpecDiff.Max([one, other]);
        // The greatest is no single record: 1 and 7 come from the second, "b" from the first.
        Assert.Equal((1, 7, "b"), (greatest.Id, greatest.SortingIndex, greatest.Name));
        // An unset member counts as 0, so a lone -3 doesn't lower the result below that.
        Assert.Equal(0, SpecDiff.Max([new ResourceSpec { SortingIndex = -3 }]).SortingIndex);
    }

    /// <summary>A record holds one of several members; comparing the others must not end it.</summary>
    [Fact]
    public void TheMemberThatARecordHoldsStays() =>
        Assert.Equal(9, SpecDiff.Max([new IncomingFleetParams { TargetFleetId = 9 }, new IncomingFleetParams { TargetFleetId = 4 }]).TargetFleetId);
}
