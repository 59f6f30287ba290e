using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>A side of several fleets: their sum, the list of them, or the one that the player has chosen from it.</summary>
public class MultiTargetInfoWidget : TargetInfoWidgetBase<BattleTargetData>, IDataContextProvider
{
    public enum State
    {
        Stats, ShipList, ShipView
    }

    static readonly int _stateAnimatorHash = NameHash.Of("State");

    [Stored] ScanTargetViewController _scanTargetController;
    [Stored] TargetInfoWidget _singleTargetInfoWidget;
    [Stored] GenericButtonWidget _previousFleetButton;
    [Stored] GenericButtonWidget _nextFleetButton;
    [Stored] GenericButtonWidget _backButton;
    [Stored] Animator _stateAnimator;
    [Stored] SelectableList _selectableList;
    [Stored] TextLocalizer _shipHeaderLabel;
    [Stored(Optional = true)] SceneObject? _starbaseIcon;
    [Stored(Optional = true)] TextLocalizer? _sentinelCountLabel;

    /// <summary>The player's side.</summary>
    [Stored] bool _isPlayer;
    [Stored] TextLocalizer _selectedIndexLabel;

    readonly List<TargetData> _displayedTargetData = [];
    bool _comparing;

    /// <summary>From now on the end of the battle is shown beside its beginning.</summary>
    public HubEvent CompareData;

    public bool ComparingData => _comparing;

    public override TargetData? UserTargetData => _fleetCount < 1 ? null : _fleets[0].IsArmadaBattleFleet ? m_context.ArmadaLeaderTargetData : _fleets[0];
    public override IStatData? StatProvider => _isPlayer ? m_context.TotalPlayerFleetStats : m_context.TotalTargetFleetStats;

    TargetData[] _fleets => _isPlayer ? m_context.PlayerFleets : m_context.TargetFleets;
    int _fleetCount => _isPlayer ? m_context.AvailablePlayerFleetCount : m_context.AvailableTargetFleetCount;
    int _availableFleetCount => _isPlayer ? m_context.AvailableNonStarbasePlayerFleetCount : m_context.AvailableNonStarbaseTargetFleetCount;
    TargetData? _currentlySelectedFleet => _isPlayer ? m_context.SelectedPlayerFleet : m_context.SelectedTargetFleet;
    int _currentlySelectedIndex => _isPlayer ? m_context.SelectedPlayerFleetIndex : m_context.SelectedTargetFleetIndex;
    State _currentState => _scanTargetController.IsInfoShowing ? State.Stats : _currentlySelectedFleet != null ? State.ShipView : State.ShipList;

    public override void ToggleInfo(bool state)
    {
        _singleTargetInfoWidget.ToggleInfo(state);
    }

    public void CompareStats()
    {
        if (m_context == null)
            return;

        _comparing = true;
        CompareData.Raise();
        if (_currentlySelectedFleet is { } selected)
            _singleTargetInfoWidget.CompareStats(selected.StatComparison);
    }

    public void UnloadShipImages() => _selectableList.ClearContents();

    public void PreviousFleet()
    {
        if (_currentlySelectedIndex > 0)
            Select(_currentlySelectedIndex - 1);
    }

    /// <summary>Leads from the list to the first one.</summary>
    public void NextFleet()
    {
        if (_currentlySelectedIndex < _fleetCount - 1)
            Select(_currentlySelectedIndex + 1);
    }

    public void Back() => Select(-1);

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        StopListening();
        SetIndex(-1);
        Hear(ref BattleTargetData.TargetLostEvent, RefreshAppearance);
        Hear(ref BattleTargetData.Updated, OnUpdated);
        OnClick(_previousFleetButton, PreviousFleet);
        OnClick(_nextFleetButton, NextFleet);
        OnClick(_backButton, Back);
        _scanTargetController.InfoShowStateChangedEvent += OnInfoShowStateChanged;
        _selectableList.SelectedElementChangedEvent += OnElementSelected;
        _comparing = false;
        FillList();
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        StopListening();
        _comparing = false;
        _displayedTargetData.Clear();
    }

    protected override void SetWidgetData()
    {
        var selected = _currentlySelectedFleet;
        _stateAnimator.SetIntegerSafe(_stateAnimatorHash, (int)_currentState);
        _singleTargetInfoWidget.SetShown(selected != null);
        _scanTargetController.SetInfoEnabled(selected is { IsStarbase: false });
        if (selected != null)
            ShowSelected(selected);
        else
            _shipHeaderLabel.SetTextParameters(_availableFleetCount);
        _selectedIndexLabel.SceneObject.SetActive(selected != null);
        _scanTargetController.UpdateScreenLoader();
        if (_starbaseIcon != null)
            _starbaseIcon.SetActive(selected is { IsStarbase: true });
        _backButton.OverrideInteractable(selected != null);
        _previousFleetButton.OverrideInteractable(_currentlySelectedIndex > 0);
        _nextFleetButton.OverrideInteractable(_currentlySelectedIndex < _fleetCount - 1);
    }

    void ShowSelected(TargetData selected)
    {
        if (_singleTargetInfoWidget.Context?.TargetData != selected)
            _singleTargetInfoWidget.Present(this, new TargetDataContext(selected, BattleType.BASE, false));
        if (_comparing)
            _singleTargetInfoWidget.CompareStats(selected.StatComparison);

        var shown = selected.IsAvailable ? selected : null;
        if (_isPlayer)
            _scanTargetController.ScreenLoader?.LoadLeft(shown);
        else
            _scanTargetController.ScreenLoader?.LoadRight(shown);
        if (_sentinelCountLabel != null)
            _sentinelCountLabel.SetTextParameters(selected.SentinelCount);
        _selectedIndexLabel.SetTextParameters(_currentlySelectedIndex + 1, _fleetCount);
    }

    /// <summary>Whoever defends a station comes with its scan.</summary>
    void OnUpdated()
    {
        if (_displayedTargetData.Count == _fleetCount)
            return;
        FillList();
        RefreshAppearance();
    }

    void FillList()
    {
        _displayedTargetData.Clear();
        for (var i = 0; i < _fleetCount; i++)
            _displayedTargetData.Add(_fleets[i]);
        if (_displayedTargetData.Count == 0)
            _selectableList.ClearContents();
        else
            _selectableList.ClearAndGenerateContents(this, _displayedTargetData);
    }

    void OnElementSelected(int index, object? selection)
    {
        if (index >= 0 && index < _fleets.Length && _fleets[index].IsAvailable)
            SetIndex(index);
        RefreshAppearance();
    }

    void OnInfoShowStateChanged(bool isShowing) => RefreshAppearance();

    void Select(int index)
    {
        SetIndex(index);
        RefreshAppearance();
    }

    void SetIndex(int index)
    {
        if (_isPlayer)
            m_context.SetSelectedPlayerFleetIndex(index);
        else
            m_context.SetSelectedTargetFleetIndex(index);
    }

    void StopListening()
    {
        _scanTargetController.InfoShowStateChangedEvent -= OnInfoShowStateChanged;
        _selectableList.SelectedElementChangedEvent -= OnElementSelected;
    }
}
