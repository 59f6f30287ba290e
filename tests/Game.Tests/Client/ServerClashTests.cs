using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>A visit to the rival's server, from the page of the clash until the player is at home again.</summary>
[Collection("one client")]
public sealed class ServerClashTests : IDisposable
{
    private const string Question = "Go over to Halcyon?";

    private readonly PlayBench _bench = new("MasterScene");

    private static bool IsAtHome => UserProfileManager.Instance.IsLocalUserAtHome();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheVisitorIsWarnedAndBroughtHomeOnce()
    {
        Visit(() => _bench.Control("alliance join AMBER"));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("You’re visiting Halcyon", StringComparison.Ordinal)));
        _bench.Control("clash end 60");
        _bench.StepUntil(() => _bench.Texts.Contains("Time to go home"), 60);
        Assert.False(IsAtHome);
        Return();
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith("has won the clash", StringComparison.Ordinal)), 60);
        _bench.Pass(60);
        Assert.Equal((1, SectionID.Starbase_Exterior), (_bench.Asked("recall_home_server"), Hub.SectionManager.CurrentSection));
    }

    [Fact]
    public void TheVisitorsSignLiesOnNoModulesSign()
    {
        const int PostRoom = 69;
        _bench.BeginWith($"module {PostRoom} 1");
        Visit();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Scenes.FindAll<ModuleIconWidget>().Exists(static icon => icon.Context?.ModuleData.ModuleID == PostRoom));
        _bench.Pass(1);
        var place = ((RectTransform)_bench.Find("frame/away").Transform).ScreenRect;
        Assert.DoesNotContain(Scenes.FindAll<ModuleIconWidget>(), icon => icon.UiTransform!.ScreenRect.Overlaps(place));
    }

    /// <summary>Alliances end at the border of their server.</summary>
    [Fact]
    public void WhoLeadsAnAllianceDoesNothingForItOnTheOtherServer()
    {
        Visit(() =>
        {
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance lead");
            _bench.Control("yard grow 1");
        });
        const string Name = "Silent Bob Otter";
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(_bench.Server.Get<AccountBook>().All().Find(static player => player.Name == Name)!.Id));
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(() => _bench.Shows("who/name") && _bench.TextOf("who/name").Contains(Name, StringComparison.Ordinal));
        _bench.Pass(1);
        Assert.Equal((true, false), (_bench.Shows("actions/write"), _bench.Shows("actions/invite")));

        AllianceManager.Instance.ShowAllianceProfile(_bench.Server.Get<AllianceBook>().All(2)[0].Id);
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Shows("who/name"));
        _bench.Pass(1);
        Assert.False(_bench.Shows("ways/relation"));

        _bench.Go(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("ways/recall"));
        _bench.Pass(1);
        _bench.Click("ways/recall");
        _bench.StepUntil(() => _bench.Texts.Contains("You can only do this on your alliance’s own server."), 5);
    }

    /// <summary>The search went to the other server, where nobody can be invited.</summary>
    [Fact]
    public void WhoVisitsTheOtherServerFindsPeopleFromHomeToInvite()
    {
        Visit(() =>
        {
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance lead");
        });
        var server = _bench.Server;
        var loner = server.Get<AccountBook>().All().First(player => player is { IsPlayedByServer: true, Home: 1 } && server.Get<AllianceBook>().MemberAt(player.Id) == null);
        _bench.Go(SectionID.Alliance_SendInvite);
        _bench.Click("window/words");
        _bench.Type(loner.Name);
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Shows("player/name") && _bench.TextOf("player/name") == loner.Name);
        _bench.Pass(1);
        _bench.Click("window/send");
        _bench.StepUntil(() => _bench.Texts.Contains("Invitation sent"), 5);
    }

    [Fact]
    public void AClashBeginsEvenAndItsPrizeIsTakenOnItsPage()
    {
        _bench.ArriveAtHome();
        _bench.Control("clash begin 900");
        _bench.StepUntil(static () => TournamentManager.Instance.IsServerClashEventActive(), 60);
        Assert.True(TournamentManager.Instance.TryGetServerClashEventClosestToCompletion(out var clash));

        // The first points are on their way.
        _bench.Control("delay event/rankings 5");
        TournamentManager.Instance.GoToTournamentDetails(clash.EventId);
        _bench.StepUntil(() => _bench.Shows("meet/result") && _bench.TextOf("meet/result") == "It’s even", 5);
        _bench.Control("heal");
        _bench.Control("event clash points 1000000");
        _bench.Control("clash end 5");
        _bench.StepUntil(() => _bench.Shows("meet/go") && _bench.TextOf("meet/go") == "COLLECT", 120);
        _bench.Pass(1);
        _bench.Click("meet/go");
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Asked("event/claim_reward") > 0);
        _bench.Click("box/collect");
        _bench.Await(SectionID.Tournament_Detail_ServerClash);
        Assert.Equal((1, false), (_bench.Asked("event/claim_reward"), _bench.Shows("meet/go")));
    }

    [Fact]
    public void NamesFromTheOtherServerStayReadableWhileTheyAreAskedForTwice()
    {
        _bench.ArriveAtHome();
        var id = _bench.Server.Get<AccountBook>().All().Find(static player => player.IsPlayedByServer)!.Id;
        var rival = OrvexApp.Service<UserProfileService>().GetUserProfile(id, "somebody", isCrossServerParticipant: true, crossServerParticipantServerId: 2)!;
        OrvexApp.Service<PlatformUserProfileService>().RequestPlatformPlayerProfiles([id]);
        OrvexApp.Service<PlatformUserProfileService>().RequestPlatformPlayerProfiles([id]);
        _bench.StepUntil(() =>
        {
            Assert.NotEqual("", rival.Name);
            return rival.IsFetched;
        });
    }

    /// <summary>The clash ends while the game is off, and the home server was closed just then.</summary>
    [Fact]
    public void WhoIsStillAwayAfterwardsIsBroughtHome()
    {
        Visit();
        _bench.Control("clash end 60");
        _bench.RestartAll("MasterScene", away: 65);
        _bench.ArriveAtHome();
        Assert.False(IsAtHome);
        _bench.StepUntil(() => _bench.Texts.Contains("Time to go home"), 60);
        _bench.Pass(1);
        _bench.ClickText("GO HOME");
        Return();
    }

    /// <summary>The player has set out, but nobody leaves a fight.</summary>
    [Fact]
    public void WhomAFightKeepsIsntCalledAgain()
    {
        Visit();
        _bench.Control("give level 20");
        _bench.Control("clash end 45");
        _bench.Control("armada siege 38");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.ServerTransferProgress, 60);
        _bench.Pass(10);
        Assert.Equal((SectionID.ServerTransferProgress, false), (Hub.SectionManager.CurrentSection, _bench.Texts.Contains("Time to go home")));
        Return();
    }

    /// <summary>The home server is closed when the clash ends, which is told once.</summary>
    [Fact]
    public void WhoCantGoHomePlaysOn()
    {
        _bench.ExpectAnyErrors();
        Visit();
        _bench.Control("maintenance 1");
        _bench.Control("clash end 30");
        _bench.StepUntil(() => _bench.Texts.Contains("You’re staying put"), 60);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Texts.Contains("You’re staying put"));
        _bench.StepUntil(static () => !TournamentManager.Instance.IsServerClashEventActive(), 60);
        for (var i = 0; i < 20; i++)
        {
            _bench.Pass(1);
            Assert.Empty(_bench.Texts.Intersect(["Time to go home", "You’re staying put"]));
        }

        // As soon as it opens the server itself calls the player home, and the new start is explained.
        _bench.Control("maintenance off");
        _bench.StepUntil(() => _bench.Texts.Contains("Your station has moved"), 60);
        _bench.Pass(1);
        _bench.ClickText("CONTINUE");
        Return();
    }

    /// <summary>Whoever said yes then paid the way, and was brought home some seconds later.</summary>
    [Fact]
    public void NobodyIsAskedAnyMoreWhetherToGoOverWhenTheClashIsNearlyOver()
    {
        AskToGoOver(() => _bench.Control("clash end 80"));
        _bench.PassWithout(() => !_bench.Texts.Contains(Question), 5);
        _bench.StepUntil(() => !_bench.Texts.Contains(Question), 15);
    }

    /// <summary>A score that doesn't come ends neither the game nor the next question.</summary>
    [Fact]
    public void TheScoreIsAskedForAgain()
    {
        _bench.Tolerate("Failed to fetch Server Clash Ranks");
        Visit(() =>
        {
            _bench.Control("lose /rankings");
            _bench.Pass(11);
        });
        _bench.Control("heal");
        _bench.StepUntil(static () => TournamentManager.Instance.IsServerClashEventActive(), 60);
        OpenPage();
        _bench.Control("lose /rankings");
        var before = _bench.TextOf("ours/points");
        _bench.Pass(60);
        Assert.Equal((SectionID.Tournament_Detail_ServerClash, before), (Hub.SectionManager.CurrentSection, _bench.TextOf("ours/points")));
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.TextOf("ours/points") != before, 60);
    }

    private void OpenPage()
    {
        Assert.True(TournamentManager.Instance.TryGetServerClashEventClosestToCompletion(out var clash));
        TournamentManager.Instance.GoToTournamentDetails(clash.EventId);
        _bench.Await(SectionID.Tournament_Detail_ServerClash);
        _bench.StepUntil(() => _bench.TextOf("theirs/name") == "Halcyon" && _bench.TextOf("ours/points") != "0");
    }

    private void Visit(Action? beforeHeGoes = null)
    {
        AskToGoOver(beforeHeGoes);
        _bench.ClickText("YES");
        _bench.Await(SectionID.ServerTransferProgress);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 60);
        _bench.ArriveAtHome();
        Assert.False(IsAtHome);
    }

    private void AskToGoOver(Action? before = null)
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 10");
        _bench.Control("give resource 2 1000");
        _bench.Control("clash begin 900");
        _bench.StepUntil(static () => TournamentManager.Instance.IsServerClashEventActive(), 60);
        OpenPage();
        before?.Invoke();
        _bench.Pass(1);
        _bench.Click("meet/go");
        _bench.StepUntil(() => _bench.Texts.Contains(Question));
        _bench.Pass(1);
    }

    private void Return()
    {
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 60);
        _bench.ArriveAtHome();
        Assert.True(IsAtHome);
    }
}
