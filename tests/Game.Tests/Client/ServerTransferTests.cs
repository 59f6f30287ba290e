using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine.Input;
using Vantro.Engine.Login.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.ServerTransfer;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ServerTransferTests : IDisposable
{
    private const long Lumerac = 1;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ThePlayerMovesToAnotherServerWithAllThatHeHas()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 6");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count > 1);
        var (player, ships) = (UserProfileManager.Instance.GetLocalUserProfile()!.UserId, FleetsManager.Instance.GetAllPlayerFleets().Count);

        _bench.LeaveFor(SectionID.GameSettings);
        _bench.StepUntil(() => _bench.Texts.Contains("Aldwyn"));
        _bench.Pass(1);
        _bench.ClickText("Aldwyn");
        _bench.StepUntil(() => _bench.Texts.Contains("Has room for you"));
        _bench.Pass(1);

        // Whoever looks at a server sees at once that it closes.
        _bench.Control("maintenance 2");
        _bench.StepUntil(() => _bench.Texts.Contains("Closed for repairs"), 8);
        _bench.Control("maintenance off");
        _bench.StepUntil(() => _bench.Texts.Contains("Has room for you"), 8);

        // The way there is free for beginners only.
        _bench.Control("give level 30");
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<ResourceStock>().Pay(_bench.Server.Get<AccountBook>().Find(player)!, new Dictionary<long, long> { [Lumerac] = 100 }));
        _bench.StepUntil(static () => UserProfileManager.Instance.GetLocalUserProfile()!.Level == 30 && PlayerResourcesManager.Instance.GetOwnedResourceAmount(Lumerac) == 100);
        _bench.ClickText("MOVE");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough of it"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Control("give resource 1 1000");
        _bench.StepUntil(static () => PlayerResourcesManager.Instance.GetOwnedResourceAmount(Lumerac) > 1000);

        _bench.ClickText("MOVE");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("You leave Aldwyn and live on Halcyon (Inner region)", StringComparison.Ordinal)));
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("Your alliance stays", StringComparison.Ordinal));
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.Await(SectionID.ServerTransferProgress);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 60);
        _bench.ArriveAtHome();

        var profile = UserProfileManager.Instance.GetLocalUserProfile()!;
        Assert.Equal((player, 2, ships), (profile.UserId, (int)profile.GameworldId, FleetsManager.Instance.GetAllPlayerFleets().Count));
        _bench.StepUntil(() => _bench.Texts.Contains("Welcome to Halcyon, Inner region"));
        Assert.Equal(ServerTransferState.Unknown, Hub.App.AccountSystem.ServerTransfer.GetServerTransferStatus());
    }

    /// <summary>They were asked whether they are sure, and only then refused.</summary>
    [Fact]
    public void NobodyIsAskedToMoveWhileTheirStationIsAttacked()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give resource 1 1000");
        _bench.LeaveFor(SectionID.GameSettings);
        _bench.StepUntil(() => _bench.Texts.Contains("Aldwyn"));
        _bench.Pass(1);
        _bench.ClickText("Aldwyn");
        _bench.StepUntil(() => _bench.Texts.Contains("Has room for you"));
        _bench.Control("raid station");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetLocalUserStarbase() is { State: StarbaseState.BATTLING }, 600);
        _bench.Pass(1);
        _bench.ClickText("MOVE");
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible, 5);
        Assert.Contains("You’re in a fight", _bench.Texts);
    }

    [Fact]
    public void WhoeverIsOnTheWayAsksNothingOfTheServerThatTheyLeave()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        ServerTransferManager.Instance.SendStartServerTransferRequest(2, null);
        _bench.Await(SectionID.ServerTransferProgress);

        // No page would get an answer.
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.Press(Key.Q);
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection != SectionID.ServerTransferProgress, 2);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 60);
        _bench.ArriveAtHome();
        Assert.DoesNotContain(_bench.ServerLog, static line => line.Contains("on another server by now", StringComparison.Ordinal));
    }
}
