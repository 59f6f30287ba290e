/*
 * Pins down how the enumeration types of the protocol turn values, keys and positions into each
 * other. ActionType has hashed values and ActivationSource small sequential ones, and they place
 * their invalid member differently. Masks are built from positions, not values. The last test
 * takes such members through a message and its bytes.
 */
using Google.Protobuf;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Protocol;

public sealed class DataEnumTests
{
    [Fact]
    public void HashedMembersHaveKeysAndPositions()
    {
        Assert.Equal(-2019808789, ActionType.KeyToEnum("upgradetrait"));
        Assert.Equal(-1, ActionType.KeyToEnum("upgrade_trait"));
        // A default instance holds 0, which is no member here, so it gets the same index as
        // Invalid.
        Assert.Equal((0, -1, -1), (ActionType.Upgrade.Index, ActionType.Invalid.Index, new ActionType().Index));
        Assert.Equal(("", "NULL", "NULL"), (ActionType.IndexToKey(-1), ActionType.IndexToKey(ActionType.Length), new ActionType().Key));
        Assert.Equal("[ActionType: 2666181 (view: 2666181)]", ActionType.View.ToString());
        // A boxed number is not equal to a member, even with the same value.
        Assert.False(ActionType.View.Equals((object)2666181));
    }

    [Fact]
    public void SequentialMembersBeginWithTheInvalidOne()
    {
        // The length includes the invalid member, which takes position 0 here instead of -1.
        Assert.Equal(3, ActivationSource.Length);
        Assert.Equal((0, 2), (ActivationSource.UnknownActivationSource.Index, new ActivationSource(2).Index));
        Assert.Equal(("", "NULL", "postbattle"), (ActivationSource.EnumToKey(-1), ActivationSource.EnumToKey(0), ActivationSource.EnumToKey(2)));
        Assert.Equal((-1, 0), (ActivationSource.KeyToEnum(""), ActivationSource.KeyToIndex("")));
    }

    [Fact]
    public void MasksLeaveOutWhatHasNoPositionUnlessItIsConverted()
    {
        ActionTypeMask none = ActionType.Invalid;
        // Equals 1 << -1: C# uses the low five bits of the shift count, so index -1 sets bit 31.
        // The + operator leaves Invalid out instead.
        Assert.Equal(int.MinValue, none.Value);
        Assert.True(none.Contains(ActionType.Invalid));
        Assert.Equal(0, (ActionType.Invalid + ActionType.Invalid).Value);

        ActionTypeMask mask = ActionType.Upgrade + ActionType.View + ActionType.UpgradeTrait;
        // 2097185 is 1 + 32 + 2097152, the bits 0, 5 and 21.
        Assert.Equal("[ActionTypeMask: value=2097185 - upgrade|view|upgradetrait]", mask.ToString());
        // Taking away a member that is not in the mask must change nothing.
        Assert.Equal(mask.Value, (mask - ActionType.Invalid - ActionType.Share).Value);
    }

    [Fact]
    public void MessageWithoutAValueHoldsNoMember()
    {
        var spec = new ActionSpec();
        Assert.Equal(0, spec.Domain.Value);
        // Unset members take no bytes.
        Assert.Equal(0, spec.CalculateSize());

        spec.MergeFrom(new ActionSpec { Domain = Domain.Ship, ActionType = new ActionType(12), Behaviours = ActionBehaviours.ActionBehaviourCollect });
        ActionSpec read = ActionSpec.Parser.ParseFrom(spec.ToByteArray());

        Assert.Equal((Domain.Ship, 12, ActionBehaviours.ActionBehaviourCollect), (read.Domain, read.ActionType.Value, read.Behaviours));
        // The domain is written by name, the other two as numbers.
        Assert.Equal("{ \"domain\": \"DOMAIN_SHIP\", \"actionType\": 12, \"behaviours\": 4 }", read.ToString());
    }
}
