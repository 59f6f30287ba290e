using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Inventories;
using Vantro.OrvexServer.Models;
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

    [Fact]
    public void WhoIsPutOutIsLedOutOfEveryRoomAndToldWhy()
    {
        _bench.ArriveAtHome();
        foreach (var room in new[]
        {
            SectionID.Alliance_Main, SectionID.Alliance_Members, SectionID.Alliance_Help, SectionID.Alliance_Contribution, SectionID.Shop_AllianceChests, SectionID.Alliance_Diplomacy_List, SectionID.Alliance_Management,
            SectionID.Alliance_SendInvite, SectionID.Alliance_EditProfile
        })
        {
            Join();
            _bench.Go(room, AllianceManager.Instance.GetLocalAllianceProfile());
            _bench.Pass(1);
            AllianceManager.Instance.ShowDiplomacyStatusPopup(AllianceManager.Instance.GetAllianceProfile(Amber + 1)!);
            _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
            _bench.Control("alliance kick");
            _bench.Await(SectionID.Starbase_Interior);
            _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
            _bench.StepUntil(() => _bench.Texts.Contains("You are no longer in Amber Company"));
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
        _bench.StepUntil(() => _bench.Texts.Contains("You are no longer in Amber Company"));

        // Not once more after he has come back to them.
        Join();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.True(AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        Assert.DoesNotContain("You are no longer in Amber Company", _bench.Texts);
    }

    /// <summary>The server has let him in, and nothing that he could press would bring him there.</summary>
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
        _bench.Go(SectionID.Alliance_Main);
        _bench.Pass(1);
        Assert.False(_bench.Shows("who/edit"));
        _bench.Control("alliance rank 1");
        _bench.StepUntil(() => _bench.Shows("who/edit"));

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
        _bench.StepUntil(() => _bench.Texts.Contains("You have 21,191"));
    }

    [Fact]
    public void WhoHearsThatSomebodyNeedsHelpFindsHisWork()
    {
        _bench.ArriveAtHome();
        Join();
        _bench.Pass(3);
        _bench.Control("alliance ask");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith("could use some help", StringComparison.Ordinal)));
        Assert.Equal(1, AllianceManager.Instance.GetLocalAllianceProfile()!.GetRequestHelpJobCount());
        _bench.StepUntil(() => _bench.Shows("all/help"));
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !_bench.Shows("all/help"));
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
        Assert.NotEqual("HELP", _bench.TextOf("short/job/order"));
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(Amber)!, null);
        _bench.StepUntil(() => _bench.TextOf("short/job/order") == "HELP");
        _bench.Pass(1);
        Assert.False(_bench.Shows("short/job/help"));
        _bench.Click("short/job/order");
        _bench.StepUntil(() => _bench.Shows("short/job/help"));
        Assert.StartsWith("0", _bench.TextOf("short/job/help/count"));
        _bench.Control("alliance help");
        _bench.StepUntil(() => _bench.TextOf("short/job/help/count").StartsWith('1'), 3);
    }

    private void Join()
    {
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(Amber)!, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
    }

    /// <summary>How many of the largest gifts end the level.</summary>
    private static long Gifts() => Scenes.FindAll<InventoryUseRowWidget>().Where(static row => row.Context != null).Select(static row => row.Context.MaxItemsToUse).DefaultIfEmpty().Min();

    private string[] Tags() => [.. _bench.Texts.Where(static text => text.Contains("[AMBER]"))];
}
