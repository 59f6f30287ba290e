using System;
using System.Linq;
using System.Text.RegularExpressions;
using Halvane.InAppMessaging;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Interstitials;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.Game;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Interstitial;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using MissionState = Orvex.LocalServer.Messages.GameServer.MissionState;

namespace Orvex.Game.Tests.Client;

/// <summary>What the publisher tells players while they play.</summary>
[Collection("one client")]
public sealed class MessageTests : IDisposable
{
    private const string Clock = "The marshal has wound his clock";
    private const string Notes = "You were away. I kept notes.";
    private const string Crane = "One crane, forty years";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AMessageIsShownOnceToWhomItIsForAndItsButtonLeadsOn()
    {
        _bench.ArriveAtHome();
        LeaveAndReturn();
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        GetOn();
        ReturnUntilAMessageComes();
        Assert.Contains(Clock, _bench.Texts);
        Assert.True(ShowsPicture());
        // The picture goes when others need the memory.
        Hub.DownloadCacheManager.ClearFromCacheIfNeeded(true, float.MaxValue);
        Assert.False(ShowsPicture());
        _bench.StepUntil(ShowsPicture);
        _bench.ClickText("TO THE LADDERS");
        _bench.Await(SectionID.ChallengeSelection);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);

        // The next message leaves the player in peace for a while.
        LeaveAndReturn();
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
        LeaveAndReturn();
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
        LetHimRest();
        ReturnUntilAMessageComes();
        Assert.Contains(Crane, _bench.Texts);

        // Whoever ends the game before they have read it finds it again, but only until they have.
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.Interstitial);
        Assert.Contains(Crane, _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        // Developers can stand in for the publisher.
        InterstitialManager.Instance.Cheats.StandInForServer("station");
        _bench.StepUntil(static () => InterstitialManager.Instance.IsInterstitialIdValid("made_here"));
        InterstitialManager.Instance.ShowInterstitial("made_here", "station");
        _bench.Await(SectionID.Interstitial);
        Assert.Contains(Clock, _bench.Texts);
    }

    [Fact]
    public void StoredMessagesAppearWithoutTheirServerAndUnreadableOnesBlockNothing()
    {
        _bench.ArriveAtHome();
        GetOn();
        // The first one has come already if its picture was quick. Then it is the next one's turn.
        LetHimRest();
        _bench.Control("answer messaging 503");
        _bench.Tolerate("messaging");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        ReturnUntilAMessageComes();
        Assert.Contains(_bench.Texts, static text => text is Clock or Crane);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);

        _bench.Control("heal");
        _bench.Control("garble messaging application/json");
        _bench.ExpectAnyErrors();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        LeaveAndReturn();
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        LetHimRest();
        // One has no place, one a layout of later versions, and of one the picture is lost.
        var api = InAppMessagingPackage.InAppMessageApi!;
        api.OnInAppMessagesRawServerFetched(static answer => answer(
            $$"""{"messages":[{"id":"1","type":"TRIGGERED"},{{Message(2, "hologram", "102")}},{{Message(3, "single_button", "nowhere")}},{{Message(4, "single_button", "102")}}]}"""));
        api.FetchInAppMessages();
        ReturnUntilAMessageComes();
        Assert.Contains(Crane, _bench.Texts);

        static string Message(int id, string layout, string picture) =>
            $$"""{"id":"{{id}}","name":"","type":"TRIGGERED","placements":["station"],"priority":{{id}},"templateId":"{{layout}}","properties":{"background_locale_id":"picture_{{picture}}","title_identifier":"title_102"} }""";
    }

    [Fact]
    public void WhoComesBackIsToldWhatHappened()
    {
        _bench.ArriveAtHome();
        // A clock that was wrong for a while makes nobody present who isn't.
        foreach (var seconds in new[] { 86400, -86400 })
        {
            var isSynced = false;
            _bench.Control($"clock {seconds}");
            GameManager.Instance.Sync(new CallbackContainer<int>(_ => isSynced = true, null), SyncLevel.Full);
            _bench.StepUntil(() => isSynced);
        }

        _bench.Control("give module 1 1");
        BeginWork();
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        Assert.Contains(_bench.Texts, static text => text.EndsWith("Finished: Operations 2\nReady to collect: Ironvar Foundry", StringComparison.Ordinal));
        Assert.DoesNotContain("TO THE REPORTS", _bench.Texts);

        // The picture fills its part of the card, however few the notes are.
        var place = ((RectTransform)Scenes.FindAll<Image>().Single(static image => image is { PreserveAspect: true, SceneObject.Name: "Image" }).Transform).ScreenRect;
        Assert.Equal(8 / 3f, place.Width / place.Height, 0.05f);
    }

    /// <summary>It came just before the notes, and was gone before they were read.</summary>
    [Fact]
    public void WhatIsNewForWhoComesBackCanBeReadAfterTheNotes()
    {
        const string News = "You’re no longer in Amber Company";
        _bench.ArriveAtHome();
        BeginWork();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance kick");
            _bench.Control("clock 28800");
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        _bench.Pass(8);
        Assert.Null(ToastManager.Instance.Context.Shown);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => ToastManager.Instance.Context.Shown != null && _bench.Texts.Contains(News), 10);
    }

    /// <summary>Whoever closes the game over the notes finds them again, but only until they have read them.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoComesBackAgainAndAgainReadsTheNotesOnce(bool hasReadThem)
    {
        _bench.ArriveAtHome();
        BeginWork();
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        _bench.Pass(2);
        if (!hasReadThem)
        {
            _bench.RestartAll("MasterScene", away: 40);
            _bench.ArriveAtHome();
            _bench.StepUntil(() => _bench.Texts.Contains(Notes));
            _bench.Pass(2);
        }

        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        for (var returns = 0; returns < 3; returns++)
        {
            _bench.RestartAll("MasterScene", away: 40);
            _bench.ArriveAtHome();
            _bench.PassWithout(() => _bench.Texts.Contains(Notes), 8);
        }
    }

    /// <summary>They had closed the game over an advertisement, which came as soon as they had read the notes.</summary>
    [Fact]
    public void WhoHasReadTheNotesIsLeftAloneAndFindsWhatTheyHadNotReadTheNextTime()
    {
        _bench.ArriveAtHome();
        GetOn();
        LetHimRest();
        ReturnUntilAMessageComes();
        var title = _bench.Texts.First(static text => text is Clock or Crane);
        BeginWork();
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        // Not over the picture of the start.
        Assert.Equal((SectionID.Starbase_Exterior, false), (Hub.SectionManager.CurrentSection, Hub.SectionManager.IsSectionChangeInProgress));
        _bench.Pass(2);
        _bench.Press(Key.Escape);
        _bench.PassWithout(() => _bench.Texts.Contains(title), 20);

        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Texts.Contains(title));
    }

    /// <summary>A reward or a question would lie over them.</summary>
    [Fact]
    public void WhatIsShownInTurnWaitsUntilTheNotesAreRead()
    {
        _bench.ArriveAtHome();
        BeginWork();
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        var isShown = false;
        UIManager.Instance.ShowInTurn(() => isShown = true);
        _bench.PassWithout(() => isShown, 2);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => isShown);
    }

    [Fact]
    public void WhoComesBackAfterWeeksIsToldOfAttacksAndNewSeasonsAndLedToTheReports()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Pass(1);
        var attacker = _bench.Control("raid station").Split(" reaches ")[0];
        // Two seasons begin every four weeks, on the same day.
        _bench.RestartAll("MasterScene", away: 28 * 86400);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        Assert.Contains(_bench.Texts, text => Regex.IsMatch(text, $"^Days away: 28\nAttacked by .*{attacker}.*\nNew season: Season of .+, Season of Borders\nReady to collect: "));
        _bench.Pass(1);
        _bench.ClickText("TO THE REPORTS");
        _bench.Await(SectionID.Inbox_Main);
    }

    /// <summary>There is something else to do first.</summary>
    [Fact]
    public void WhoComesBackToAnAttackReadsTheNotesAfterIt()
    {
        ComeBackToAnAttack();
        _bench.PassWithout(() => IsAttacked() && _bench.Texts.Contains(Notes), 5);
        _bench.StepUntil(() => _bench.Texts.Contains(Notes), 90);
    }

    [Fact]
    public void NotesWaitForHomeAlsoWhenTheAttackEndsElsewhere()
    {
        ComeBackToAnAttack();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => !IsAttacked(), 90);
        _bench.Go(SectionID.OfficerInventory);
        _bench.PassWithout(() => _bench.Texts.Contains(Notes), 5);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
    }

    private void ComeBackToAnAttack()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Pass(1);
        _bench.Control("raid station");
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        // The same fleet is on its way again, and nearly there.
        var database = _bench.Server.Get<Database>();
        database.InTransaction(() => database.Run($"update ship set damage = 0"));
        _bench.Control("raid station");
        database.InTransaction(() => database.Run($"update attack_warning set lands = {WireTime.Write(_bench.Server.Get<ServerClock>().Now.AddMinutes(1))}"));
        _bench.ArriveAtHome();
        _bench.StepUntil(IsAttacked);
    }

    private static bool IsAttacked() => NotificationManager.Instance.GetNotifications(NotificationProducerType.IncomingFleet)
        .Exists(static attack => attack?.IncomingFleetParams != null && attack.ExpiryTimestamp?.ToDateTime() > DateTimeUtils.UtcNow);

    /// <summary>They read that first, and do what they have come for. The story and its lesson go on when they rest.</summary>
    [Fact]
    public void WhoLeftDuringTheFirstStepsIsToldWhatHappenedToo()
    {
        _bench.ArriveAtHome();
        BeginWork();
        _bench.Control("give mission 5004");
        _bench.RestartAll("MasterScene", away: 3700);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notes));
        _bench.Pass(15);
        Assert.Contains(Notes, _bench.Texts);
        Assert.False(_bench.Shows("tip/body/words"));
        Assert.False(MissionManager.Instance.MissionDialogueActive);

        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Texts.Contains(Notes));
        for (var seconds = 0; seconds < 15; seconds += 5)
        {
            _bench.Pass(5);
            Assert.False(MissionManager.Instance.MissionDialogueActive || TutorialManager.IsBlockingInput);
            _bench.PointAt(seconds % 2 == 0 ? "screen/map" : "screen/enter");
        }

        _bench.StepUntil(DialogueSystem.IsDialogueActive, 15);
    }

    [Fact]
    public void WhoWasToldSomethingBeforeHeLeftHearsAlsoWhatHappenedMeanwhile()
    {
        _bench.ArriveAtHome();
        BeginWork();
        _bench.Control("message 102");
        _bench.Await(SectionID.Interstitial);
        _bench.StepUntil(ShowsPicture);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);

        // The machine sleeps, and the game with it.
        var frame = _bench.Frame;
        _bench.Frame = (float)_bench.Server.Get<BulletinBook>().All.Max(static message => message.AfterAbsence).TotalSeconds + 60;
        _bench.Step();
        _bench.Frame = frame;
        for (var visits = 0; visits < 10 && !_bench.Texts.Contains(Notes); visits++)
        {
            LeaveAndReturn();
        }

        Assert.Contains(Notes, _bench.Texts);
    }

    [Fact]
    public void WhatIsFinishedAfterTheReturnDidNotHappenMeanwhile()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 90000");
        _bench.Pass(60);
        BeginWork();
        _bench.Control("clock 600");
        var server = _bench.Server;
        var player = server.Get<AccountBook>().All().Single(static player => !player.IsPlayedByServer);
        Assert.DoesNotContain(server.Get<BulletinBook>().For(player, isAskedByPlayer: true), static message => message.Texts == "106");
    }

    [Fact]
    public void WhoHasReadADialogIsLeftAloneForAWhile()
    {
        _bench.ArriveAtHome();
        GetOn();
        // The message at home has come already if its picture was quick.
        if (Hub.SectionManager.CurrentSection == SectionID.Interstitial)
        {
            _bench.Await(SectionID.Interstitial);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Starbase_Exterior);
            LetHimRest();
            // Nothing comes while a box is open, not even one that goes by itself.
            _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
        }

        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("A parcel without a name"));
        _bench.Pass(1);
        _bench.ClickText("ANOTHER TIME");
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        for (var visits = 0; visits < 5; visits++)
        {
            LeaveAndReturn();
            // A message would go as soon as the player leaves.
            Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
        }
    }

    [Fact]
    public void WhatIsSentNowComesAtOnceOneAfterTheOther()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        Assert.Equal("sent to 1", _bench.Control("message 104"));
        _bench.StepUntil(() => _bench.Texts.Contains("Four thousand and one"));
        _bench.Control("message 101");
        _bench.Pass(2);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
        _bench.ClickText("SHOW ME THE MAP");
        _bench.Await(SectionID.Navigation_Galaxy);

        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.Await(SectionID.Interstitial);
        Assert.Contains(Clock, _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control("message 103");
        _bench.StepUntil(() => _bench.Texts.Contains("A parcel without a name"));
        _bench.Pass(1);
        _bench.ClickText("HAVE A LOOK");
        _bench.Await(SectionID.Shop_List);
    }

    private void BeginWork()
    {
        const int Operations = 0;
        OrvexApp.Service<StarbaseService>().UpgradeStarbaseModule(Operations, 2, instant: false, null!);
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.StarbaseConstruction, false).Count > 0);
    }

    private static bool ShowsPicture() => Scenes.FindAll<InterstitialBaseWidget>().Single().GetComponentInChildren<ImageDownloader>()!.CurrentTexture != null;

    /// <summary>Passes the first hour, in which no messages come, and the story.</summary>
    private void GetOn()
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().All().Single(static player => !player.IsPlayedByServer);
            foreach (var mission in server.Get<MissionBook>().All)
                server.Get<MissionLog>().Store(player, new Errand(mission.Id, mission.Spec.Objectives[^1].Id, 0, [], MissionState.ObjectivesComplete, default, IsPaid: true));
        });
        _bench.Control("give level 8");
        _bench.Control("clock 4000");
        // A clash has a message of its own, which comes first.
        _bench.Control("clash end 0");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
    }

    /// <summary>Lets so much time pass that another message may come, once the client has heard how late it is.</summary>
    private void LetHimRest()
    {
        var before = DateTimeUtils.UtcNow;
        _bench.Control("clock 50000");
        _bench.StepUntil(() => DateTimeUtils.UtcNow > before.AddSeconds(50000), 90);
    }

    /// <summary>The message may be open already, or come with one of the next visits: its picture has to be here first, and others are fetched at the same time.</summary>
    private void ReturnUntilAMessageComes()
    {
        for (var visits = 0; visits < 10 && Hub.SectionManager.CurrentSection != SectionID.Interstitial; visits++)
        {
            LeaveAndReturn();
        }

        _bench.Await(SectionID.Interstitial);
    }

    /// <summary>Back at home a message opens at once, or none does.</summary>
    private void LeaveAndReturn()
    {
        _bench.Go(SectionID.GameNews);
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.Settle();
        _bench.Pass(2);
    }
}
