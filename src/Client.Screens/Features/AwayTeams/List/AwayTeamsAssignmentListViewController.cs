using Standard_Assets.Vantro.Shared;
using Flags = Vantro.Orvex.AwayTeams.AssignmentListDataContext.DirtyFlagsConsts;

namespace Vantro.Orvex.AwayTeams;

/// <summary>The tab of the missions that tells what officers can be sent out for, who is away, and when there is something else.</summary>
public class AwayTeamsAssignmentListViewController : ViewController<MissionContext>, IDataContextProvider
{
    static readonly int State = NameHash.Of("State"), LoadingStatus = NameHash.Of("LoadingStatus");
    static readonly BundleGroupConfig Offers = new(ShopCategory.Away_Teams, CurrencyType.Virtual, false);

    [Stored] DynamicListContainer _assignmentsList;
    [Stored] GenericButtonWidget _refreshAssignmentsButton;
    [Stored] TooltipTrigger _refreshAssignmentsTooltip;
    [Stored] GenericButtonWidget _storeButton;
    [Stored] GenericButtonWidget _reloadButton;
    [Stored] TimerWidget _refreshTimer;
    [Stored] GenericButtonWidget _goToButton;
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] AwayTeamsLocaleSettings _awayTeamsLocaleSettings;

    AssignmentListDataContext? _list;

    enum ScreenState
    {
        Locked, Tasks, Empty
    }

    static AwayTeamsManager AwayTeams => AwayTeamsManager.Instance;

    /// <summary>The list is switched on as its tab opens.</summary>
    protected override void OnEnabled()
    {
        OnClick(_refreshAssignmentsButton, OnRefreshClicked);
        _refreshAssignmentsButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AwayTeamsManager.AwayTeamsRequestManualRefreshSemaphore, 0);
        OnClick(_storeButton, StoreButtonPressed);
        OnClick(_reloadButton, ReloadButtonClicked);
        OnClick(_goToButton, GoToButtonClicked);
        OnClick(_infoButton, ShowPopUpWithLink);
        Follow(CanvasContext?.AssignmentListDataContext);
        AwayTeams.ClearAddedAssignmentFlags();
    }

    protected override void OnDisabled() => Follow(null);

    void Follow(AssignmentListDataContext? list)
    {
        if (_list != null)
        {
            _list.DirtyFlagsObservable.Unsubscribe(ContextChangedEventHandler);
            _list.HyperlinkedInfoPopupContext.LinkClickedEvent -= HyperlinkedInfoPopupOnLinkClickedEvent;
        }

        _list = list;
        if (list == null)
        {
            _refreshTimer.Drop();
            _assignmentsList.ClearContents();
            return;
        }

        list.DirtyFlagsObservable.Subscribe(ContextChangedEventHandler);
        list.HyperlinkedInfoPopupContext.LinkClickedEvent += HyperlinkedInfoPopupOnLinkClickedEvent;
        _refreshTimer.Present(this, list.RefreshTimer);
        ShowList();
    }

    void ContextChangedEventHandler(int dirtyFlags)
    {
        if ((dirtyFlags & (Flags.FETCH_STATUS | Flags.LIST_CHANGED)) != 0)
            ShowList();
    }

    void ShowList()
    {
        var context = _list!;
        _assignmentsList.ClearAndGenerateContents(this, context.Assignments);
        _animator.SetIntegerSafe(LoadingStatus, (int)context.FetchStatus);
        _animator.SetIntegerSafe(State, (int)(!context.IsAwayTeamsUnlocked ? ScreenState.Locked : context.HasAnyAssignment ? ScreenState.Tasks : ScreenState.Empty));

        var canRefresh = context is { ManualRefreshAvailable: true, RefreshCost: not null };
        _refreshAssignmentsButton.OverrideInteractable(canRefresh);
        _refreshAssignmentsTooltip.IsInteractable = !canRefresh;
        _refreshAssignmentsTooltip.Description = !context.HasAnyAssignment ? _awayTeamsLocaleSettings.NoRefreshTooltipEmptyList
            : context.AllAssignmentsInProgress ? _awayTeamsLocaleSettings.NoRefreshTooltipAllInProgress
            : _awayTeamsLocaleSettings.NoRefreshTooltipTeamIsBack;
    }

    void OnRefreshClicked()
    {
        var (texts, context) = (_awayTeamsLocaleSettings, _list!);
        var left = context.RefreshTimer?.RemainingTime.TotalMilliseconds ?? 0;
        // The timer itself starts anew with the next list, which costs nothing.
        var due = context.RefreshTimer?.DueTime;
        var box = SettingsAsset.Create<MessageBoxContext>();
        (box.ButtonMode, box.TitleContext) = (MessageBox.ButtonLayoutMode.Custom, texts.ManualRefreshPopupTitleContext);
        box.DescriptionContext = new LocaleTextContext(texts.ManualRefreshPopupDescriptionContext)
        {
            TextParameters = [context.RefreshFrequency.TotalHours, LocaleUtilities.LocalizeTimeToDynamicDegrees(left)]
        };
        box.CustomButtonLeftKey = new GenericButtonContext { AppearanceType = ButtonAppearanceType.Secondary, MainTextContext = texts.ManualRefreshPopupCancelButtonContext };
        box.CustomButtonRightKey = new GenericButtonContext
        {
            MainTextContext = texts.ManualRefreshPopupConfirmButtonContext, LayoutType = ButtonLayoutType.LabelAndCost, ResourceData = context.RefreshCost!.Cost
        };
        box.IsStillTrue = () => due == null || DateTimeUtils.UtcNow < due;
        box.Ask(() => CostHelperUtility.Pay([context.RefreshCost], DoManualRefresh));
    }

    void DoManualRefresh()
    {
        // Something may have led the player elsewhere before the answer.
        if (_list != null)
            AwayTeams.RequestManualRefresh(Fetch("Manual Refresh Failed :: {0}"));
    }

    void ReloadButtonClicked() => AwayTeams.RequestAssignmentsList(Fetch("Reload of List Data Failed :: {0}"));

    /// <summary>The list shows that it is being fetched, until it is there.</summary>
    CallbackContainer<ReactiveList<AwayAssignmentInstance>> Fetch(string failure)
    {
        var context = _list!;
        context.SetFetchStatus(DataStatus.Loading);
        return new CallbackContainer<ReactiveList<AwayAssignmentInstance>>(_ => context.SetFetchStatus(DataStatus.Done), error =>
        {
            context.SetFetchStatus(DataStatus.Error);
            Debug.LogErrorFormat(failure, error?.Message);
        }, CallbackErrorHandling.HandleError);
    }

    void ShowPopUpWithLink() => Popups.ShowInfoBoxWithHyperlinks(_list!.HyperlinkedInfoPopupContext);

    static void HyperlinkedInfoPopupOnLinkClickedEvent(string link) => OrvexApp.Follow(link);
    static void GoToButtonClicked() => SectionID.Starbase_ModuleDetails.Enter(ModuleIDConsts.AwayTeamsBuildingId);
    static void StoreButtonPressed() => SectionID.Shop_List.Enter(Offers);
}
