using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Dialogue;

/// <summary>How a dialogue is played.</summary>
public enum DialogueType
{
    DEFAULT
}

/// <summary>
/// Plays one dialogue at a time: speech after speech, line after line, each until the player goes on. Whoever has several to play begins the
/// next one when the event of the outro has come.
/// </summary>
public class DialogueSystem : MonoSingleton<DialogueSystem>
{
    [Flags]
    enum ChunkPosition
    {
        Start = 1, End = 2
    }

    /// <summary>A dialogue was accepted, and its screen is about to be loaded.</summary>
    public static HubEvent OnDialogAboutToShow;

    [Stored] DialogueLoadAndShow _dialogueLoadAndShow;

    BaseDialogViewController? _currentDialogueViewController;
    bool _dialogueActive;
    DialogueData? _currentDialogueData;
    Routine? _playing;

    /// <summary>How many of its lines the player knows, who has left in the middle.</summary>
    int _linesKnown;
    int _line;
    double _endedAt = double.MinValue;

    /// <summary>Seconds since the last word.</summary>
    public static double Silence => Initialized ? Clock.UnscaledTime - Instance._endedAt : double.MaxValue;

    public static bool IsDialogueValid(DialogueData? dialogueData) => dialogueData?.DialogueChunks is { Count: > 0 };

    /// <summary>Also while its screen is still being loaded.</summary>
    public static bool IsBusy => Initialized && Instance._currentDialogueData != null;

    public static bool IsDialogueActive() => Initialized && Instance._dialogueActive;

    /// <summary>Counts the lines.</summary>
    public static int GetDiscreteTextsCount(DialogueData dialogueData) => dialogueData.DialogueChunks?.Sum(static chunk => chunk.TransIds.Count) ?? 0;

    /// <param name="dialogueType">There is only one way yet.</param>
    public static void BeginDialogue(DialogueData dialogueData, DialogueType dialogueType) => Instance.Begin(dialogueData);

    public static void TriggerSkip()
    {
        if (Instance._currentDialogueViewController == null)
            Debug.LogError("[DialogueSystem] TriggerSkip(): _currentDialogueViewController is null");
        else
            Instance._currentDialogueViewController.TriggerSkip();
    }

    /// <summary>Ends the dialogue without its outro. When it begins again, it goes on with the same line.</summary>
    public static void Stop()
    {
        var wasBegun = Instance._currentDialogueData != null;
        Hub.SafeGetCoroutine()?.StopCoroutine(Instance._playing);
        Instance._playing = null;
        Instance.StopAllRoutines();
        Instance.ResetDialogue();
        if (wasBegun)
            MissionManager.Instance.ResetDialogueState();
    }

    protected override void Initialize()
    {
        _dialogueLoadAndShow.OnLoadedAndShown += HandleLoadedAndShown;
        _dialogueLoadAndShow.Resource.DidFailLoadEvent += HandleFailedToLoad;
    }

    protected override void OnQuit()
    {
        GameEvents.UI_DIALOGUE_PANEL_TRANSITION_FINISHED.Unsubscribe(DialogueReadyToBegin);
        base.OnQuit();
    }

    protected override void Listen() => GameEvents.UI_DIALOGUE_PANEL_TRANSITION_FINISHED.Subscribe(DialogueReadyToBegin);

    void Begin(DialogueData dialogueData)
    {
        if (_dialogueActive)
        {
            Debug.LogError("[DialogueSystem] Can't begin new dialogue, another dialogue is already active.");
            return;
        }

        if (!IsDialogueValid(dialogueData))
        {
            Debug.LogError("[DialogueSystem] Invalid DialogueData supplied to Dialogue System, exiting.");
            return;
        }

        _currentDialogueData = dialogueData;
        (_linesKnown, _line) = (MissionManager.LinesKnown(dialogueData), 0);
        OnDialogAboutToShow.Raise();

        // A screen that is still on its way out would take the same dialogue for its old one, and leave the last speaker there.
        if (ReferenceEquals(_dialogueLoadAndShow.Context, dialogueData))
            _dialogueLoadAndShow.Context = null!;
        _dialogueLoadAndShow.LoadAndShowWithContext(dialogueData);
    }

    void HandleLoadedAndShown()
    {
        var controller = _dialogueLoadAndShow.Context == null || _dialogueLoadAndShow.Controller == null ? null
            : _dialogueLoadAndShow.Controller.GetComponentInChildren<BaseDialogViewController>(includeInactive: true);
        if (controller == null)
        {
            GiveUp();
            return;
        }

        (_currentDialogueViewController, _dialogueActive) = (controller, true);
        GameEvents.UI_DIALOGUE_PANEL_TRANSITION_FINISHED.Post();
        GameEvents.UI_DIALOGUE_INTRO_STARTED.Post(_currentDialogueData);
    }

    void HandleFailedToLoad(AssetBundleResource resource, string error)
    {
        if (_currentDialogueData != null)
            GiveUp();
    }

    /// <summary>No outro will follow, so whoever waits for one is told.</summary>
    void GiveUp()
    {
        ResetDialogue();
        MissionManager.Instance.ResetDialogueState();
    }

    void DialogueReadyToBegin(HashedGameEvent gameEvent, object? data) => _playing = ProcessDialogue().RunApart();

    IEnumerator ProcessDialogue()
    {
        var dialogue = _dialogueLoadAndShow.Context!;
        var chunks = dialogue.DialogueChunks!;
        for (var i = 0; i < chunks.Count; i++)
            yield return ProcessChunk(chunks[i], (i == 0 ? ChunkPosition.Start : 0) | (i == chunks.Count - 1 ? ChunkPosition.End : 0));

        // The words after a decision don't ask for it again.
        if (dialogue is { Type: DialogueDataType.Dilemma, DialogueObjective: { DilemmaObj: { } dilemma, State: not (ObjectiveState.Complete or ObjectiveState.Failed) } asked }
            && _currentDialogueViewController != null)
        {
            MissionManager.NoteLines(dialogue, _line);
            _currentDialogueViewController.ProcessDilemma(dilemma);
            yield return UntilProcessed(asked);
        }

        TriggerOutro();
    }

    IEnumerator ProcessChunk(DialogueChunk chunk, ChunkPosition position)
    {
        if (_currentDialogueViewController == null)
            yield break;
        if (_line + chunk.TransIds.Count <= _linesKnown)
        {
            _line += chunk.TransIds.Count;
            yield break;
        }

        _currentDialogueViewController.ChangeCharacter(chunk, (position & ChunkPosition.Start) != 0);
        _currentDialogueViewController.ShowNewFlag(chunk.IsFirstInMission && _linesKnown == 0 && MissionManager.Instance.IsNews(_currentDialogueData?.Mission));
        for (var i = 0; i < chunk.TransIds.Count && _currentDialogueViewController != null; i++, _line++)
        {
            if (_line < _linesKnown)
                continue;
            MissionManager.NoteLines(_currentDialogueData!, _line);
            _currentDialogueViewController.ProcessText(chunk.TransIds[i]);
            var isLast = (position & ChunkPosition.End) != 0 && i == chunk.TransIds.Count - 1;
            if (isLast)
                _currentDialogueViewController.ProcessAction();
            yield return UntilProcessed(isLast && _currentDialogueData is { Type: DialogueDataType.Donate } gift ? gift.DialogueObjective : null);
            if (i == 0 && chunk.IsFirstInMission && _currentDialogueViewController != null)
                _currentDialogueViewController.ShowNewFlag(false);
        }
    }

    /// <param name="asked">What the player has to do at the end, perhaps in another window.</param>
    IEnumerator UntilProcessed(IMissionObjective? asked)
    {
        while (_currentDialogueViewController != null && !_currentDialogueViewController.TextProcessed() && asked is not { State: ObjectiveState.Complete or ObjectiveState.Failed })
            yield return null;
    }

    void TriggerOutro()
    {
        if (!_dialogueActive)
            return;

        // The next dialogue may begin within the event.
        var ended = _dialogueLoadAndShow.Context;
        (_playing, _endedAt) = (null, Clock.UnscaledTime);
        MissionManager.NoteLines(ended!, 0);
        ResetDialogue();
        GameEvents.UI_DIALOGUE_OUTRO_FINISHED.Post(ended);
    }

    void ResetDialogue()
    {
        (_currentDialogueViewController, _dialogueActive, _currentDialogueData) = (null, false, null);
        Engine.Input.Gestures.IsBlocked = false;
        _dialogueLoadAndShow.Hide();
    }
}
