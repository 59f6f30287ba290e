using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Dialogue;

/// <summary>
/// Who speaks, and what is said. The player goes on with a tap, by the keyboard, or by a gift or decision at the end. How somebody looks
/// is up to derived classes.
/// </summary>
public abstract partial class BaseDialogViewController : ViewController<DialogueData>, IDialogueHandler
{
    /// <summary>Where the screen comes in again, with more on it.</summary>
    enum Entry
    {
        Talk, Donation, Dilemma
    }

    const int AtTheLeft = -1;
    const int AtTheRight = 1;

    [Stored] TextLocalizer _charName;
    [Stored] TextLocalizer _dialogueText;
    [Stored] PositionOnTheRightOfTextCommand _positionArrowToRightOfTextCommand = new();
    [Stored] SceneObject _dialogueHolder;
    [Stored] ColourTextLocalizer _missionName;

    /// <summary>The colour of the mission's title, once the player has gone on.</summary>
    [Stored] Color _afterFirstSlideColour = Color.White;
    [Stored] DilemmaContainerHandler _dilemmaHandler;
    [Stored] Animator _animator;
    [Stored] Button _skipButton;

    /// <summary>For whoever doesn't understand a word. It lies over the one of the station or the map.</summary>
    [Stored] Button _settingsButton;
    [Stored] MissionsLocaleSettings _missionLocaleSettings;
    [Stored] OfficersLocaleSettings _officerLocaleSettings;

    /// <summary>Lies over all that can be pressed: whoever begins to talk or to ask takes no press that was meant for what stood there before.</summary>
    [Stored] SteadyNews _steady;

    DialogueChunk? _activeChunk;
    bool _textProcessed;
    DialogueSide _previousSide = DialogueSide.None;
    AnimatorParameterInfo _newMissionParameter = new("NewMission");
    AnimatorParameterInfo _sideParameter = new("DialogueState");
    Color _firstSlideColour;
    string? _title;
    bool _active;

    static IActionHandler? Missions => (object)MissionManager.Instance as IActionHandler;

    /// <summary>Puts the speaker's portrait on the screen.</summary>
    protected abstract void SetNextCharacterImages(DialogueSide nextSide, IdRefs? nextCharIds);

    protected override void OnCreated()
    {
        _skipButton.Interactable = false;
        _skipButton.Clicked.Add(OnPressed);
        _settingsButton.Clicked.Add(MissionManager.Instance.OpenSettings);
        if (_missionName.Target != null)
            _firstSlideColour = _missionName.Target.Color;
        base.OnCreated();
    }

    protected override void OnEnabled()
    {
        _newMissionParameter.Rebind(_animator, true);
        _sideParameter.Rebind(_animator, true);
        // The first speaker has come while the screen was still off.
        Place(_previousSide);
    }

    protected override void OnUpdate()
    {
        PollKeyboardInput();
        if (Hub.UIRegistry.GetFirstTransform("settings") is { ScreenRect: var below } && _settingsButton.UiTransform is { ScreenRect: { Width: > 0 } own } place && below.Center.Y != own.Center.Y)
            place.AnchoredPosition += new Vector2(0, (below.Center.Y - own.Center.Y) * place.Rect.Width / own.Width);
    }

    public void Init(DialogueChunk firstChunk, int numTexts, IActionData? action)
    {
        _activeChunk = firstChunk;
        SwitchCharacters(firstChunk.CharacterPosition);
        if (firstChunk.TransIds is [var line, ..])
            ChangeText(line);
    }

    /// <param name="firstChange">Whether the speaker is there already.</param>
    public void ChangeCharacter(DialogueChunk newChunk, bool firstChange)
    {
        _activeChunk = newChunk;
        if (!firstChange)
            SwitchCharacters(newChunk.CharacterPosition);
    }

    /// <summary>Tells of a mission that has just begun.</summary>
    public void ShowNewFlag(bool shouldShow)
    {
        if (_newMissionParameter.IsPresent)
            _animator.SetParameter(_newMissionParameter, shouldShow);
    }

    public void ProcessText(long dialogueTextId)
    {
        WaitForPlayer(canSkip: true);
        ChangeText(dialogueTextId);
    }

    /// <summary>Ends with the last line.</summary>
    public void ProcessAction()
    {
        if (m_context is not { Type: DialogueDataType.Donate })
            return;
        WaitForPlayer(canSkip: false);
        _steady.TakeLatePresses();
        m_canvasController.Show((int)Entry.Donation);
    }

    public bool TextProcessed() => _textProcessed;

    public void TriggerSkip() => OnSkipActivated();

    public void OnCTAPressed() => OnSkipActivated();

    public void PollKeyboardInput()
    {
        if (Axes.WentDown("Skip") && _skipButton.Interactable && !MessageBox.IsMessageBoxVisible && !ScreenManager.IsInputFocused)
            OnPressed();
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        Missions?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Missions?.RequestAction(target, type, index, behaviourMask, callback) == true;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Missions?.RequestAction(target, type, index, costs, behaviourMask, callback) == true;

    protected override void OnDidBindCanvasContext()
    {
        _active = true;
        // The same mission talks on where the player has gone on already.
        var talksOn = m_canvasController.Visible && _title != null && _title == m_context.Mission?.Metadata?.MissionIdRefs?.LocaStringId;
        if (!talksOn)
            _steady.TakeLatePresses();
        Init(m_context.DialogueChunks![0], DialogueSystem.GetDiscreteTextsCount(m_context), m_context.ButtonAction);
        if (m_context.Mission?.Metadata?.MissionIdRefs is not { } title)
            return;

        if (talksOn)
            ColourTitle(_afterFirstSlideColour);
        _title = title.LocaStringId;
        _missionName.SetIdentifierParams(_title);
    }

    protected override void OnAboutToReleaseCanvasContext() => ResetContents();

    public void ResetContents()
    {
        ForgetDilemma();
        (_active, _previousSide, _activeChunk) = (false, DialogueSide.None, null);
        _charName.ClearIdentifierParams();
        _dialogueText.ClearIdentifierParams();
        _dialogueHolder.SetActive(true);
        ColourTitle(_firstSlideColour);
    }

    void WaitForPlayer(bool canSkip) => (_textProcessed, _skipButton.Interactable) = (false, canSkip);

    void ChangeText(long id)
    {
        _dialogueHolder.SetActive(true);
        _dialogueText.SetIdentifierParams(id);
        _positionArrowToRightOfTextCommand.Run();
    }

    void SwitchCharacters(DialogueSide side)
    {
        var speaker = DialogueUtils.GetActiveCharacterForChunk(_activeChunk, LocalPlayer.SelectedFleet);
        if (speaker == null)
        {
            Debug.LogError("DialogueHandler::No character found for dialogue chunk, aborting switch character call.");
            return;
        }

        ShowNextCharacter(side, speaker);
        _previousSide = side;
    }

    void ShowNextCharacter(DialogueSide side, IdRefs speaker)
    {
        SetNextCharacterImages(side, speaker);
        _charName.SetContext(new LocaleTextContext(_activeChunk!.IsCharacterNPC ? _missionLocaleSettings.NpcCharacterName : _officerLocaleSettings.OfficerShortName)
        {
            IdentifierParameters = [speaker.LocaId]
        });
        _charName.Enabled = true;
        if (side != _previousSide)
            Place(side);
    }

    void Place(DialogueSide side)
    {
        if (_active && _sideParameter.IsPresent)
            _animator.SetParameter(_sideParameter, side == DialogueSide.Right ? AtTheRight : AtTheLeft);
    }

    /// <summary>The keyboard meets nothing that lies over a button.</summary>
    void OnPressed()
    {
        if (!_steady.TakesPresses)
            OnSkipActivated();
    }

    void OnSkipActivated()
    {
        (_textProcessed, _skipButton.Interactable) = (true, false);
        ColourTitle(_afterFirstSlideColour);
    }

    void ColourTitle(Color colour)
    {
        if (_missionName.Target != null)
            _missionName.Target.Color = colour;
    }
}
