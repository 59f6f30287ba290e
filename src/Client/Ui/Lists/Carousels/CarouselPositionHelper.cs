namespace Vantro.Client.CarouselPosition;

/// <summary>Opens a list where the player left it.</summary>
public class CarouselPositionHelper : Behaviour
{
    [Stored] CarouselId _carouselId;
    [Stored] bool _restoreIndex = true;
    [Stored] SmartScrollerBase _smartScroller;
    [Stored] int _defaultIndex;
    [Stored] bool _clearStorageWhenSet;
    [Stored] bool _storeSelectedIndex = true;

    /// <summary>In a carousel with many selections, what counts is the item whose action was triggered.</summary>
    [Stored(Optional = true)] SelectableListBase? _selectableList;
    [Stored] bool _overwriteExistingValue = true;

    bool _started;

    /// <summary>What was remembered when the list was left. As long as nobody has stored another place since, the list itself knows best.</summary>
    int? _left;

    public CarouselId CarouselId { get => _carouselId; set => _carouselId = value; }

    static CarouselIndexPositionManager Memory => CarouselIndexPositionManager.Instance;
    int? Stored => Memory.TryGetCarouselIndexPosition(_carouselId, out var index) ? index : null;

    protected override void OnStarted()
    {
        SetCarouselPosition();
        _started = true;
    }

    protected override void OnEnabled()
    {
        if (_started && _left != Stored)
            SetCarouselPosition();
        if (!_storeSelectedIndex)
            return;

        if (_selectableList == null)
            Debug.LogError("[CarouselPositionHelper] Helper is set to store selected index but no selectable list is referenced!");
        else if (_selectableList is MultiSelectableList)
            Hear(ref _selectableList.ElementActionTriggeredEvent, OnSelected);
        else
            Hear(ref _selectableList.SelectedElementChangedEvent, OnSelected);
    }

    protected override void OnDisabled() => _left = Stored;

    public void StoreCarouselPosition(int index) => Memory.AddCarouselIndexPosition(_carouselId, index, _overwriteExistingValue);

    /// <summary>Serves lists whose rows lead away in several ways: on the way back the same rows are in sight. Call it before the list is emptied.</summary>
    public void StoreWhatIsSeen()
    {
        if (_smartScroller.GetMiddleIndex() is >= 0 and var index)
            StoreCarouselPosition(index);
    }

    /// <summary>Forgets where the player was.</summary>
    public void BeginAnew()
    {
        Memory.ClearCarouselIndexPosition(_carouselId);
        RestoreCarouselPosition();
    }

    public void RestoreCarouselPosition() => RestoreCarouselPosition(_defaultIndex);

    public void RestoreCarouselPosition(int fallback)
    {
        _smartScroller.SetStartingPositionIndex(Memory.TryGetCarouselIndexPosition(_carouselId, out var index) ? index : fallback);
        if (_clearStorageWhenSet)
            Memory.ClearCarouselIndexPosition(_carouselId);
    }

    public void SetCarouselPosition()
    {
        if (_restoreIndex)
            RestoreCarouselPosition();
    }

    public void SetScrollerStartingIndexPosition(int index) => _smartScroller.SetStartingPositionIndex(index);

    void OnSelected(int index, object? item)
    {
        if (_storeSelectedIndex)
            StoreCarouselPosition(index);
    }
}
