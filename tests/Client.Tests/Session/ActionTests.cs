using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Xunit;
using static Vantro.Orvex.Actions.ActionStatus;

namespace Vantro.Client.Tests.Session;

public class ActionTests
{
    [Theory]
    [InlineData(Ready_Cost, Ready, Ready_Cost)]
    [InlineData(Ready, Disabled_Cost, Disabled_Cost)]
    [InlineData(InProgress, Complete, Complete)]
    [InlineData(Disabled, Unsupported, Unsupported)]
    [InlineData(Unknown, Disabled_Battle, Unknown)]
    public void WhatForbidsAnActionCountsMostThenWhatIsFurtherOn(ActionStatus one, ActionStatus other, ActionStatus shown) =>
        Assert.Equal(shown, one.PreferredAction(other));

    [Fact]
    public void TheLockOfAnActionIsTheSameForAllWhoNameIt()
    {
        Assert.Equal(732832793, Domain.Officers.GetCategoryHash(ActionType.Upgrade));
        Assert.Equal(84834853, Domain.Alliances.GetCategoryHash(ActionType.Invite));
    }
}
