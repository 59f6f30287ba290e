using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Kept = Vantro.Engine.Preferences;

namespace Vantro.Orvex.Missions;

/// <summary>
/// Fleets arrive, mine and fight while the game is closed, and whoever closes it may not have heard all. When they come back they hear what they would have heard then,
/// and nothing twice.
/// </summary>
public partial class MissionManager
{
    const string LastSteps = "mission_step_", Unsaid = "mission_unsaid_", Known = "mission_known_", LastSpeaker = "mission_speaker_", SeenPlace = "seen_place_", AllDone = "done";

    /// <summary>Seconds for which everybody waits for last words that the server still has to describe.</summary>
    const float Patience = 5;

    /// <summary>What can be said of a step.</summary>
    enum Words { Before, After }

    /// <summary>Only after the words of the last session have been taken up again are they replaced by those of this one, and does anybody speak.</summary>
    bool _notesUnsaid;

    /// <summary>Where the missions stand, while the player is still on the way into the game. Whoever leaves there, perhaps in the opening film, has heard nothing of it.</summary>
    readonly Dictionary<string, string> _stepsToNote = [];

    /// <summary>Notes the step at which the player is now. What there is to say about it may still wait.</summary>
    void NoteStep(IMission mission, IMissionObjective step)
    {
        if (IsDaily(mission))
            return;
        _stepsToNote[KeyFor(mission.Id)] = StepMark(step, mission.IsComplete);
        if (_notesUnsaid)
            KeepSteps();
    }

    void KeepSteps()
    {
        foreach (var (key, mark) in _stepsToNote)
            Kept.SetText(key, mark);
        _stepsToNote.Clear();
    }

    static void ForgetStep(long mission) => Kept.Delete(KeyFor(mission));

    /// <summary>Whether the step had begun, or the whole mission was done, before the game was closed. What wasn't said of it then is taken up again by itself.</summary>
    static bool IsKnown(IMission mission, IMissionObjective step) => Kept.GetText(KeyFor(mission.Id)) == StepMark(step, mission.IsComplete);

    /// <summary>A mission may have begun in the moment in which the game was closed, so that nobody has heard yet who calls, and what for.</summary>
    void Introduce(IMission mission)
    {
        if (Service?.IsFirstSync != true || mission is not ActiveMission { IsNew: true } || IsDaily(mission) || Kept.GetText(KeyFor(mission.Id)) is { Length: > 0 })
            return;

        foreach (var done in mission.Objectives.Where(static step => step.State == ObjectiveState.Complete))
            SayAllOf(mission, done, wasPassedOver: true, next: null);
        if (mission is { IsComplete: false, ActiveObjective: { IsDilemmaChoice: false, IsDilemmaOutcome: false, ObjectiveStart: var next } })
            Say(mission, next, before: null);
    }

    static bool IsFirst(IMission mission, IMissionObjective step) => mission.Objectives is [{ Id: var first }, ..] && first == step.Id;

    /// <summary>All that has happened meanwhile, in its order, then the words for the step at which the player is now.</summary>
    void CatchUpWithStep(IMission mission, IMissionObjective step)
    {
        if (Kept.GetText(KeyFor(mission.Id)) is not { Length: > 0 } last || last == StepMark(step, mission.IsComplete))
            return;

        if (last != StepMark(step, false) && step is { IsDilemmaChoice: false, IsDilemmaOutcome: false, ObjectiveStart: { } words } && IsWorthSaying(words))
            Await(words);
        var passed = mission.Objectives.SkipWhile(other => StepMark(other, false) != last).TakeWhile(other => other.Id != step.Id).Where(static other => other.State == ObjectiveState.Complete).ToList();
        // More than one deed was done on another computer, and what there was to say was said there.
        if (passed.Skip(1).All(IsDoneAhead))
            passed.ForEach(done => SayAllOf(mission, done, wasPassedOver: done != passed[0], step.ObjectiveStart));
        if (mission.IsComplete)
            Say(mission, step.ObjectiveEnd, before: null);
    }

    /// <summary>Whether the step asks for something that players may have long before.</summary>
    static bool IsDoneAhead(IMissionObjective step) => step.Type is ObjectiveType.StarbaseModuleLevel or ObjectiveType.BuildFromBlueprint or ObjectiveType.RecruitNewOfficer or ObjectiveType.UpgradeShip
        or ObjectiveType.OfficerLevelAndRank or ObjectiveType.AssignOfficerToDrydock or ObjectiveType.ReturnFleetToStation;

    /// <summary>Whoever leaves now, or chooses another language in the middle of a sentence, hears it when they are back.</summary>
    void NoteUnsaid()
    {
        if (_notesUnsaid)
            Kept.SetText(Unsaid + PlayerId, string.Join(' ', _dialogueQueue.Concat(_waiting).Prepend(_prependedDialogue).Prepend(_currentDialogue).Select(MarkOf).OfType<string>().Concat(_unsaidOfPaid).Distinct()));
    }

    /// <summary>How many lines of a talk the player knows, who has left in the middle. Whoever has chosen another language since hears them again.</summary>
    internal static int LinesKnown(DialogueData words) => Kept.GetInt(KeyFor(words));

    /// <param name="known">None once the talk has ended.</param>
    internal static void NoteLines(DialogueData words, int known)
    {
        if (known > 0)
            Kept.SetInt(KeyFor(words), known);
        else
            Kept.Delete(KeyFor(words));
    }

    /// <summary>Whether the player has left before they could hear it to its end.</summary>
    static bool IsUnsaid(DialogueData? words) => MarkOf(words) is { } mark && Kept.GetText(Unsaid + PlayerId).Split(' ').Contains(mark);

    /// <summary>Whether the player has just come back, and will hear the words for this step again.</summary>
    public bool IsToRepeat(IMissionObjective step) => !_notesUnsaid && AllowMissionDialogueOnLogin && IsUnsaid(step.ObjectiveStart);

    /// <summary>The mission that spoke last, while the player is at a step that it teaches.</summary>
    IMission? LastTaught => Active.FirstOrDefault(static mission => Kept.GetText(LastSpeaker + PlayerId) == $"{mission.SpecId}") is { IsComplete: false, ActiveObjective: { } step } last
        && step.IsGuided() ? last : null;

    /// <summary>The mission in whose lesson the player has left. They are led on before another one begins.</summary>
    IMission? LastLed => LastTaught is { ActiveObjective: { } lesson } last && !TutorialManager.HasFollowed(lesson) ? last : null;

    /// <summary>What can only be taken up when the server has described a mission that is paid.</summary>
    string[] _unsaidOfPaid = [];

    /// <summary>Last words of a mission that was paid come before what follows it, unless the server is slow to describe them.</summary>
    void TakeUpUnsaid()
    {
        var unsaid = (AllowMissionDialogueOnLogin ? Kept.GetText(Unsaid + PlayerId) : "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        _unsaidOfPaid = Array.FindAll(unsaid, mark => !IsMissionActive(MissionOf(mark)) && Find(mark) == null);
        if (_unsaidOfPaid is not { Length: > 0 } paid)
        {
            TakeUp(unsaid);
            return;
        }

        StartRoutine(GoOnWithout());
        GetMissionSpecs([.. paid.Select(MissionOf)], new CallbackContainer<List<IMission>>(_ =>
        {
            _unsaidOfPaid = [];
            TakeUp(_notesUnsaid ? paid : unsaid);
        }, static _ => { }, CallbackErrorHandling.LeaveAllToCaller));

        IEnumerator GoOnWithout()
        {
            yield return Patience;
            if (!_notesUnsaid)
                TakeUp(unsaid);
        }
    }

    void TakeUp(string[] unsaid)
    {
        List<DialogueData> taken = [];
        var speaker = Kept.GetText(LastSpeaker + PlayerId);
        foreach (var mark in unsaid.Reverse())
        {
            if (Find(mark) is not { } words)
                continue;
            if (Homecoming.HasForgotten)
                NoteLines(words, known: 0);
            _waiting.RemoveAll(other => KeyOf(other) == KeyOf(words));
            _waiting.Insert(0, words);
            if (words.Mission is not { IsArchived: true })
                taken.Insert(0, words);
        }

        // First comes who waits for a decision, or was talking. Last words belong to the pay, and thanks to what was done meanwhile, so nobody begins before them.
        // Nor does anybody before the player has done what they have just learned. Strangers come after the story.
        GiveTurnTo(LastLed ?? Active.FirstOrDefault(static mission => mission.ActiveObjective?.DilemmaObj != null) ?? taken.Find(words => $"{words.Mission?.SpecId}" == speaker)?.Mission ?? taken.Find(static words => words.Mission?.IsComplete == true)?.Mission
            ?? UnarchivedWords.FirstOrDefault(static words => words == words.DialogueObjective?.ObjectiveEnd)?.Mission ?? LastTaught ?? UnarchivedWords.MinBy(static words => words.Mission?.Priority ?? 0)?.Mission);
        if (LastLed != null || UnarchivedWords.Any(words => words.Mission?.SpecId == _speaker))
            _speakerUntil = Clock.UnscaledTime + FirstTurn;
        _notesUnsaid = true;
        NoteUnsaid();
        KeepSteps();
    }

    static string? MarkOf(DialogueData? words) => words is { Mission: { } mission, DialogueObjective: { } step }
        ? string.Create(CultureInfo.InvariantCulture, $"{mission.Id}:{step.Id}:{(words == step.ObjectiveStart ? Words.Before : Words.After)}")
        : null;

    /// <summary>Null for what needn't be said any more.</summary>
    DialogueData? Find(string mark)
    {
        if (mark.Split(':') is not [var id, var place, var half] || (Active.FirstOrDefault(mission => $"{mission.Id}" == id) ?? FindPaid(MissionOf(mark))) is not { } mission
            || mission.Objectives.FirstOrDefault(step => $"{step.Id}" == place) is not { } step)
            return null;
        var words = half == nameof(Words.Before) ? step.ObjectiveStart : step.ObjectiveEnd;
        // What was decided or given isn't asked for again.
        var isAnswered = words == step.ObjectiveStart && words is { Type: not DialogueDataType.Standard } && (step.Id != mission.ActiveObjective?.Id || mission.IsComplete);
        return words is { DialogueChunks.Count: > 0 } && !isAnswered ? words : null;
    }

    /// <summary>Null for a mission that was done on another computer: what there was to say was said there.</summary>
    Mission? FindPaid(long id) => Kept.GetText(KeyFor(id)) is "" or AllDone && TryGetCachedMissionSpec(id, out var mission) ? mission : null;

    static long MissionOf(string mark) => long.TryParse(mark.Split(':')[0], CultureInfo.InvariantCulture, out var id) ? id : NoMission;

    static string StepMark(IMissionObjective step, bool isAllDone) => isAllDone ? AllDone : step.Id.ToString(CultureInfo.InvariantCulture);

    static string KeyFor(SectionID place) => $"{SeenPlace}{PlayerId}_{place}";
    static string KeyFor(DialogueData words) => $"{Known}{PlayerId}_{KeyOf(words).Line}_{LanguageManager.Instance.SelectedLanguageCode}";
    static string KeyFor(long mission) => $"{LastSteps}{PlayerId}_{mission}";
}
