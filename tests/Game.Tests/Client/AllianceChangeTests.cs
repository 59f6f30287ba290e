using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.TerritoryCapture;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;

namespace Orvex.Game.Tests.Client;

/// <summary>What is open while the player's alliance becomes another one.</summary>
[Collection("one client")]
public sealed class AllianceChangeTests : IDisposable
{
    private const long FirstSilence = 9001;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory, InlineData(SectionID.Tournament_Detail), InlineData(SectionID.Tournament_Group_Selection)]
    public void WhoIsPutOutReadsThatAnEventTakesAnAlliance(SectionID page)
    {
        const string TakesAnAlliance = "You need an alliance for this. Find one that suits you.";
        ArriveWithEvent();
        if (page == SectionID.Tournament_Detail)
            TournamentManager.Instance.GoToTournamentDetails(Work().EventId);
        else
            _bench.LeaveFor(page);
        _bench.Await(page);
        _bench.Pass(3);
        Assert.DoesNotContain(TakesAnAlliance, _bench.Texts);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.StepUntil(() => _bench.Texts.Contains(TakesAnAlliance), 1);
    }

    [Fact]
    public void WhoIsPutOutIsLedToOthersBelowTheRankingOfAlliances()
    {
        const string NoRow = "Your alliance would be here, if you had one.";
        _bench.ArriveAtHome();
        _bench.Control("give level 10");
        Join("AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.ShowAlliancePowerLeaderboard());
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => Rows() > 0);
        Assert.DoesNotContain(NoRow, _bench.Texts);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.StepUntil(() => _bench.Texts.Contains(NoRow), 1);
    }

    /// <summary>Neither on the open page nor with the next look at it.</summary>
    [Fact]
    public void WhoIsPutOutSeesNoFormerMembersInARanking()
    {
        ArriveWithEvent();
        ShowMembers();
        _bench.StepUntil(static () => Rows() > 0);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.StepUntil(static () => Rows() == 0, 5);
        _bench.GoHome();
        ShowMembers();
        _bench.Pass(2);
        Assert.Equal(0, Rows());

        void ShowMembers()
        {
            _bench.Go(SectionID.Tournament_Leaderboard, Work());
            _bench.Click("which");
            _bench.Pass(1);
            _bench.ClickText("My alliance");
        }
    }

    [Fact]
    public void OnlyWhoseRankAllowsItCanInviteSomebodyFromTheirPage()
    {
        _bench.ArriveAtHome();
        Join("AMBER");
        _bench.Control("alliance lead");
        _bench.StepUntil(static () => LocalPlayer.May(AlliancePermission.AddUser));
        var alliances = _bench.Server.Get<AllianceBook>();
        var loner = _bench.Server.Get<AccountBook>().All().First(player => player is { IsPlayedByServer: true, Home: 1 } && alliances.MemberAt(player.Id) == null);
        PlayerProfileManager.Instance.ShowPlayerProfile(loner.Id, loner.Name);
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(CanInvite);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !CanInvite(), 5);
        _bench.Control("alliance rank 1");
        _bench.StepUntil(CanInvite, 5);
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !CanInvite(), 5);

        bool CanInvite() => _bench.Find("actions/invite").GetComponent<GenericButtonWidget>()!.Interactable;
    }

    [Fact]
    public void OnlyWhoseRankAllowsItCanEndABoostOfTheAlliance()
    {
        const int Boost = 8;
        _bench.ArriveAtHome();
        Join("AMBER");
        _bench.Control("alliance rank 1");
        _bench.Control($"give boost {Boost} 1");
        var (boost, place) = (SpecManager.Instance.GetConsumableSpec(Boost)!, (EntitySlot?)null);
        _bench.StepUntil(() => ConsumableManager.Instance.TryGetAvailableSlotForConsumable(boost, out place, out _));
        ConsumableManager.Instance.ActivateConsumable(boost, place);
        _bench.Await(SectionID.Consumables);
        _bench.StepUntil(CanEnd);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !CanEnd(), 5);
        _bench.Control("alliance rank 1");
        _bench.StepUntil(CanEnd, 5);
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !CanEnd() && PlayBench.TakesClicks(_bench.Find("room/lie/alliance")), 5);

        bool CanEnd() => _bench.Shows("room/lie/clear");
    }

    [Fact]
    public void TheBadgeOfArmadasGoesWithTheAlliance()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        Join("AMBER");
        _bench.Control("armada siege 900");
        _bench.StepUntil(() => Hub.PipManager.GetPipCount(PipType.AllianceDefendingArmadas) > 0);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.Pass(5);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.AllianceDefendingArmadas));
        Join("AMBER");
        _bench.Pass(5);
        Assert.Equal(1, Hub.PipManager.GetPipCount(PipType.AllianceDefendingArmadas));
    }

    [Fact]
    public void TheTimesInAnEmbassyAreNoLongerThoseOfTheAlliance()
    {
        _bench.ArriveAtHome();
        Join("AMBER");
        _bench.Control("territory first_silence owner AMBER");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsEmissaryAssignedToTerritory(FirstSilence));
        _bench.Go(SectionID.TerritoryCapture_Embassy, FirstSilence);
        _bench.StepUntil(() => _bench.Shows("time/own"));
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !_bench.Shows("time/own"), 5);
    }

    /// <summary>What their fleets do counts for nobody any more, and nobody stays away.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoIsPutOutHasNoPartInAFightForATerritory(bool hasJoined)
    {
        const long Star = 1287;
        _bench.ArriveAtHome();
        Join("AMBER");
        if (hasJoined)
            _bench.Control("territory first_silence owner AMBER");
        _bench.Control("territory first_silence begin 0 900");
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People()[0];
            var fleet = server.Get<FleetOrders>().Launch(player, server.Get<Ships>().FleetsOf(player).First());
            fleet.System = Star;
            server.Get<DeployedFleets>().Save(fleet);
            server.Get<VisitedSystems>().Visit(player, Star);
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(Star));
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded && TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence));
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
        _bench.Pass(2);
        Assert.Equal((hasJoined, !hasJoined), (_bench.Shows("signs/scoring"), PlayBench.TakesClicks(_bench.Find("apart/words/go"))));
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.Pass(2);
        Assert.Equal((false, false), (_bench.Shows("signs/scoring"), PlayBench.TakesClicks(_bench.Find("apart/words/go"))));
    }

    private static int Rows() => Scenes.FindAll<LeaderboardRankItemWidget>().Count(static row => row.Context != null && PlayBench.TakesClicks(row.SceneObject));

    private static ITournament Work() => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out var events)
        ? events.Single(static known => known.ConfigId == "company_work") : throw new InvalidOperationException();

    private void Join(string tag)
    {
        _bench.Control("alliance join " + tag);
        _bench.StepUntil(static () => LocalPlayer.Alliance?.LocalPlayer != null);
    }

    private void ArriveWithEvent()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            foreach (var command in new[] { "give module 25 1", "alliance join AMBER", "event company_work begin -90000 400000", "event company_work points 100" })
                _bench.Control(command);
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => LocalPlayer.Alliance?.LocalPlayer != null && TournamentManager.Instance.HasTournaments([EventCategories.Standard]));
    }
}
