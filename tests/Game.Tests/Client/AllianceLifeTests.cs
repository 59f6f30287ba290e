using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Chat;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Navigation.Managers;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class AllianceLifeTests : IDisposable
{
    private const long Amber = 11;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoIsNamedAnEnemyLooksLikeOneAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        _bench.OpenMapAtHome();
        _bench.StepUntil(() => Tags().Length > 0);
        Assert.DoesNotContain(Tags(), static tag => tag.Contains("bad"));

        AllianceManager.Instance.SetDiplomacyStatus(Amber, (int)AllianceDiplomacyStatus.Enemy, null);
        _bench.StepUntil(() => Tags().All(static tag => tag.Contains("bad")));
    }

    /// <summary>Other strangers may be shown as they were some minutes ago.</summary>
    [Fact]
    public void WhoIsOnViewBearsTheTagThatHeHasNow()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        var profiles = OrvexApp.Service<UserProfileService>();
        UserProfile? neighbour = null;
        _bench.StepUntil(() => (neighbour = OrvexApp.Service<SystemService>().GetActiveSystemStarbases()
            .Select(station => profiles.GetUserProfile(station.PlayerId)).FirstOrDefault(static owner => owner is { IsLocalPlayer: false, HasAlliance: true })) != null);
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<Membership>().Vanish(_bench.Server.Get<AccountBook>().Find(neighbour!.UserId)!));
        OrvexApp.Service<SystemService>().RefreshActiveSystem();
        _bench.Pass(10);
        Assert.False(neighbour!.HasAlliance);
    }

    [Fact]
    public void WhoJoinsReadsWhatEachMemberIsNow()
    {
        _bench.ArriveAtHome();
        var member = _bench.Server.Get<AllianceBook>().Members(Amber)[0].Player;
        var seen = OrvexApp.Service<UserProfileService>().GetUserProfile(member)!;
        _bench.StepUntil(() => seen.Level > 0);
        var level = seen.Level;
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<ProfileBook>().SetLevel(_bench.Server.Get<AccountBook>().Find(member)!, level + 7));
        Join();
        _bench.StepUntil(() => AllianceManager.Instance.GetLocalAllianceProfile()!.Members[member].Level == level + 7);
    }

    [Fact]
    public void AChatThatDoesNotAnswerKeepsNobodyInHisAlliance()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Pass(1);
        _bench.ExpectAnyErrors();
        _bench.Control("answer /send 503");
        AllianceManager.Instance.LeaveAlliance(null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null, 5);
        _bench.Pass(20);
        Assert.Equal(1, _bench.Asked("leave_alliance"));
    }

    /// <summary>The gift for newcomers is opened alone.</summary>
    [Fact]
    public void TheButtonAboveCratesSaysWhatItOpens()
    {
        _bench.ArriveAtHome();
        Join();
        var giver = _bench.Server.Get<AccountBook>().Find(_bench.Server.Get<AllianceBook>().Members(Amber)[0].Player)!;
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<Presents>().Give(giver, 1, 2));
        _bench.StepUntil(static () => AllianceManager.Instance.HasFirstTimeAllianceChest() && AllianceManager.Instance.GetContributionBundles().Count == 3);
        _bench.Go(SectionID.Shop_AllianceChests);
        _bench.StepUntil(() => _bench.Texts.Contains("OPEN THE GIFT"));
        // It holds much more than the first thing in it.
        Assert.DoesNotContain("Ironvar", _bench.Texts);
        _bench.ClickText("OPEN THE GIFT");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(2, AllianceManager.Instance.GetContributionBundles().Count);
        _bench.Go(SectionID.Shop_AllianceChests);
        _bench.StepUntil(() => _bench.Texts.Contains("OPEN THEM"));
    }

    [Fact]
    public void WhoIsPutOutIsLedOutOfEveryRoomAndToldWhy()
    {
        _bench.ArriveAtHome();
        foreach (var room in new[]
        {
            SectionID.Alliance_Main, SectionID.Alliance_Members, SectionID.Alliance_Help, SectionID.Alliance_Contribution, SectionID.Shop_AllianceChests,
            SectionID.Alliance_Diplomacy_List, SectionID.Alliance_Management,
            SectionID.Alliance_SendInvite, SectionID.Alliance_EditProfile
        })
        {
            Join();
            _bench.Go(SectionID.InventoryList);
            _bench.Go(SectionID.Alliance_Main);
            _bench.Go(room, AllianceManager.Instance.GetLocalAllianceProfile());
            _bench.Pass(1);
            AllianceManager.Instance.ShowDiplomacyStatusPopup(AllianceManager.Instance.GetAllianceProfile(Amber + 1)!);
            _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
            _bench.Control("alliance kick");
            _bench.Await(SectionID.InventoryList);
            _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
            _bench.StepUntil(() => _bench.Texts.Contains("You’re no longer in Amber Company"));
            Assert.Null(AllianceManager.Instance.GetLocalAllianceProfile());
            _bench.Pass(6);
        }
    }

    [Fact]
    public void WhoWasPutOutWhileHeWasAwayIsToldWhenHeComesBack()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance kick"));
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("You’re no longer in Amber Company"));

        // Whoever has read it isn't told at the next start, too.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(() => _bench.Texts.Contains("You’re no longer in Amber Company"), 10);

        // Nor is who was put out twice, and has read it once.
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance kick");
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance kick");
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("You’re no longer in Amber Company"));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(() => _bench.Texts.Contains("You’re no longer in Amber Company"), 10);

        // Nor is who was back with them before the news came.
        Join();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance kick");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.True(AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        Assert.DoesNotContain("You’re no longer in Amber Company", _bench.Texts);
    }

    /// <summary>Its only member went elsewhere on another device.</summary>
    [Fact]
    public void AnAllianceThatHasEndedIsSeenNoMore()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("Owls of Weir"));
        _bench.Tolerate("no such alliance");
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { Id: Amber, LocalPlayer: not null }, 90);
        _bench.StepUntil(() => !_bench.Texts.Contains("Owls of Weir"));
    }

    [Fact]
    public void WhoLeavesOnAnotherDeviceHasLeftHereToo()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Pass(3);
        var session = _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<Sessions>().Open(OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.UserId));
        using var line = new HttpClient { DefaultRequestHeaders = { { "X-AUTH-SESSION-ID", session } } };
        using var reply = line.PostAsync(_bench.Server.Address.Url + "/game/001/alliance/leave_alliance", null).GetAwaiter().GetResult();
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null, 5);
    }

    /// <summary>The server has let the player in, and no button would lead there.</summary>
    [Fact]
    public void WhoseAnswerCantBeReadIsAMemberAllTheSame()
    {
        _bench.ArriveAtHome();
        _bench.ExpectAnyErrors();
        _bench.Control("flip /join_alliance 4 1 bare");
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(Amber)!, null);
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Click("box/answers");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
    }

    [Fact]
    public void WhatARankAllowsIsSeenAtOnce()
    {
        _bench.ArriveAtHome();
        Join();
        Scenes.FindAll<AllianceHelpDirector>().Single().SceneObject.AddComponent<AllianceRight>();
        _bench.Go(SectionID.Alliance_Main);
        _bench.Pass(1);
        Assert.False(_bench.Shows("who/edit"));
        Assert.DoesNotContain("Help", _bench.Texts);
        _bench.Control("alliance rank 1");
        _bench.StepUntil(() => _bench.Shows("who/edit") && _bench.Texts.Contains("Help"));

        _bench.LeaveFor(SectionID.Alliance_Management);
        _bench.StepUntil(() => _bench.Texts.Contains("Invite players"));
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !_bench.Texts.Contains("Invite players"));
    }

    [Fact]
    public void WhatAGiftBringsIsSeenWhereItIsGiven()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 2 10000");
        Join();
        _bench.Go(SectionID.Alliance_Contribution);

        // The second gift ends the level.
        foreach (var progress in new[] { "608 / 610", "6 / 880" })
        {
            AllianceManager.Instance.ContributeResource(2, 460, null);
            _bench.StepUntil(() => _bench.Texts.Contains(progress));
        }

        // Also over it, where one gives several times at once.
        _bench.Click("gifts/more");
        _bench.StepUntil(static () => Gifts() > 0);
        var gifts = Gifts();
        _bench.Control("alliance give 2 9");
        _bench.StepUntil(() => _bench.Texts.Count(static text => text == "96 / 880") == 2);
        Assert.True(Gifts() < gifts);
        _bench.Control("give resource 2 11111");
        _bench.StepUntil(() => _bench.Texts.Contains("You have 20,791"));
    }

    [Fact]
    public void WhoReadsWhatLaterLevelsBringReadsOnWhenSomebodyGives()
    {
        _bench.ArriveAtHome();
        Join();
        // The level has just begun: no gift ends it.
        _bench.Control("alliance give 2 9");
        _bench.Go(SectionID.Alliance_Contribution);
        _bench.Pass(1);
        _bench.ClickText("Levels");
        _bench.Pass(1);
        var ladder = _bench.Find("desk/ladder").GetComponent<SmartScroller>()!;
        Assert.NotEqual(0, ladder.GetMiddleIndex());
        ladder.TryScrollToFirstElement(0);
        _bench.Pass(1);
        var (read, given) = (ladder.GetMiddleIndex(), Own().TotalMemberContributions);
        _bench.Control("alliance give 2 9");
        _bench.StepUntil(() => Own().TotalMemberContributions != given);
        _bench.Pass(2);
        Assert.Equal(read, ladder.GetMiddleIndex());

        static AllianceProfile Own() => AllianceManager.Instance.GetLocalAllianceProfile()!;
    }

    /// <summary>Also after the session has ended, and another has begun.</summary>
    [Fact]
    public void ThePageOfTheAllianceSaysWhatGoesOn()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give resource 2 100000");
        Join();
        // The level has just begun: no neighbour ends it meanwhile, and with it what is asked for.
        _bench.Control("alliance give 2 9");
        _bench.Control("yard grow 1");
        foreach (var (points, rank) in new[] { ("10 of 99", "Standing in its shop: Neutral"), ("130 of 999", "Standing in its shop: Known") })
        {
            _bench.Go(SectionID.Alliance_Main);
            _bench.StepUntil(() => _bench.Shows("now/station/value"));
            Assert.False(_bench.Shows("now/armada"));
            AllianceManager.Instance.ContributeResource(2, points == "10 of 99" ? 610 : 12 * 610, null);
            _bench.StepUntil(() => _bench.Texts.Contains(points) && _bench.Texts.Contains(rank));

            _bench.Control("armada siege 50");
            _bench.StepUntil(() => _bench.Texts.Contains("We’re attacked in"));
            Assert.EndsWith(" s", _bench.TextOf("now/armada/value"));
            _bench.Control("armada off");
            _bench.StepUntil(() => !_bench.Shows("now/armada"));

            var sessions = Hub.App.SessionCount;
            Hub.App.Reload();
            _bench.StepUntil(() => Hub.App.SessionCount > sessions);
            _bench.ArriveAtHome();
        }
    }

    [Fact]
    public void ABoostForAllStandsOnThePageOfTheAllianceUntilItEnds()
    {
        const int Boost = 8, Other = 9;
        _bench.ArriveAtHome();
        Join();
        var places = OwnPlaces();
        _bench.Control($"give boost {Boost} 2");
        _bench.Control($"give boost {Other} 1");
        var (boost, place) = (SpecManager.Instance.GetConsumableSpec(Boost)!, (EntitySlot?)null);
        _bench.StepUntil(() => ConsumableManager.Instance.TryGetAvailableSlotForConsumable(boost, out place, out _));
        ConsumableManager.Instance.ActivateConsumable(boost, place);
        _bench.Await(SectionID.Consumables);

        // Every member may make it last longer.
        Assert.True(ConsumableManager.Instance.IsConsumableActiveInSlot(boost, out place));
        _bench.Pass(1);
        ConsumableManager.Instance.ActivateConsumable(boost, place);
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Assert.Contains("Make it last longer?", _bench.Texts);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !ScreenManager.IsDialogShowing, 5);
        Join();
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Shows("now/boost/title") && _bench.TextOf("now/boost/title") == "Borrowed Hands");

        // Whether another one should take its place is a question for high ranks alone.
        _bench.Control("alliance lead");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()!.IsLeader);
        ConsumableManager.Instance.ActivateConsumable(SpecManager.Instance.GetConsumableSpec(Other)!, place);
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Assert.True(ScreenManager.IsDialogShowing);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);

        // The game learns the time with its next request.
        _bench.Control("clock 14400");
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => !_bench.Shows("now/boost"));
        Assert.Equal(places, OwnPlaces());

        static int OwnPlaces()
        {
            var own = new List<ConsumableSlotWidgetContext>();
            ConsumableManager.Instance.GetConsumableSlotWidgetContexts(EntityType.Player, own);
            return own.Count;
        }
    }

    [Fact]
    public void ThePageShowsEachLineOnceAndWhatOthersGiveAtOnce()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Main);

        // An answer takes its time: when it comes, the line is older than this device believes, and so it is among those from before.
        _bench.Control("clock -1");
        ChatManager.Instance.SendMessage(ChatManager.Instance.GetAllianceChannel()!.ChannelID, "Hoot", null);
        _bench.StepUntil(() => Lines() > 0);
        for (var frames = 0; frames < 30; frames++)
        {
            Assert.InRange(Lines(), 0, 1);
            _bench.Step();
        }

        _bench.Control("alliance give 2 1");
        _bench.StepUntil(() => _bench.Texts.Contains("608 / 610"), 3);

        int Lines() => _bench.Texts.Count(static text => text.EndsWith("Hoot", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoHearsThatSomebodyNeedsHelpFindsHisWork()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Pass(3);
        _bench.Control("alliance ask");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Building at the station: ", StringComparison.Ordinal) && text.EndsWith(" could use some help", StringComparison.Ordinal)));
        Assert.Equal(1, AllianceManager.Instance.GetLocalAllianceProfile()!.GetRequestHelpJobCount());
        _bench.StepUntil(() => _bench.Shows("all/help"));
        _bench.Pass(1);
        _bench.Click("banner/body");
        _bench.Await(SectionID.Alliance_Help);
        _bench.GoHome();
        _bench.StepUntil(() => _bench.Shows("all/help"));
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !_bench.Shows("all/help"));
    }

    [Fact]
    public void WhoComesTooLateToHelpIsNotAskedAgain()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Pass(3);
        _bench.Control("alliance ask");
        _bench.StepUntil(() => _bench.Shows("all/help"));
        _bench.Pass(1);
        _bench.Server.Get<Database>().Run($"delete from alliance_help");
        _bench.Click("all/help");
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.StepUntil(() => !_bench.Shows("all/help"), 2);
    }

    [Fact]
    public void HelpIsAskedForWhereWorkIsListedAndCountedThere()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 12", "module 1 7", "resource 2 1000000", "resource 3 1000000", "resource 4 1000000" })
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("give upgrade 1");
        _bench.StepUntil(() => _bench.Shows("short/job/order"));
        Assert.NotEqual("GET HELP", _bench.TextOf("short/job/order"));
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(Amber)!, null);
        _bench.StepUntil(() => _bench.TextOf("short/job/order") == "GET HELP", 4);
        _bench.Pass(1);
        Assert.False(_bench.Shows("short/job/help"));
        _bench.Click("short/job/order");
        _bench.StepUntil(() => _bench.Texts.Contains("All members see your request now. Each can help once."));
        _bench.StepUntil(() => _bench.Shows("short/job/help"));
        Assert.StartsWith("0", _bench.TextOf("short/job/help/count"));
        _bench.Control("alliance help");
        _bench.StepUntil(() => _bench.TextOf("short/job/help/count").StartsWith('1'), 3);

        // The next day the client doesn't know at once who has helped already.
        _bench.Control("delay get_job_help_info 5");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Texts.Contains("GET HELP"));
            return _bench.Shows("short/job/help");
        });
    }

    private void Join()
    {
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(Amber)!, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
    }

    /// <summary>How many of the largest gifts end the level.</summary>
    private static long Gifts() => Scenes.FindAll<InventoryUseRowWidget>().Where(static row => row.Context != null).Select(static row => row.Context.MaxItemsToUse).DefaultIfEmpty().Min();

    private static string[] Tags() => [.. Scenes.FindAll<Label>().Select(static label => label.Text ?? "").Where(static text => text.Contains("[AMBER]"))];
}
