namespace Vantro.Orvex.Officers;

/// <summary>Leads from one officer to the next in the order of the roster: by arrows, by a flick, or by a tap on a face below.</summary>
public class OfficerPager : ViewController<OfficerInventorySectionContext>, IDataContextProvider
{
    const float Middle = 0.5f;
    const float ScrollTime = 0.2f;

    [Stored] Button _previous;
    [Stored] Button _next;
    [Stored] SwipeController _flick;
    [Stored] SelectableList _faces;
    [Stored] CarouselId _officersCarouselId = CarouselId.Officers;

    protected override void AboutToShow()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnContextUpdated, InventorySectionContext.DirtyFlags.Selection);
        OnClick(_previous, Previous);
        OnClick(_next, Next);
        Hear(ref _flick.OnSwipeEvent, OnFlick);
        _faces.ClearAndGenerateContents(this, CanvasContext.InventoryItemList);
        Hear(ref _faces.SelectedElementChangedEvent, OnFacePicked);
        ShowPlace(0);
    }

    void Previous() => Turn(-1);
    void Next() => Turn(1);
    void OnFlick(SwipeController.Direction direction) => Turn(direction == SwipeController.Direction.Left ? 1 : -1);

    void Turn(int step)
    {
        var index = CanvasContext.CurrentIndex + step;
        if (index >= 0 && index < CanvasContext.ListCount)
            CanvasContext.CurrentIndex = index;
    }

    void OnFacePicked(int index, object? item)
    {
        if (index >= 0)
            CanvasContext.CurrentIndex = index;
    }

    void OnContextUpdated(int flags) => ShowPlace(ScrollTime);

    void ShowPlace(float scrollTime)
    {
        var index = CanvasContext.CurrentIndex;
        _previous.SetShown(index > 0);
        _next.SetShown(index < CanvasContext.ListCount - 1);
        _faces.SelectElement(index);
        _faces.TryScrollToIndex(index, Middle, Middle, scrollTime, null);
        CarouselIndexPositionManager.Instance.AddCarouselIndexPosition(_officersCarouselId, index, true);
    }
}
