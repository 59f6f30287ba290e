using System;
using System.Collections.Generic;
using System.Linq;
using Kept = Vantro.Engine.Preferences;

namespace Vantro.Orvex.Missions;

/// <summary>
/// Whose turn it is. What is in the queue of dialogues is said without a pause, so what missions have to say gets in there only when the player has time for
/// it, and when no other mission has spoken a moment ago.
/// </summary>
public partial class MissionManager
{
    /// <summary>Seconds after the talk or the lesson of a mission in which no stranger begins.</summary>
    const double Silence = 20;

    /// <summary>Seconds for which whoever has something to say or to teach first after a new start keeps their turn: the player may have to look at something before.</summary>
    const double FirstTurn = 60;

    /// <summary>Seconds after a fight for which its result may still be on the way.</summary>
    const double ResultDelay = 2;

    /// <summary>Seconds before an armada strikes in which nobody begins: the talk would last longer.</summary>
    const double BeforeStrike = 20;

    /// <summary>What missions want to say, in the order in which it belongs.</summary>
    readonly List<DialogueData> _waiting = [];

    /// <summary>Nobody speaks of a mission that is shelved. What there is to say about it is heard when the player resumes it.</summary>
    IEnumerable<DialogueData> UnarchivedWords => _waiting.Where(static words => words.Mission is not { IsArchived: true });

    long _speaker = NoMission;
    double _speakerUntil;
    double _watchesFightUntil;

    /// <summary>Set by whoever tells how a fight has ended: people let the player read that first.</summary>
    public static Func<bool>? IsTellingResult { get; set; }

    /// <summary>Whoever comes back after a while reads first what happened, and does what they have come for.</summary>
    public Homecoming Homecoming { get; } = new();

    /// <summary>What would be said now if the player had time; null for nothing.</summary>
    DialogueData? Next => !_notesUnsaid || Homecoming.IsSettlingIn || _waiting.Count == 0 ? null : UnarchivedWords.Where(words => HasTurn(words.Mission)).MinBy(static words => words.Mission?.Priority ?? 0);

    DialogueData? NextWords => _dialogueQueue.TryPeek(out var next) ? next : Next;

    /// <summary>Whether the player is still on the way into the game or to what they have asked for, sees a fight, or reads how it ended and what it has brought.</summary>
    public bool IsWatching
    {
        get
        {
            if (Sections.CurrentSection == SectionID.Login || IsOnTheWay)
                return true;
            if (IsFightInSight(Sections.IsSectionChangeInProgress ? Sections.Activation.NextSection : Sections.CurrentSection))
                _watchesFightUntil = Clock.UnscaledTime + ResultDelay;
            return Clock.UnscaledTime < _watchesFightUntil || IsTellingResult?.Invoke() == true;
        }
    }

    /// <summary>Something about the end of a fight has come up: nobody begins to talk for so many seconds.</summary>
    public void LetReadResult(float seconds) => _watchesFightUntil = Math.Max(_watchesFightUntil, Clock.UnscaledTime + seconds);

    /// <summary>Whether a lesson of this mission may show its first tap.</summary>
    /// <param name="isHere">What it is about is on the page that the player has opened, which is the best time of all.</param>
    public bool IsTimeForLesson(IMission? mission, bool isHere) => HasTurn(mission) && !IsTalkDue && !MissionDialogueActive && !IsWatching && !IsPlayerBusy && !UIManager.IsPlayerLooking
        && (isHere && !IsMissionDialogueSection() || !Homecoming.IsSettlingIn && (isHere || !ParentObjectViewerLoadAndShow.IsOpen && IsMissionDialogueSection()));

    /// <summary>Whoever has spoken last says first what they have left to say. Then the story goes on at once, and strangers after a while, or as soon as that mission is paid.</summary>
    bool HasTurn(IMission? mission) => mission == null || mission.SpecId == _speaker || Clock.UnscaledTime >= _speakerUntil
        || !UnarchivedWords.Any(words => words.Mission?.SpecId == _speaker) && (!mission.IsContract || !Active.Any(active => active.SpecId == _speaker));

    internal void GiveTurnTo(IMission? mission)
    {
        if (mission == null)
            return;
        if (_speaker != mission.SpecId)
            Kept.SetText(LastSpeaker + PlayerId, $"{mission.SpecId}");
        (_speaker, _speakerUntil) = (mission.SpecId, Clock.UnscaledTime + Silence);
    }

    /// <summary>The silence after a mission begins when it has finished.</summary>
    void KeepTurn()
    {
        if (MissionDialogueActive)
            GiveTurnTo(_currentDialogue?.Mission);
        else if (TutorialManager.Initialized && TutorialManager.Instance.TutorialTargetObject != null)
            GiveTurnTo(TutorialManager.Instance.GetCurrentMission());
    }

    static bool IsFightInSight(SectionID place) => place == SectionID.Navigation_System && Fleets.GetAllPlayerFleets().Exists(static fleet =>
        fleet.Address.System == SystemManager.Instance.ActiveSystemId && (fleet.CurrentState == FleetState.Battling
            || Deployments.GetDeployedFleet(fleet.ID)?.ActiveArmadaAttack is { } armada && (armada.IsAttacking || armada.TimerDataContext?.RemainingTime.TotalSeconds < BeforeStrike)));

    void Await(DialogueData? words)
    {
        if (!ConsoleDialoguesEnabled || !DialogueSystem.IsDialogueValid(words))
            return;

        // After a reload it may have begun again already.
        if (IsToBeSaid(words))
            return;
        _waiting.Add(words!);
        NoteUnsaid();
    }

    /// <summary>Whether somebody explains the step first, or does so now.</summary>
    public bool IsToSpeakOf(IMissionObjective step) => IsToBeSaid(step.ObjectiveStart);

    /// <summary>Whether somebody is about to say something about this mission. While a panel is open on the map, they wait, and the player goes on.</summary>
    public bool IsToSpeakOf(IMission mission) => IsTalkDue && !ParentObjectViewerLoadAndShow.IsOpen && NextWords?.Mission?.SpecId == mission.SpecId;

    /// <summary>Whether the player has done what nobody could ask for yet. They hear what it is about before they are paid.</summary>
    public bool IsToBeToldOf(IMission mission) => mission.Objectives.Any(IsToSpeakOf);

    /// <summary>Whether somebody has waited for this module to be built, and is about to speak.</summary>
    public bool IsToSpeakOf(ModuleData module)
    {
        return NextWords is { } words && (HasAskedForIt(words.DialogueObjective) || HasAskedForIt(words.Mission?.PreviousObjective));

        bool HasAskedForIt(IMissionObjective? step) =>
            step is { State: ObjectiveState.Complete } and IActionData { Domain.Value: Domain.Values.Modules } && step.TryGetActionTargetId(out var id) && id == module.ModuleID;
    }

    /// <summary>Whether somebody has waited for the player to do this, and is about to speak.</summary>
    public bool IsToSpeakAfter(ObjectiveType deed)
    {
        return NextWords is { } words && (HasAskedForIt(words.DialogueObjective) || HasAskedForIt(words.Mission?.PreviousObjective));

        bool HasAskedForIt(IMissionObjective? step) => step is { State: ObjectiveState.Complete } && step.Type == deed;
    }

    /// <summary>Whether nobody has said it to its end yet, but somebody is going to.</summary>
    public bool IsToBeSaid(DialogueData? words)
    {
        if (words is not { DialogueChunks.Count: > 0 })
            return false;
        var key = KeyOf(words);
        return _waiting.Concat(_dialogueQueue).Append(_currentDialogue).Append(_prependedDialogue).Any(other => other != null && KeyOf(other) == key);
    }

    bool TryAwaitBefore(DialogueData next, DialogueData words)
    {
        var place = _waiting.IndexOf(next);
        if (place < 0)
            return false;
        _waiting.Insert(place, words);
        NoteUnsaid();
        return true;
    }

    void QueueNext()
    {
        if (Next is not { } next)
            return;
        if (next.Mission != null)
            QueueAllOf(next.Mission);
        else if (_waiting.Remove(next))
            Queue(next);
    }

    /// <summary>All that a mission has to say by now is said together.</summary>
    void QueueAllOf(IMission mission)
    {
        GiveTurnTo(mission);
        var all = _waiting.FindAll(words => words.Mission?.SpecId == mission.SpecId);
        _waiting.RemoveAll(all.Contains);
        // All that happens in it is heard, but what is done already isn't announced as new.
        if (all is [{ DialogueChunks: [var first, ..] }, ..] && !Active.Any(active => active.SpecId == mission.SpecId && !active.IsComplete))
            first.IsFirstInMission = false;
        all.ForEach(Queue);
    }

    static string PlayerId => Services.GetService<AccountService>()?.GetMasterAccountId() ?? "";
}
