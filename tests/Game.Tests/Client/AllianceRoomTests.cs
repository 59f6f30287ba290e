using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Text;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Leaderboards;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What a member does in the alliance, by clicks.</summary>
[Collection("one client")]
public sealed class AllianceRoomTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static AllianceProfile? Own => AllianceManager.Instance.GetLocalAllianceProfile();

    private static LeaderboardRankingWidget? Barnaby => Find(static row => row.PlayerName == "Old Barnaby");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AMemberGivesUntilTheAllianceRises()
    {
        Join();
        var level = Own!.Level;
        _bench.Control("give resource 2 100000");
        Open(SectionID.Alliance_Contribution);
        _bench.StepUntil(() => _bench.Shows("AllianceContributionViewController/room/desk/gifts/small"));
        for (var gift = 0; gift < 100 && Own.Level == level; gift++)
        {
            var points = Own.TotalMemberContributions;
            _bench.Click("AllianceContributionViewController/room/desk/gifts/small");
            _bench.StepUntil(() => Own.TotalMemberContributions != points || Own.Level != level);
        }

        Assert.Equal(level + 1, Own.Level);
        _bench.StepUntil(() => _bench.Texts.Contains($"Your alliance has reached level {level + 1}."));

        // The bar is full for a moment, then it begins anew.
        var left = (long)Own.ContributionProgressData!.MaxValue;
        _bench.StepUntil(() => _bench.Texts.Any(text => text.EndsWith($"/ {left:N0}", StringComparison.Ordinal)));
    }

    /// <summary>The alliance is known before its members, and so before the player's rank.</summary>
    [Fact]
    public void WhoComesAtOnceAfterArrivingCanChangeTheAllianceToo()
    {
        Join();
        _bench.Control("alliance lead");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Shows("both/who/edit"), 5);
    }

    [Fact]
    public void AMemberHelpsAndLeavesAndTheRoomsCloseBehindHim()
    {
        Join();
        _bench.Control("alliance ask");
        Open(SectionID.Alliance_Help);
        _bench.StepUntil(() => _bench.Texts.Contains("HELP"), 90);
        _bench.ClickText("HELP");
        _bench.StepUntil(() => !_bench.Texts.Contains("HELP"));
        Assert.Equal(1, _bench.Asked("help_with_user_jobs"));
        _bench.Press(Key.Escape);

        Open(SectionID.Alliance_Management);
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance"));
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance?"));
        _bench.ClickText("CONFIRM");
        _bench.Await(SectionID.Alliance_Join);
        Assert.Null(Own);
    }

    [Fact]
    public void WorkThatIsDoneTakesNoHelpAndWhoHasHelpedAllGoesBack()
    {
        Join();
        _bench.Control("alliance ask");
        Open(SectionID.Alliance_Help);
        _bench.StepUntil(() => _bench.Texts.Contains("HELP"), 90);
        _bench.Pass(1);
        var row = Scenes.FindAll<AllianceHelpListWidget>().Single();
        var timer = (TimerDataContext)row.Context.TimeRemainingContext;
        var end = timer.DueTime;
        timer.SetNewData(DateTimeUtils.UtcNow.AddSeconds(3), TimerTypes.Date);
        _bench.Pass(1);
        var left = _bench.TextOf("job/time");
        _bench.Pass(1);
        Assert.NotEqual(left, _bench.TextOf("job/time"));
        Assert.Contains("HELP", _bench.Texts);
        _bench.StepUntil(() => !_bench.Texts.Contains("HELP"), 2);

        timer.SetNewData(end, TimerTypes.Date);
        _bench.Click("jobs/all");
        _bench.Await(SectionID.Alliance_Main);
    }

    [Fact]
    public void ANameInTheListLeadsToItsPage()
    {
        Join();

        // As after a start, when a link leads straight to the list.
        AllianceManager.Instance.GetSharedContext<AllianceSectionContext>()!.Profile = null;
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        _bench.StepUntil(static () => Barnaby != null);
        _bench.Click(Barnaby!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));

        // A newcomer has no say about the leader.
        Assert.DoesNotContain("REMOVE", _bench.Texts);
        _bench.ClickText("PROFILE");
        _bench.Await(SectionID.PlayerProfile);

        // Whoever comes back from the page of the last one finds that row again.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Members);
        Assert.Null(Last);
        ScrollToLast();
        _bench.StepUntil(static () => Last != null);
        _bench.Click(Last!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        _bench.ClickText("PROFILE");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Members);
        _bench.StepUntil(static () => Last != null);
    }

    [Fact]
    public void MembersAreNumberedOnlyWhereTheyAreRankedByWhatTheRowsShow()
    {
        Join();
        _bench.StepUntil(static () => Barnaby != null);
        Assert.False(Barnaby!.SceneObject.Find("place")!.ActiveInHierarchy);
        Open(SectionID.Alliance_Contribution);
        _bench.Await(SectionID.Alliance_Contribution);
        _bench.StepUntil(static () => Find(static row => row.Position == 1) != null);
        Assert.True(Find(static row => row.Position == 1)!.SceneObject.Find("place")!.ActiveInHierarchy);
    }

    /// <summary>A newcomer looks for themselves, and a leader for those who never give.</summary>
    [Fact]
    public void WhoHasGivenNothingIsListedByGiftsToo()
    {
        Join();
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        Order("By gifts");
        ScrollToLast();
        _bench.StepUntil(static () => Last != null);
        Assert.False(Last!.SceneObject.Find("place")!.ActiveInHierarchy);
    }

    [Fact]
    public void TheOrderOfMembersStaysUntilThePlayerLeavesThem()
    {
        Join();
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        Order("By power");
        _bench.Click("about");
        _bench.Await(SectionID.Alliance_Permission);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Members);
        _bench.Pass(1);
        _bench.Click(Barnaby!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        _bench.ClickText("PROFILE");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Members);
        Assert.Equal("By power", _bench.TextOf("order/main"));
    }

    /// <summary>Only those who can invite others see when somebody was there last.</summary>
    [Fact]
    public void WhoMayInviteNobodyAnyMoreFindsTheMembersByRank()
    {
        Join();
        _bench.Control("alliance rank 1");
        _bench.StepUntil(() => Own!.LocalPlayer!.Rank == 1);
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        Order("By last visit");
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => _bench.TextOf("order/main") == "By rank");
    }

    /// <summary>Two equals could make each other deputies without their leader.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void OnlyWhoStandsLowerIsOfferedAHigherRank(int own, bool isOffered)
    {
        Join();
        _bench.Control($"alliance rank {own}");
        _bench.StepUntil(() => Own!.LocalPlayer!.Rank == own);
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        _bench.StepUntil(static () => Second != null);
        _bench.Click(Second!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        Assert.Equal(isOffered, _bench.Texts.Contains("PROMOTE"));
        Assert.DoesNotContain("MAKE LEADER", _bench.Texts);
    }

    [Fact]
    public void WhoeverGivesTheLeadAwayReadsItAndIsNotAskedWithoutIt()
    {
        Join();
        _bench.Control("alliance lead");
        _bench.StepUntil(() => Own!.LocalPlayer!.Rank == 0);
        Open(SectionID.Alliance_Members);
        _bench.Await(SectionID.Alliance_Members);
        _bench.StepUntil(static () => Second != null);
        var name = Second!.Context.PlayerName;
        _bench.Click(Second.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("MAKE LEADER"));
        _bench.ClickText("MAKE LEADER");
        _bench.StepUntil(() => _bench.Texts.Contains($"{name} will lead the alliance from now on. You’ll be deputy."));
        _bench.Pass(1);
        Assert.True(ScreenManager.IsDialogShowing);
        _bench.Control("alliance rank 3");
        _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
    }

    /// <summary>The client puts an invisible sign behind each bracket, or it would begin a tag. It doesn't count as a letter.</summary>
    [Fact]
    public void AnAnnouncementWithABracketMayBeAsLongAsAnyOther()
    {
        var words = "<" + new string('o', 199);
        Join();
        _bench.Control("alliance lead");
        _bench.StepUntil(() => Own!.LocalPlayer!.Rank == 0);
        Change(changed => changed.Announcement = words);
        Change(static changed => changed.Emblem = 5);
        Assert.Equal((5, PlainText.Of(words)), (Own!.Emblem, Own.Announcement));

        _bench.Click("news/edit");
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Assert.Contains(words, _bench.Texts);

        void Change(Action<AllianceProfile> change)
        {
            var isDone = false;
            AllianceManager.Instance.UpdateAllianceProfile(change, new CallbackContainer<AllianceProfile>(_ => isDone = true, static error => Assert.Fail($"{error}")));
            _bench.StepUntil(() => isDone);
        }
    }

    [Theory]
    [InlineData(SectionID.Alliance_EditProfile)]
    [InlineData(SectionID.Alliance_Choose_Emblem)]
    [InlineData(SectionID.Alliance_SendInvite)]
    [InlineData(SectionID.Alliance_Main)]
    public void AFormClosesWithTheRightToIt(SectionID place)
    {
        Join();
        _bench.Control("alliance lead");
        _bench.StepUntil(() => Own!.LocalPlayer!.Rank == 0);
        if (place == SectionID.Alliance_Main)
        {
            _bench.Click("news/edit");
            _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        }
        else if (place == SectionID.Alliance_Choose_Emblem)
        {
            _bench.Click("who/edit");
            _bench.Await(SectionID.Alliance_EditProfile);
        }

        if (place != SectionID.Alliance_Main)
        {
            place.Enter(place == SectionID.Alliance_EditProfile ? Own : null);
            _bench.Await(place);
        }

        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => _bench.Texts.Contains("Your rank doesn’t allow this."));
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
    }

    [Fact]
    public void WhoLeavesFindsNoWayBackIntoTheRooms()
    {
        Join();
        _bench.GoHome();
        foreach (var room in new[] { SectionID.Alliance_Help, SectionID.Alliance_Main, SectionID.Alliance_Management })
            _bench.Go(room);
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance?"));
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.Await(SectionID.Alliance_Join);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    private static LeaderboardRankingWidget? Second => Find(static row => row is { Rank: 2, IsSelf: false });

    /// <summary>Who stands at the end of the list, once it has been scrolled there.</summary>
    private static LeaderboardRankingWidget? Last => Find(static row => row.Position == Own!.Members.Count);

    private static LeaderboardRankingWidget? Find(Func<LeaderboardRankingDataContext, bool> isWanted) =>
        Scenes.FindAll<LeaderboardRankingWidget>().FirstOrDefault(row => row.Context is { } context && isWanted(context) && PlayBench.TakesClicks(row.SceneObject));

    private void Open(SectionID section) => _bench.LeaveFor(section);

    private static void ScrollToLast() => Scenes.FindAll<SmartScrollerBase>().Single(static list => list.SceneObject.ActiveInHierarchy && list.GetComponent<AllianceMemberListWidget>() != null)
        .TryScrollToIndex(Own!.Members.Count - 1, 1, 1, 0, null);

    private void Order(string words)
    {
        _bench.Pass(1);
        _bench.Click("order/main");
        _bench.Pass(1);
        _bench.ClickText(words);
        _bench.Pass(1);
    }

    private void Join()
    {
        _bench.ArriveAtHome();
        Open(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("JOIN"));
        _bench.ClickText("JOIN");
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(static () => Own is { LocalPlayer: not null, Members.Count: > 1 });
    }
}
