using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.GameSettings;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Client.UI;

/// <summary>The popups that the whole game shares: one call opens each with its data. They go when their section is left.</summary>
public class UIManager : MonoSingleton<UIManager>
{
    public enum MemorySetting
    {
        PreInstantiate, KeepAfterLoad, Default
    }

    public enum State
    {
        NotLoaded, PreLoaded, Active, Sleeping, Idle
    }

    [Stored(Optional = true)] TooltipLoadAndShow _tooltipLoader;
    [Stored(Optional = true)] GenericLoadAndShowUI _itemListLoader;
    [Stored(Optional = true)] GenericLoadAndShowUI _eventRewardDetailLoader;
    [Stored(Optional = true)] GenericLoadAndShowUI _infoBoxScreen;
    [Stored(Optional = true)] GenericLoadAndShowUI _infoBoxScreenWithHyperlinks;
    [Stored(Optional = true)] GenericLoadAndShowUI _transientBoxPopup;
    [Stored(Optional = true)] GenericLoadAndShowUI _dropdownDrawer;
    [Stored(Optional = true)] GenericLoadAndShowUI _doNotSellOrSharePopup;
    [Stored(Optional = true)] GenericLoadAndShowUI _coursePromptPopup;
    [Stored(Optional = true)] GenericLoadAndShowUI _outOfWarpRangePopUp;
    [Stored] MemorySetting _highMemorySetting = MemorySetting.Default;
    [Stored] MemorySetting _lowMemorySetting = MemorySetting.Default;

    public State MyState { get; private set; }
    public TooltipLoadAndShow TooltipLoader => _tooltipLoader;
    public GenericLoadAndShowUI TransientBoxPopup => _transientBoxPopup;
    public GenericLoadAndShowUI CoursePromptPopup => _coursePromptPopup;
    public GenericLoadAndShowUI OutOfWarpRangePopup => _outOfWarpRangePopUp;

    IEnumerable<GenericLoadAndShowUI> ClosedWithTheSection =>
        new[] { _itemListLoader, _eventRewardDetailLoader, _infoBoxScreenWithHyperlinks, _infoBoxScreen, _dropdownDrawer, _doNotSellOrSharePopup }
            .Where(static loader => loader != null);

    protected override void Initialize() => Listen();

    protected override void OnDestroyed()
    {
        if (!Hub.Initialized)
            return;
        Hub.SectionManager.OnEnterSection -= OnEnterSection;
        Hub.SectionManager.OnLeaveSection -= HandleSectionLeave;
    }

    protected override void OnApplicationPrepareReload() => Listen();

    public void ResetState() => MyState = State.NotLoaded;

    public void ShowMessageBox(MessageBoxContext data) => MessageBox.Show(data);
    public void ShowMessageBox(MessageBoxContext data, Action<MessageBox.ButtonResult> callback) => MessageBox.Show(data, callback);

    public void ShowIncompleteFeatureMessageBox(string featureName, Action<MessageBox.ButtonResult> callback) =>
        MessageBox.ShowIncompleteFeatureMessageBox(featureName, callback);

    public void ShowTransientBox(TransientBoxContext data) => _transientBoxPopup.LoadAndShowWithContext(data);

    public void ShowTransientBox(LocaleTextContext textContext)
    {
        var box = new TransientBoxContext();
        box.Message.Message = textContext;
        ShowTransientBox(box);
    }

    public void ShowTransientBox(string identifier, string category) =>
        ShowTransientBox(new LocaleTextContext(identifier, category, true, false, true, false, 2));

    public void ShowInfoBox(IMutableTitle context) => _infoBoxScreen.LoadAndShowWithContext(context);
    public void ShowInfoBoxWithHyperlinks(GenericInfoPopupContext context) => _infoBoxScreenWithHyperlinks.LoadAndShowWithContext(context);

    public void ShowInventory<T>(RewardableItemListContext<T> context) => _itemListLoader.LoadAndShowWithContext(context);
    public void ShowInventory<T>(LocaleTextContext title, LocaleTextContext subtitle, List<T> itemList) => ShowInventory(List(title, subtitle, itemList));
    public void ShowEventInventory<T>(RewardableItemListContext<T> context) => _eventRewardDetailLoader.LoadAndShowWithContext(context);
    public void ShowEventInventory<T>(LocaleTextContext title, LocaleTextContext subtitle, List<T> itemList) => ShowEventInventory(List(title, subtitle, itemList));

    public void ShowDoNotSellOrSharePopup(DoNotSellOrSharePopupContext context)
    {
        if (_doNotSellOrSharePopup == null)
            Debug.LogError($"{GetType().Name}::DoNotSellOrSharePopup not set, cannot show!");
        else
            _doNotSellOrSharePopup.LoadAndShowWithContext(context);
    }

    public void ShowDropdownDrawer(DropdownDrawerDataContext context) => _dropdownDrawer.LoadAndShowWithContext(context);
    public void HideDropdownDrawer() => _dropdownDrawer.Hide();
    public bool IsDropdownDrawerShowing() => _dropdownDrawer != null && _dropdownDrawer.IsShownOrShowing;

    public bool CanPreInstantiate() => QualityManager.Instance.AllowPreInstantiate
        && (QualityManager.Instance.IsLowMemoryDevice ? _lowMemorySetting : _highMemorySetting) == MemorySetting.PreInstantiate;

    /// <summary>The tooltip, so that the first one comes at once.</summary>
    public void PreInstantiate()
    {
        if (_tooltipLoader != null)
            _tooltipLoader.PreInstantiate();
    }

    public bool PreInstantiateInProgress() => _tooltipLoader != null && _tooltipLoader.Resource.IsLoading;

    static RewardableItemListContext<T> List<T>(LocaleTextContext title, LocaleTextContext subtitle, List<T> items) =>
        new() { RewardableItemList = items, Title = title, Narrative = subtitle };

    void Listen()
    {
        if (!Hub.Initialized)
            return;
        Hub.SectionManager.OnEnterSection += OnEnterSection;
        Hub.SectionManager.OnLeaveSection += HandleSectionLeave;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (!CanPreInstantiate())
            return CheckFeedback.Ignore;
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && Sections.Utils.IsEnteringGameSessionStartSection(phase, status))
            PreInstantiate();
        return phase == SectionEnterPhases._02_CheckIfAllReadyForActivation && PreInstantiateInProgress() ? CheckFeedback.NotOk : CheckFeedback.Ignore;
    }

    CheckFeedback HandleSectionLeave(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate)
            foreach (var loader in ClosedWithTheSection)
                if (loader.IsLoaded)
                    loader.Hide();
        return CheckFeedback.Ignore;
    }
}
