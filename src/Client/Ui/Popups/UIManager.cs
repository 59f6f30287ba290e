using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// The popups that the whole game shares: one call opens each with its data. Most go when their section is left. Whole screens of
/// rewards are sections, and wait while another change is under way.
/// </summary>
public partial class UIManager : MonoSingleton<UIManager>
{
    public enum MemorySetting
    {
        PreInstantiate, KeepAfterLoad, Default
    }

    public enum State
    {
        NotLoaded, PreLoaded, Active, Sleeping, Idle
    }

    [Stored] TooltipLoadAndShow _tooltipLoader;
    [Stored] InteractionEffectLoadAndShow _interactionEffectLoader;
    [Stored] GenericLoadAndShowUI _itemDetailLoader;
    [Stored] GenericLoadAndShowUI _inventoryItemUsePopup;
    [Stored] GenericLoadAndShowUI _rewardsPreviewScreen;
    [Stored] GenericLoadAndShowUI _infoBoxScreen;
    [Stored] GenericLoadAndShowUI _infoBoxScreenWithHyperlinks;
    [Stored] GenericLoadAndShowUI _stationWarningLoadAndShow;
    [Stored] GenericLoadAndShowUI _nonConvertibleResourcePopup;
    [Stored] GenericLoadAndShowUI _jobQueueFullLoadAndShow;
    [Stored] GenericLoadAndShowUI _coursePromptPopup;
    [Stored] GenericLoadAndShowUI _serviceActivationPopup;
    [Stored] GenericLoadAndShowUI _relocationPopUp;
    [Stored] GenericLoadAndShowUI _rewardPreviewTwoList;
    [Stored] GenericLoadAndShowUI _officerDetailPopup;
    [Stored] GenericLoadAndShowUI _actionPromptLoadAndShow;
    [Stored] GenericLoadAndShowUI _unlockSlotPopup;
    [Stored] GenericLoadAndShowUI _factionComparisonList;
    [Stored] GenericLoadAndShowUI _belowDeckAbilitiesPopup;
    [Stored] GenericLoadAndShowUI _serverClashReturnHomePopup;
    [Stored] GenericLoadAndShowUI _doNotSellOrSharePopup;
    [Stored] GenericLoadAndShowUI _forbiddenTechDetailsPopup;
    [Stored] GenericLoadAndShowUI _transientBoxPopup;
    [Stored] GenericLoadAndShowUI _outOfWarpRangePopUp;
    [Stored] GenericLoadAndShowUI _dropdownDrawer;
    [Stored] MemorySetting _highMemorySetting = MemorySetting.Default;
    [Stored] MemorySetting _lowMemorySetting = MemorySetting.Default;

    public State MyState { get; private set; }

    // Features that have to say more than "open" drive these themselves.
    public TooltipLoadAndShow TooltipLoader => _tooltipLoader;
    public InteractionEffectLoadAndShow InteractionEffectLoader => _interactionEffectLoader;
    public GenericLoadAndShowUI InventoryItemUsePopup => _inventoryItemUsePopup;
    public GenericLoadAndShowUI TransientBoxPopup => _transientBoxPopup;
    public GenericLoadAndShowUI NonConvertibleResourcePopup => _nonConvertibleResourcePopup;
    public GenericLoadAndShowUI JobQueueFullLoadAndShow => _jobQueueFullLoadAndShow;
    public GenericLoadAndShowUI StationWarningLoadAndShow => _stationWarningLoadAndShow;
    public GenericLoadAndShowUI CoursePromptLoadAndShow => _coursePromptPopup;
    public GenericLoadAndShowUI ServiceActivationPopup => _serviceActivationPopup;
    public GenericLoadAndShowUI RelocationPopUp => _relocationPopUp;
    public GenericLoadAndShowUI ActionPromptLoadAndShow => _actionPromptLoadAndShow;
    public GenericLoadAndShowUI UnlockSlotPopup => _unlockSlotPopup;
    public GenericLoadAndShowUI FactionComparisonList => _factionComparisonList;
    public GenericLoadAndShowUI OutOfWarpRangePopUp => _outOfWarpRangePopUp;

    /// <summary>Whether a popup is open that the player has to answer first.</summary>
    public bool IsPopupVisible => new[] { _outOfWarpRangePopUp, _unlockSlotPopup, _actionPromptLoadAndShow, _relocationPopUp, _coursePromptPopup, _nonConvertibleResourcePopup }
        .Any(static popup => popup.IsOpen());

    static SectionManager Sections => Hub.SectionManager;

    IEnumerable<GenericLoadAndShowUI> ClosedWithTheSection =>
    [
        _relocationPopUp, _serviceActivationPopup, _jobQueueFullLoadAndShow, _officerDetailPopup, _infoBoxScreenWithHyperlinks,
        _infoBoxScreen, _rewardPreviewTwoList, _actionPromptLoadAndShow, _unlockSlotPopup, _factionComparisonList, _dropdownDrawer, _belowDeckAbilitiesPopup,
        _serverClashReturnHomePopup, _forbiddenTechDetailsPopup, _doNotSellOrSharePopup, _itemDetailLoader, _rewardsPreviewScreen
    ];

    /// <summary>Often needed, and then at once.</summary>
    IEnumerable<ILoadAndShowUI> PreInstantiated => [_tooltipLoader, _rewardPreviewTwoList];

    protected override void OnUpdate()
    {
        if (_looksUntil != null && (Touches.Count > 0 || Keyboard.Strokes.Length > 0))
            _looksUntil = 0;
        ShowPending();
    }

    protected override void OnApplicationPrepareReload()
    {
        _pending.Clear();
        _looksUntil = null;
    }

    public void ResetState() => MyState = State.NotLoaded;

    public bool CanPreInstantiate() => QualityManager.Instance.AllowPreInstantiate
        && (QualityManager.Instance.IsLowMemoryDevice ? _lowMemorySetting : _highMemorySetting) == MemorySetting.PreInstantiate;

    public void PreInstantiate()
    {
        if (_tooltipLoader is { IsLoaded: false, InProgress: false })
            _tooltipLoader.PreInstantiate();
        if (_rewardPreviewTwoList is { IsLoaded: false, InProgress: false })
            _rewardPreviewTwoList.PreInstantiate();
    }

    public bool PreInstantiateInProgress() => PreInstantiated.Any(static popup => popup.Resource is { IsLoading: true });

    protected override void Listen()
    {
        Sections.OnSectionChangeCompleted += OnSectionChangeCompletedHandler;
        SectionManager.Entering += OnEnterSection;
        SectionManager.Leaving += HandleSectionLeave;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (!CanPreInstantiate())
            return CheckFeedback.Ignore;
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && MyState == State.NotLoaded && Client.Sections.Utils.IsEnteringGameSessionStartSection(phase, status))
            PreInstantiate();
        return phase == SectionEnterPhases._02_CheckIfAllReadyForActivation && PreInstantiateInProgress() ? CheckFeedback.NotOk : CheckFeedback.Ignore;
    }

    CheckFeedback HandleSectionLeave(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionLeavePhases._02_Deactivate)
            return CheckFeedback.Ignore;

        foreach (var popup in ClosedWithTheSection)
        {
            if (popup.IsLoaded)
                popup.Hide();
        }

        return CheckFeedback.Ignore;
    }
}
