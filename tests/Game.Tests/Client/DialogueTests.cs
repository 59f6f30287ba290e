using System;
using System.Collections.Generic;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.OrvexServer.Models;
using Xunit;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>People talk to the player, and wait for an answer.</summary>
[Collection("one client")]
public sealed class DialogueTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");
    private readonly List<object?> _ended = [];

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachLineWaitsForThePlayerAndTheLastOneFreesHim()
    {
        var words = Arrive();
        Begin(words.Report);
        Reads("Commander. The mail ship brought one letter too many.");
        Assert.Equal("Venn", _bench.TextOf("talk/name"));
        Assert.False(Hub.HudManager.IsPanelVisible(HUDElements.FleetBar));

        _bench.Expect("another dialogue is already active");
        DialogueSystem.BeginDialogue(words.Favour, DialogueType.DEFAULT);

        _bench.Click("skip");
        Reads("It has no street, no station and no star. It has an hour. Somebody thought that would do.");
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.TextOf("talk/name") == "Kolm");
        _bench.Pass(2);
        Assert.Empty(_ended);

        _bench.Click("skip");
        _bench.StepUntil(() => _ended.Count > 0);
        Assert.Equal([words.Report], _ended);
        _bench.StepUntil(() => !_bench.Shows("talk/name"));
        Assert.True(Hub.HudManager.IsPanelVisible(HUDElements.FleetBar));
    }

    /// <summary>Somebody begins to talk while the hand is on its way to a button of the page.</summary>
    [Fact]
    public void APressThatWasMeantForThePageSkipsNoLine()
    {
        var words = Arrive();
        DialogueSystem.BeginDialogue(words.Report, DialogueType.DEFAULT);
        _bench.StepUntil(() => _bench.Shows("talk/words"));
        _bench.Pass(0.3f);
        for (var press = 0; press < 4; press++)
        {
            _bench.Click(((RectTransform)_bench.Find("talk/words").Transform).ScreenRect.Center);
            _bench.Press(Key.Enter);
        }

        _bench.Pass(1);
        Reads("Commander. The mail ship brought one letter too many.");
    }

    [Fact]
    public void AFavourAndADecisionWaitForAnAnswer()
    {
        var words = Arrive();
        Begin(words.Favour);
        _bench.StepUntil(() => _bench.Shows("gift/cancel"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Assert.True(DialogueSystem.IsDialogueActive());
        _bench.Click("gift/cancel");
        _bench.StepUntil(() => _ended.Count == 1);

        Begin(words.Decision);
        _bench.Click("skip");
        Reads("So. Who reads it first?");
        _bench.Pass(1);
        _bench.Click("cards/b/foot/choose");
        _bench.StepUntil(() => _ended.Count == 2);

        // The question comes once more after the decision: nobody asks twice.
        ((MissionObjective)words.Decision.DialogueObjective!).TrySetDesiredState(ObjectiveState.Complete);
        Begin(words.Decision);
        _bench.Click("skip");
        _bench.StepUntil(() => _ended.Count == 3);
    }

    /// <summary>Its cards come where the hand has just clicked on through the talk, and a decision can't be taken back.</summary>
    [Fact]
    public void WhoClicksOnThroughATalkDecidesNothingBeforeHisHandHasRested()
    {
        var words = Arrive();
        Begin(words.Decision);
        _bench.Click("skip");
        Reads("So. Who reads it first?");
        for (var press = 0; press < 12; press++)
        {
            _bench.Click(((RectTransform)_bench.Find("cards/b/foot/choose").Transform).ScreenRect.Center);
            _bench.Pass(0.4f);
        }

        Assert.Empty(_ended);
        _bench.Pass(1);
        _bench.Click("cards/b/foot/choose");
        _bench.StepUntil(() => _ended.Count == 1);
    }

    [Fact]
    public void WhatIsStoppedOrEmptyHoldsNobodyUp()
    {
        var words = Arrive();
        Begin(words.Report);
        DialogueSystem.Stop();
        _bench.Pass(1);
        Assert.False(DialogueSystem.IsDialogueActive());
        Assert.Empty(_ended);

        _bench.Expect("Invalid DialogueData");
        DialogueSystem.BeginDialogue(new DialogueData(DialogueDataType.Standard, []), DialogueType.DEFAULT);
        Begin(words.Report);
        Reads("Commander. The mail ship brought one letter too many.");
        Assert.Equal("Venn", _bench.TextOf("talk/name"));
    }

    [Fact]
    public void WhatIsExplainedOverADialogueCanBeClosedAndTheDialogueGoesOn()
    {
        var words = Arrive();
        Begin(words.Report);
        Reads("Commander. The mail ship brought one letter too many.");
        _bench.Control("give module 33 1");
        _bench.Await(SectionID.SlideShowDialog);
        _bench.Pass(1);
        _bench.Click("box/next");
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        _bench.Click("skip");
        Reads("It has no street, no station and no star. It has an hour. Somebody thought that would do.");
    }

    [Fact]
    public void TheNextDialogueMayBeginWithTheEndOfTheLastOne()
    {
        var words = Arrive();
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.UI_DIALOGUE_OUTRO_FINISHED, (_, dialogue) =>
        {
            if (dialogue == words.Favour)
                DialogueSystem.BeginDialogue(words.Report, DialogueType.DEFAULT);
        });
        Begin(words.Favour);
        _bench.Click("gift/cancel");
        Reads("Commander. The mail ship brought one letter too many.");
        _bench.Pass(2);
        Assert.False(PlayBench.TakesClicks(_bench.Find("gift/cancel")));
        _bench.Click("skip");
        Reads("It has no street, no station and no star. It has an hour. Somebody thought that would do.");
    }

    [Fact]
    public void TheMusicOfTheStoryLastsUntilTheLastOneHasSpoken()
    {
        var words = Arrive();
        MissionManager.Instance.TransitionToDialogue(words.Favour);
        _bench.StepUntil(() => _bench.Shows("gift/cancel"));
        MissionManager.Instance.TriggerOrDelayDialogue(words.Report);
        _bench.Pass(1);
        Assert.True(AudioManager.Instance!.Find("Moments")!.IsActive);
        _bench.Click("gift/cancel");
        Reads("Commander. The mail ship brought one letter too many.");
        _bench.Pass(3);
        Assert.True(AudioManager.Instance!.Find("Moments")!.IsActive);
    }

    [Fact]
    public void AnAttackAndWhatANewLevelBringsAreToldAfterTheLastWord()
    {
        var words = Arrive();
        _bench.Control("give level 20");
        _bench.Pass(1);
        MissionManager.Instance.TransitionToDialogue(words.Report);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Control("raid station");
        _bench.Control("give module 0 2");
        _bench.PassWithout(() => _bench.Shows("warning/words/who"), 5);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        for (var lines = 0; lines < 5 && MissionManager.Instance.MissionDialogueActive; lines++)
        {
            _bench.Click("skip");
            _bench.Pass(1);
        }

        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(3);
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => _bench.Shows("warning/words/who"));
        Assert.False(Gestures.IsBlocked);
    }

    [Fact]
    public void WhoLetsThePlayerLookFirstWaitsAlsoForAMessage()
    {
        var words = Arrive();
        _bench.LeaveFor(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Hub.SectionManager.IsSectionChangeInProgress);
        MissionManager.Instance.TransitionToDialogue(words.Report);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Interior && !Hub.SectionManager.IsSectionChangeInProgress);
        MessageBox.ShowIncompleteFeatureMessageBox("The mail comes first.", null);
        _bench.Pass(5);
        Assert.False(DialogueSystem.IsDialogueActive());
        MessageBox.CloseAllImmediately();
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>Without the server nothing that is said leads anywhere.</summary>
    [Fact]
    public void ALostLineIsToldWhileSomebodyTalksAndHoldsNobody()
    {
        _bench.Control("feature bad_network_reset_dialog on");
        var words = Arrive();
        MissionManager.Instance.TransitionToDialogue(words.Report);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Tolerate("WebSocket got error");
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        _bench.StepUntil(() => _bench.Shows("box/answers/blue"), 15);
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Click("box/answers/blue");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        Assert.False(MissionManager.Instance.MissionDialogueActive || DialogueSystem.IsDialogueActive() || Gestures.IsBlocked);
    }

    private SpokenWords Arrive()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.UI_DIALOGUE_OUTRO_FINISHED, (_, dialogue) => _ended.Add(dialogue));
        return new SpokenWords();
    }

    private void Begin(DialogueData dialogue)
    {
        DialogueSystem.BeginDialogue(dialogue, DialogueType.DEFAULT);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
    }

    private void Reads(string line) => _bench.StepUntil(() => _bench.TextOf("talk/words") == line);
}
