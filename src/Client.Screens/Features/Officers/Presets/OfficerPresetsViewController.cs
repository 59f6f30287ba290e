using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>Saved crews. One is taken back to the crew's screen, where the player confirms it; the crew from there is saved here.</summary>
public class OfficerPresetsViewController : ViewController<OfficerPresetsViewContext>, IDataContextProvider
{
    const int Category = (int)SectionID.Officer_Presets;

    [Stored] OfficerPresetItemWidget _currentCrewWidget;
    [Stored] SmartScroller _smartScroller;
    [Stored] TextLocalizer _slotsCountLocalizer;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] OfficerPresetsLocaleSettings _localeSettings;

    static OfficerManager Officers => OfficerManager.Instance;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;
        CanvasContext.InfoPopupContext = new GenericInfoPopupContext { Title = _localeSettings.InfoTitleContext, Narrative = _localeSettings.InfoBodyContext };
        OnClick(_infoButton, OnInfoButtonClicked);
    }

    protected override void AboutToHide()
    {
        if (CanvasContext != null)
            CanvasContext.InfoPopupContext = null;
    }

    protected override void OnDidBindCanvasContext()
    {
        m_context.BelowDeckSlotsUnlocked = Officers.AreBelowDeckPresetSlotsUnlocked();
        Hear(ref m_context.ApplyPresetEvent, OnApplyButtonClicked);
        Hear(ref m_context.SaveCurrentCrewEvent, OnSaveButtonClicked);
        Hear(ref m_context.SaveNameEvent, OnPresetNameChanged);
        _currentCrewWidget.Present(this, OfficerPresetItemContext.GenerateContext(OfficerPresetItemContext.PresentationType.FirstItem, m_context, m_context.CurrentCrew));

        var presets = Officers.GetPresetRows((crew, slot, place, name) =>
            OfficerPresetItemContext.GenerateContext(OfficerPresetItemContext.PresentationType.MiddleItem, m_context, crew, slot, place, name)) ?? [];
        m_context.PresetsItemsContext.Clear();
        m_context.PresetsItemsContext.AddRange(presets);
        m_context.PresetsItemsContext.Add(OfficerPresetItemContext.GenerateContext(OfficerPresetItemContext.PresentationType.LastItem, m_context, null));
        SetSlotsCount(presets.Count(static preset => preset?.IsOccupied == true), presets.Length);
        _smartScroller.ClearAndGenerateContents(this, m_context.PresetsItemsContext);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        m_context.AppliedOfficersCached = null;
        _currentCrewWidget.Drop();
        _smartScroller.ClearContents();
    }

    void SetSlotsCount(int occupied, int total)
    {
        (m_context.OccupiedSlotsCount, m_context.SlotsCount) = (occupied, total);
        _slotsCountLocalizer.SetTextParameters(occupied, total);
    }

    void OnApplyButtonClicked(OfficerPresetItemContext item)
    {
        m_context.CurrentCachedItemContext = item;
        var crew = item.Officers!.Take(m_context.BelowDeckSlotsUnlocked ? OfficerPresetsViewContext.PresetCrewSizeLimit : OfficerPresetsViewContext.BridgeCrewSize).ToArray();
        var areFree = Officers.ValidateOfficersAvailableForFleet(ref crew, m_context.BaseFleetPlayerData!.ID);
        m_context.AppliedOfficersCached = crew;
        if (areFree)
            ApplyOfficersAndExitSection();
        else
            _localeSettings.ConfirmApplyMessageBoxContext.Ask(ApplyOfficersAndExitSection, () => m_context.AppliedOfficersCached = null);
    }

    /// <summary>The crew's screen seats them.</summary>
    void ApplyOfficersAndExitSection()
    {
        var storage = Sections.Storage;
        if (storage.GetState(SectionID.Officer_Assignment) is OfficerAssignmentViewContext crew && m_context.AppliedOfficersCached != null)
            crew.OfficerPresetApplied = m_context.AppliedOfficersCached;
        m_context.AppliedOfficersCached = null;
        AnalyticsSystem.PostTap("officer_presets", m_context.CurrentCachedItemContext!.SlotId.ToString(CultureInfo.InvariantCulture), "officer_presets_apply_button");
        Sections.BackButtonPressed();
    }

    void OnSaveButtonClicked(OfficerPresetItemContext item)
    {
        m_context.CurrentCachedItemContext = item;
        if (item.IsOccupied)
            _localeSettings.ConfirmOverwriteMessageBoxContext.Ask(() => SaveCrewOnSlot(item));
        else
            SaveCrewOnSlot(item);
    }

    void SaveCrewOnSlot(OfficerPresetItemContext item)
    {
        var (context, crew) = (m_context, m_context.CurrentCrew!);
        Send(item, crew, () =>
        {
            if (m_context != context)
                return;
            SetSlotsCount(context.OccupiedSlotsCount + (item.IsOccupied ? 0 : 1), context.SlotsCount);
            ShowAnew(OfficerPresetItemContext.GenerateContext(OfficerPresetItemContext.PresentationType.MiddleItem, context, crew, item.SlotId, item.OrderId, item.PresetName));
        }, null);
    }

    /// <summary>The row shows the new name already, and goes back to the old one when it is refused.</summary>
    void OnPresetNameChanged(OfficerPresetItemContext item)
    {
        m_context.CurrentCachedItemContext = item;
        var context = m_context;
        Send(item, item.Officers!, item.ConfirmName, () =>
        {
            item.TakeBackName();
            if (m_context == context)
                _smartScroller.RefreshItemWithContextIndex(item.OrderId);
        });
    }

    void ShowAnew(OfficerPresetItemContext item)
    {
        m_context.PresetsItemsContext[item.OrderId] = item;
        _smartScroller.UpdateAndRebindDataAtIndex(item.OrderId, item);
    }

    /// <summary>Sends one crew at a time: the buttons of all rows are busy meanwhile.</summary>
    static void Send(OfficerPresetItemContext item, Officer?[] crew, Action onSaved, Action? onRefused)
    {
        if (!SemaphoreManager.RaiseSemaphore(Category))
        {
            onRefused?.Invoke();
            return;
        }

        Officers.SaveOfficerPreset(item.PresetName, item.OrderId, item.SlotId, crew.Select(static officer => officer?.Id ?? 0).ToList(), new CallbackContainer<int>(
            _ =>
            {
                Done();
                onSaved();
            },
            _ =>
            {
                Done();
                onRefused?.Invoke();
            }, CallbackErrorHandling.HandleError));

        static void Done() => SemaphoreManager.ClearSemaphore(Category);
    }

    void OnInfoButtonClicked() => Popups.ShowInfoBox(m_context.InfoPopupContext!);
}
