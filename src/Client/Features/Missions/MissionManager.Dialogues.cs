using System.Collections.Generic;
using System.Linq;
using Kept = Vantro.Engine.Preferences;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Missions;

/// <summary>People talk one after the other, and only where the player has time for them: at home and on the map.</summary>
public partial class MissionManager
{
    public const string AllowMissionDialogueOnLoginSettingKey = "options/allow_mission_dialogue_login";

    /// <summary>Where people may begin to talk; none for everywhere.</summary>
    [Stored] SectionID[] _allowedSections = [];

    /// <summary>Seconds for what the player sees for the first time, before somebody talks over it.</summary>
    const double FirstSight = 1.5;

    double _looksUntil;

    /// <summary>Words that are next, but let the player look first.</summary>
    (DialogueData Words, DialogueType Type)? _held;

    readonly Queue<DialogueData> _dialogueQueue = new();

    readonly HashSet<(string Player, long Line)> _said = [.. Hub.Bequest.Said ?? []];
    DialogueData? _prependedDialogue;
    bool _allowMissionDialogueOnLogin = true;

    DialogueData? _currentDialogue;
    bool _rewardScreenHideHUD;

    /// <summary>Whether the player is on the way to a place never seen before, or has just come there.</summary>
    bool IsTakingInSight => Clock.UnscaledTime < _looksUntil
        || Sections is { IsSectionChangeInProgress: true, Activation.NextSection: var next } && IsNewPlace(next);

    bool IsNewPlace(SectionID place) => _allowedSections.Contains(place) && !Kept.Has(KeyFor(place));

    /// <summary>Nobody talks any more. A listener is held once.</summary>
    public HubEvent OnDialogueStateReset;

    /// <summary>The first line of whatever was said since the program started, and who heard it.</summary>
    internal IReadOnlyCollection<(string Player, long Line)> Said => _said;

    static bool IsPlayerBusy => ScreenManager.IsDialogShowing || ScreenManager.IsBlocked || UIManager.IsWordShown || FlyByComponent.IsAnyShown || PrizeFlight.IsDue || CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true
        || ShopSceneManager.Initialized && ShopSceneManager.Instance.IsPresentDue;

    /// <summary>The next press is meant for it.</summary>
    static bool IsMenuOpen => Hub.HudManager != null && Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Open;

    public bool MissionDialogueActive { get; private set; }

    /// <summary>Somebody talks, and doesn't only wait until the player has looked.</summary>
    public bool IsSpeaking => MissionDialogueActive && _held == null;

    /// <summary>Somebody begins to talk as soon as the player has a moment.</summary>
    public bool IsTalkDue => _held != null || ConsoleDialoguesEnabled && !MissionDialogueActive && !IsDialogueQueueEmpty() && IsMissionDialogueSection();

    /// <summary>Whether the player wants to hear what missions have to say right after the login.</summary>
    public bool AllowMissionDialogueOnLogin
    {
        get => _allowMissionDialogueOnLogin;
        set
        {
            _allowMissionDialogueOnLogin = value;
            Prefs.SetBool(AllowMissionDialogueOnLoginSettingKey, value, true);
        }
    }

    /// <summary>Nobody waits for their turn to speak, either, nor for last words that the server still has to describe.</summary>
    public bool IsDialogueQueueEmpty() => _notesUnsaid && _dialogueQueue.Count == 0 && Next == null;

    /// <summary>Takes what the player has asked somebody to say. The turn comes in the next frame at the earliest: a new level that the same answer has brought is seen first.</summary>
    public void TriggerOrDelayDialogue(DialogueData? dialogueData)
    {
        if (!ConsoleDialoguesEnabled)
            return;
        if (dialogueData == null)
            Debug.LogErrorFormat(LogGroup, "{0}::Invalid dialogue data object passed to TriggerOrDelayDialogue", GetType().Name);
        else if (_waiting.Contains(dialogueData))
            // They were about to say so, and what comes before it.
            QueueAllOf(dialogueData.Mission!);
        else
            Queue(dialogueData);
    }

    public void TriggerOrQueueDialogue(DialogueData dialogue)
    {
        if (!ConsoleDialoguesEnabled)
            return;
        if (MissionDialogueActive)
            Queue(dialogue);
        else
            TransitionToDialogue(dialogue);
    }

    public void TransitionToDialogue(DialogueData dialogue) => BeginMissionsDialogue(dialogue, DialogueType.DEFAULT);

    public static void BeginMissionsDialogue(DialogueData dialogue, DialogueType type)
    {
        if (!ConsoleDialoguesEnabled)
            return;
        if (!DialogueSystem.IsDialogueValid(dialogue))
        {
            Debug.LogError("Invalid mission dialogue data, exiting.", LogGroup);
            return;
        }

        // Whoever goes on where another one has ended isn't held back: the screen stays for them.
        var breaksSilence = !Instance.MissionDialogueActive;
        // Each dialogue frees the touches at its end.
        (Gestures.IsBlocked, MissionsViewActive) = (true, true);
        Instance._currentDialogue = dialogue;
        Instance._said.Add(KeyOf(dialogue));
        Instance.SetDialogueActive(true);
        if (breaksSilence && Instance.IsTakingInSight)
            Instance._held = (dialogue, type);
        else
            DialogueSystem.BeginDialogue(dialogue, type);
    }

    public bool IsMissionDialogueSection()
    {
        if (_allowedSections.Length == 0)
            return true;

        var sections = Sections;
        return !DeepLinkingManager.Instance.Processing && !InterstitialManager.Instance.IsInterstitialPendingForSection(sections.CurrentSection, true)
            && _allowedSections.Contains(sections.IsSectionChangeInProgress ? sections.Activation.NextSection : sections.CurrentSection);
    }

    /// <summary>The flight to a place belongs to its first sight. Whoever was held back speaks then, or after the message that has come meanwhile.</summary>
    void LookBeforeListening()
    {
        if (Clock.UnscaledTime < _looksUntil && Rig.Initialized && Rig.Instance is { IsActiveAndEnabled: true, IsTransitioning: true })
            _looksUntil = Clock.UnscaledTime + FirstSight;
        if (_held is not { } held || IsTakingInSight || IsPlayerBusy || IsWatching || !IsMissionDialogueSection())
            return;
        _held = null;
        DialogueSystem.BeginDialogue(held.Words, held.Type);
    }

    /// <summary>Plays the answer to a decision right after the question. That can't be asked again, so whoever ends the game in this moment has to find the answer.</summary>
    public void ForcePrependDialogue(DialogueData dialogue)
    {
        _prependedDialogue = dialogue;
        NoteUnsaid();
        Kept.Save();
    }

    /// <summary>Nobody begins to talk behind a window that the player has open, or a message, nor over the open menu or what has just been won.</summary>
    public void TryDialogueDequeue()
    {
        if (_held != null || IsWatching || !IsTalkDue || IsPlayerBusy || IsMenuOpen || UIManager.IsPlayerLooking || UIManager.IsAnythingDue)
            return;
        if (_dialogueQueue.Count == 0 && !ParentObjectViewerLoadAndShow.IsOpen)
            QueueNext();
        if (_dialogueQueue.TryDequeue(out var next))
            TriggerOrQueueDialogue(next);
    }

    /// <summary>Leaves the talk for the settings. It goes on when the player is back. In another language it begins anew.</summary>
    public void OpenSettings()
    {
        if (!SectionID.GameSettings.Enter())
            return;
        var words = _currentDialogue;
        DialogueSystem.Stop();
        if (words != null)
            PutFirst(words);
    }

    /// <summary>Hears the last word.</summary>
    public void OutroFinished(HashedGameEvent gameEvent, object? data)
    {
        if (!MissionDialogueActive)
            return;

        var next = _prependedDialogue;
        _prependedDialogue = null;
        if (!IsMissionDialogueSection())
        {
            // What follows a decision is said before anything else.
            if (next != null)
                PutFirst(next);
            ResetDialogueState();
            return;
        }

        // Whoever has just finished may have more to say by now, but nobody else holds up whoever has asked for the way.
        if (next == null && _dialogueQueue.Count == 0 && _wayAfterTalk is { Caller: var caller })
            QueueAllOf(caller);
        else if (next == null && _dialogueQueue.Count == 0 && !IsWatching)
            QueueNext();
        if (next != null || _dialogueQueue.TryDequeue(out next))
        {
            BeginMissionsDialogue(next, DialogueType.DEFAULT);
        }
        else
        {
            var way = _wayAfterTalk;
            ResetDialogueState();
            TryProcessNextNotification();
            way?.Lead();
        }
    }

    /// <summary>Nobody talks any more, also when a dialogue couldn't be shown.</summary>
    public void ResetDialogueState()
    {
        if (!_rewardScreenHideHUD)
            (Gestures.IsBlocked, MissionsViewActive) = (false, false);
        SetDialogueActive(false);
        _wayAfterTalk = null;
        OnDialogueStateReset.Raise();
    }

    /// <summary>Whether words are worth saying: whoever comes back, also from another server or after a lost connection, is told only what helps to go on, and that once. A decision waits for its words.</summary>
    bool IsWorthSaying(DialogueData? words) => DialogueSystem.IsDialogueValid(words)
        && (Service?.IsFirstSync != true || words is { Type: DialogueDataType.Dilemma } || AllowMissionDialogueOnLogin && !_said.Contains(KeyOf(words!)));

    static (string Player, long Line) KeyOf(DialogueData words) =>
        (PlayerId, words.DialogueChunks!.SelectMany(static chunk => chunk.TransIds).FirstOrDefault());

    void ReadPreferences() => AllowMissionDialogueOnLogin = Prefs.GetBool(AllowMissionDialogueOnLoginSettingKey, true, true);

    void SetDialogueActive(bool isActive)
    {
        MissionDialogueActive = isActive;
        if (!isActive)
            (_currentDialogue, _held) = (null, null);
        NoteUnsaid();
        _sharedSectionContext?.UpdateDialogueActive(isActive);
    }

    /// <summary>A dialogue without words would keep all others waiting.</summary>
    void Queue(DialogueData dialogue)
    {
        if (DialogueSystem.IsDialogueValid(dialogue))
            _dialogueQueue.Enqueue(dialogue);
    }

    void PutFirst(DialogueData dialogue)
    {
        var others = _dialogueQueue.ToList();
        _dialogueQueue.Clear();
        Queue(dialogue);
        others.ForEach(Queue);
        NoteUnsaid();
    }
}
