using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Client.DeepLinking;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.Interstitial;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

/// <summary>People talk one after the other, and only where the player has time for them: at home and on the map.</summary>
public partial class MissionManager
{
    public const string AllowMissionDialogueOnLoginSettingKey = "options/allow_mission_dialogue_login";

    /// <summary>Where people may begin to talk; none for everywhere.</summary>
    [Stored] SectionID[] _allowedSections = [];

    readonly Queue<DialogueData> _dialogueQueue = new();
    DialogueData? _prependedDialogue;
    bool _allowMissionDialogueOnLogin = true;

    DialogueData? _currentDialogue;
    bool _rewardScreenHideHUD;
    Action? _onDialogueStateReset;

    /// <summary>Nobody talks any more. A listener is held once.</summary>
    public event Action OnDialogueStateReset { add => _onDialogueStateReset = _onDialogueStateReset - value + value; remove => _onDialogueStateReset -= value; }

    public bool MissionDialogueActive { get; private set; }

    /// <summary>The player wants to hear what his missions have to say as soon as he is in the game.</summary>
    public bool AllowMissionDialogueOnLogin
    {
        get => _allowMissionDialogueOnLogin;
        set
        {
            _allowMissionDialogueOnLogin = value;
            PersistentPrefsManager.Instance.SetBool(AllowMissionDialogueOnLoginSettingKey, value, true);
        }
    }

    public bool IsDialogueQueueEmpty() => _dialogueQueue.Count == 0;

    /// <summary>Whoever has something to say about a mission comes here: now, or when the others are done.</summary>
    public void TriggerOrDelayDialogue(DialogueData? dialogueData)
    {
        if (!ConsoleDialoguesEnabled)
            return;
        if (dialogueData == null)
            Debug.LogErrorFormat(LogGroup, "{0}::Invalid dialogue data object passed to TriggerOrDelayDialogue", GetType().Name);
        else if (!MissionDialogueActive && _dialogueQueue.Count == 0 && IsMissionDialogueSection() && !ScreenManager.IsDialogShowing)
            TriggerOrQueueDialogue(dialogueData);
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

        // Each dialogue frees the touches at its end.
        (Gestures.IsBlocked, MissionsViewActive) = (true, true);
        Instance._currentDialogue = dialogue;
        Instance.SetDialogueActive(true);
        DialogueSystem.BeginDialogue(dialogue, type);
    }

    public bool IsMissionDialogueSection()
    {
        if (_allowedSections.Length == 0)
            return true;

        var sections = Hub.SectionManager;
        return !DeepLinkingManager.Instance.Processing && !InterstitialManager.Instance.IsInterstitialPendingForSection(sections.CurrentSection, true)
            && _allowedSections.Contains(sections.IsSectionChangeInProgress ? sections.Activation.NextSection : sections.CurrentSection);
    }

    /// <summary>To be played right after the present one.</summary>
    public void ForcePrependDialogue(DialogueData dialogue) => _prependedDialogue = dialogue;

    /// <summary>Nobody begins to talk behind a window that the player has open.</summary>
    public void TryDialogueDequeue()
    {
        if (ConsoleDialoguesEnabled && !MissionDialogueActive && _dialogueQueue.Count > 0 && IsMissionDialogueSection() && !ScreenManager.IsDialogShowing)
            TransitionToDialogue(_dialogueQueue.Dequeue());
    }

    /// <summary>After the last word.</summary>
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
        }
        else if (next != null || _dialogueQueue.TryDequeue(out next))
        {
            BeginMissionsDialogue(next, DialogueType.DEFAULT);
        }
        else
        {
            ResetDialogueState();
            TryProcessNextNotification();
        }
    }

    /// <summary>Nobody talks any more, also when a dialogue couldn't be shown.</summary>
    public void ResetDialogueState()
    {
        if (!_rewardScreenHideHUD)
            (Gestures.IsBlocked, MissionsViewActive) = (false, false);
        SetDialogueActive(false);
        _onDialogueStateReset?.Invoke();
    }

    void ReadPreferences() => AllowMissionDialogueOnLogin = PersistentPrefsManager.Instance.GetBool(AllowMissionDialogueOnLoginSettingKey, true, true);

    void SetDialogueActive(bool isActive)
    {
        MissionDialogueActive = isActive;
        if (!isActive)
            _currentDialogue = null;
        _sharedSectionContext?.UpdateDialogueActive(isActive);
    }

    /// <summary>One without words would keep all others waiting.</summary>
    void Queue(DialogueData dialogue)
    {
        if (DialogueSystem.IsDialogueValid(dialogue))
            _dialogueQueue.Enqueue(dialogue);
    }

    void PutFirst(DialogueData dialogue) => PutAt(0, dialogue);

    bool TryPutBefore(DialogueData next, DialogueData dialogue)
    {
        var place = _dialogueQueue.ToList().IndexOf(next);
        if (place >= 0)
            PutAt(place, dialogue);
        return place >= 0;
    }

    void PutAt(int place, DialogueData dialogue)
    {
        var all = _dialogueQueue.ToList();
        all.Insert(place, dialogue);
        _dialogueQueue.Clear();
        all.ForEach(Queue);
    }

    void ForgetDialogues()
    {
        SetDialogueActive(false);
        _dialogueQueue.Clear();
        (_prependedDialogue, _rewardScreenHideHUD, MissionsViewActive, ConsoleDialoguesEnabled) = (null, false, false, true);
        Gestures.IsBlocked = false;
    }
}
