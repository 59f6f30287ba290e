using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Profiles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Input;
using Vantro.Orvex.PlayerProfile;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The pages of players, opened by clicks.</summary>
[Collection("one client")]
public sealed class PlayerPageTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachPlayerHasAPage()
    {
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Click("who/page");
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(() => _bench.Texts.Contains("Fights won"));
        Assert.Equal((UserProfileManager.Instance.GetLocalUserProfile().Name, true), (_bench.TextOf("who/name"), _bench.Shows("own/settings")));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);

        var neighbour = _bench.Server.Get<AccountBook>().All().First(static player => player.IsPlayedByServer);
        _bench.Server.Get<Deeds>().Count(neighbour.Id, Deeds.HostilesBeaten, 1234);
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(neighbour.Id));
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(() => _bench.Texts.Contains("1,234"));
        Assert.Equal((neighbour.Name, false), (_bench.TextOf("who/name"), _bench.Shows("own/settings")));
    }
}
