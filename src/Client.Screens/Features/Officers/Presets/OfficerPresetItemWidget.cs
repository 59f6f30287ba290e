using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>One crew of the list: who it is, how well they go together, and what can be done with it.</summary>
public class OfficerPresetItemWidget : Widget<OfficerPresetItemContext>
{
    const int NameLimit = 18;

    static readonly int StateHash = NameHash.Of("state");
    static readonly int BdoLockedHash = NameHash.Of("bdo_Locked");

    [Stored] Animator _animator;
    [Stored] FleetOfficersWidget _fleetOfficersWidget;
    [Stored] TextLocalizer _presetName;

    /// <summary>The group of the captain.</summary>
    [Stored] TextLocalizer _crewName;
    [Stored] GenericButtonWidget _applyButton;
    [Stored] GenericButtonWidget _saveButton;
    [Stored] GenericButtonWidget _editButton;

    /// <summary>What the officer on that side adds to the captain's manoeuvre.</summary>
    [Stored] TextLocalizer _synergyTextLeft;

    /// <inheritdoc cref="_synergyTextLeft"/>
    [Stored] TextLocalizer _synergyTextRight;
    [Stored] OfficerWidget[] _bdoWidgets = [];
    [Stored] GenericButtonWidget _bdoPopupButton;
    [Stored] GenericButtonWidget _bdoPopupCloseButton;
    [Stored] DynamicListContainer _bdoOfficersContainer;
    [Stored] SceneObject _bdoPopupHolder;
    [Stored] GenericLoadAndShowUI _inputFieldPopup;
    [Stored] OfficerPresetsLocaleSettings _officerPresetsLocaleSettings;
    [Stored] OfficerAssignmentLocaleSettings _officerAssignmentLocaleSettings;

    enum State
    {
        UnlockMore, Empty, Occupied, CurrentCrew
    }

    protected override void OnCreated()
    {
        _applyButton.SubscribeToOnClick(() => m_context?.TriggerApplyPresetEvent());
        _saveButton.SubscribeToOnClick(() => m_context?.TriggerSaveCrewEvent());
        _editButton.SubscribeToOnClick(OnEditNameButtonClicked);
        foreach (var button in new[] { _saveButton, _editButton })
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.Officer_Presets, 0);
        _bdoPopupButton.SubscribeToOnClick(OnBdoPopupButtonClicked);
        _bdoPopupCloseButton.SubscribeToOnClick(() => CloseBelowDeck());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            SetAnimator();
    }

    protected override void OnAboutToReleaseContext()
    {
        _fleetOfficersWidget.Drop();
        foreach (var tile in _bdoWidgets)
            tile.Drop();
        _bdoOfficersContainer.ClearContents();
        _bdoPopupHolder.SetActive(false);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var crew = m_context.SyntheticFleetPlayerData;
        _fleetOfficersWidget.Present(DataProvider, crew);
        for (var i = 0; i < _bdoWidgets.Length; i++)
        {
            var officer = BelowDeck().ElementAtOrDefault(i);
            _bdoWidgets[i].SetShown(officer != null);
            _bdoWidgets[i].Present(DataProvider, officer);
        }

        _bdoPopupButton.SetShown(BelowDeck().Any(static officer => officer != null));
        _crewName.SetShown(crew?.Captain?.Spec != null);
        if (crew?.Captain?.Spec is { } captain)
            _crewName.SetIdentifierParams((long)captain.SynergyId);
        _applyButton.OverrideInteractable(m_context.Officers?.Any(static officer => officer != null && (officer.State == OfficerState.Unassigned || OfficerManager.CanChangeShips(officer))) == true);
        _saveButton.OverrideInteractable(m_context.IsSaveAvailable);
        SetPresetName();
        SetAnimator();
        ShowSynergy(_synergyTextLeft, crew?.Captain?.CaptainsManeuver, crew?.LeftSynergyLevel ?? SynergyLevel.None);
        ShowSynergy(_synergyTextRight, crew?.Captain?.CaptainsManeuver, crew?.RightSynergyLevel ?? SynergyLevel.None);
    }

    void ShowSynergy(TextLocalizer label, SynergyBuffData? maneuver, SynergyLevel level)
    {
        label.SetShown(maneuver != null && level != SynergyLevel.None);
        if (maneuver != null && level != SynergyLevel.None)
            label.SetContext(_officerAssignmentLocaleSettings.GainOf(maneuver, level));
    }

    IEnumerable<Officer?> BelowDeck() =>
        m_context.SyntheticFleetPlayerData?.FleetOfficersWithLockedCrew.Skip(OfficerPresetsViewContext.BridgeCrewSize) ?? [];

    void SetPresetName() => _presetName.SetContext(
        m_context.Presentation == OfficerPresetItemContext.PresentationType.FirstItem ? _officerPresetsLocaleSettings.CurrentCrewLabelTextContext
        : m_context.PresetName != "" ? new LocaleTextContext(_officerPresetsLocaleSettings.OverwrittenNameContext) { TextParameters = [new Verbatim(m_context.PresetName)] }
        : new LocaleTextContext(_officerPresetsLocaleSettings.PresetLabelTextContext) { TextParameters = [m_context.OrderId + 1] });

    void SetAnimator()
    {
        _animator.SetBoolSafe(BdoLockedHash, !m_context.BelowDeckSlotsUnlocked);
        _animator.SetIntegerSafe(StateHash, (int)(m_context.Presentation switch
        {
            OfficerPresetItemContext.PresentationType.FirstItem => State.CurrentCrew,
            OfficerPresetItemContext.PresentationType.LastItem => State.UnlockMore,
            _ => m_context.IsOccupied ? State.Occupied : State.Empty
        }));
    }

    void OnBdoPopupButtonClicked()
    {
        _bdoOfficersContainer.ClearAndGenerateContents(DataProvider, BelowDeck().Where(static officer => officer != null).ToList());
        _bdoPopupHolder.SetActive(true);
        Hear(ref ScreenManager.ClosingOnBack, CloseBelowDeck);
    }

    bool CloseBelowDeck()
    {
        var wasOpen = _bdoPopupHolder.ActiveSelf;
        _bdoPopupHolder.SetActive(false);
        return wasOpen;
    }

    void OnEditNameButtonClicked()
    {
        if (m_context == null)
            return;
        _inputFieldPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
        {
            TitleLocaleContext = _officerPresetsLocaleSettings.UserPresetNameContext, InputText = m_context.PresetName, CharacterLimit = NameLimit,
            PlaceHolderText = LocaleUtilities.Localize(_officerPresetsLocaleSettings.EditPresetNamePlaceholdingContext, false, false), OnConfirmed = EditNameConfirmClicked
        });
    }

    /// <summary>A preset without a name is called by its place again.</summary>
    void EditNameConfirmClicked(string presetName)
    {
        if (m_context == null)
            return;
        m_context.TriggerSaveNameEvent(presetName.Trim());
        SetPresetName();
    }
}
