using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ShipScrapping;

/// <summary>The scrapyard: the player's ships, and the one that is being taken apart.</summary>
public class ShipScrappingListViewController : ViewController<ShipScrappingListSectionContext>, IDataContextProvider, IActionForwarder
{
    const float Middle = 0.5f;

    static readonly int ShipsAvailable = NameHash.Of("ShipsAvailable");
    static readonly int Loading = NameHash.Of("Loading");
    static readonly int HasInProgressScrappingJob = NameHash.Of("HasInProgressScrappingJob");
    static readonly int IsActiveJobComplete = NameHash.Of("IsActiveJobComplete");

    [Stored] SmartScrollerBase _itemListContainer;
    [Stored] SortWidgetReborn _sortWidget;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] MessageBoxContext _infoMessageBoxContext;

    /// <summary>A ship's picture can't be had. The player leaves and may come again.</summary>
    [Stored] MessageBoxContext _errorMessageBoxContext;
    [Stored] HullSpecPassthroughWidget _hullSpecWidget;
    [Stored] ActionableJobWidget _scrapJobWidget;
    [Stored] Animator _animator;

    /// <summary>Those that the list has made so far. They show one ship after the other.</summary>
    readonly HashSet<ShipScrappingListItemWidget> _rows = [];
    (int, SortDirection) _order;

    IActionHandler IActionForwarder.Actions => Hub.JobsManager;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        Hear(ref ShipScrappingEvents.OnShipScrappingItemLoaded, OnScrappingListItemLoaded);
        Hear(ref ShipScrappingEvents.OnShipScrappingItemFailedLoad, OnScrappingListItemFailedLoad);
        Hear(ref CanvasContext.FleetsChangedEvent, ShowShips);
        Hear(ref CanvasContext.JobChangedEvent, ShowJob);
        Hear(ref _itemListContainer.OnDidBindAction, OnItemBound);
        OnClick(_infoButton, OnInfoButtonActivated);
        _sortWidget.Present(this, CanvasContext.SortComparer);
        ShowShips();
        ShowJob();
    }

    protected override void AboutToHide()
    {
        _sortWidget.Drop();
        _scrapJobWidget.Drop();
        _hullSpecWidget.Drop();
    }

    public void ShowRewardsPreview(GenericRewardContext preview) => CanvasContext.ScrappingSectionDirector!.ShowRewardsPreview(preview);

    void ShowShips()
    {
        var ships = CanvasContext.Fleets;
        _animator.SetBoolSafe(ShipsAvailable, ships.Count > 0);
        _animator.SetBoolSafe(Loading, ships.Count > 0);
        _itemListContainer.Refill(this, ships);
        var order = (CanvasContext.SortComparer!.SelectedSortingOptionIndex, CanvasContext.SortComparer.SelectedSortDirection);
        if (CanvasContext.FocusListId >= 0)
            _itemListContainer.TryScrollToIndex(CanvasContext.FocusListId, Middle, Middle, 0, null);
        else if (order != _order)
            _itemListContainer.TryScrollToIndex(0, 0, 0, 0, null);
        (_order, CanvasContext.FocusListId) = (order, -1);
    }

    void ShowJob()
    {
        var job = CanvasContext.ScrappingJob as Job;
        _animator.SetBoolSafe(HasInProgressScrappingJob, job != null);
        _animator.SetBoolSafe(IsActiveJobComplete, job is { State: JobState.Complete });
        _scrapJobWidget.Present(this, job);
        _hullSpecWidget.Present(this, job?.ScrapyardParams is { } scrap ? SpecManager.Instance.GetHull(scrap.HullId) : null);
    }

    void OnItemBound(IDataContextReceiver item, int index)
    {
        _rows.Add((ShipScrappingListItemWidget)item);
        EndLoading();
    }

    void OnScrappingListItemLoaded(AssetBundleResource? picture) => EndLoading();

    void EndLoading()
    {
        if (!_rows.Any(static row => row.IsLoading))
            _animator.SetBoolSafe(Loading, false);
    }

    /// <summary>Tells once, however many fail.</summary>
    void OnScrappingListItemFailedLoad(AssetBundleResource picture, string error)
    {
        ShipScrappingEvents.OnShipScrappingItemFailedLoad -= OnScrappingListItemFailedLoad;
        _errorMessageBoxContext.OnSelection = static _ => SectionManager.GoBack();
        _errorMessageBoxContext.ShowInTurn();
    }

    void OnInfoButtonActivated() => MessageBox.Show(_infoMessageBoxContext);
}
