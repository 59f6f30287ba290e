using System;

namespace Vantro.Orvex.Combat;

/// <summary>One of several fleets in the list of its side. A fleet that can't take part says so when it is tapped.</summary>
public class TargetRowWidget : Widget<TargetData>
{
    public enum State
    {
        Ship, Station, ShipDestroyed, StationDestroyed, UnableToDefend
    }

    static readonly int _stateAnimatorHash = NameHash.Of("state");

    [Stored(Optional = true)] TextLocalizer? _orderNumberField;
    [Stored] TextLocalizer _shipNameAndLevelField;
    [Stored(Optional = true)] TextLocalizer? _playerName;
    [Stored] TextLocalizer _starbaseName;
    [Stored] ShipStrengthWidget _strengthWidget;
    [Stored] OfficerWidget _captainWidget;
    [Stored] Animator _animator;
    [Stored(Optional = true)] TextLocalizer? _sentinelCountLabel;
    [Stored] ImageResourceLoader _imageResourceLoader;
    [Stored] StatGroupWidget _healthWidget;

    // On the side of the fleet's owner.
    [Stored] TooltipTrigger _toolTipLeft;
    [Stored] TooltipTrigger _toolTipRight;

    readonly LocaleTextContext _shipNameContext = new("ship_name_{0}", "ships");
    Button? _button;
    SelectableDisplayElement? _selectableListItem;
    MultiTargetInfoWidget? _parentWidget;

    State currentState => m_context.IsStarbase ? State.Station : m_context.IsAvailable ? State.Ship : State.UnableToDefend;

    /// <summary>Tells how the ship came out of the battle.</summary>
    State endState => m_context.FleetState == FleetState.Destroyed
        ? m_context.IsStarbase ? State.StationDestroyed : State.ShipDestroyed
        : m_context.IsStarbase ? State.Station : State.Ship;

    protected override void OnCreated()
    {
        _button = GetComponent<Button>();
        _selectableListItem = GetComponent<SelectableDisplayElement>();
    }

    protected override void OnDidBindContext()
    {
        StopListening();
        _parentWidget = DataProvider as MultiTargetInfoWidget;
        if (_parentWidget != null)
            _parentWidget.CompareData += RefreshAppearance;
        _strengthWidget.Present(DataProvider, m_context);
        var captain = m_context.Captain is { Id: > 0 } known ? known : null;
        _captainWidget.SetShown(captain != null);
        _captainWidget.Present(DataProvider, captain);
        if (!m_context.IsAvailable && _button != null)
            _button.Clicked.Add(UnavailableClicked);
        _toolTipLeft.Enabled = false;
        _toolTipRight.Enabled = false;
        if (_playerName != null)
            _playerName.SetTextParameters(m_context.User?.Name ?? "");
    }

    protected override void OnAboutToReleaseContext()
    {
        StopListening();
        _strengthWidget.Drop();
        _captainWidget.Drop();
        _healthWidget.Drop();
        _imageResourceLoader.Clear(false);
    }

    protected override void SetWidgetData()
    {
        if (_orderNumberField != null)
            _orderNumberField.SetTextParameters((_selectableListItem == null ? -1 : _selectableListItem.InstanceIdentifier) + 1L);
        var isShip = m_context is { IsStarbase: false, TargetLost: false, Hull: not null };
        _shipNameAndLevelField.SetShown(isShip);
        if (isShip)
            _shipNameAndLevelField.SetTextParameters(new LocaleTextContext(_shipNameContext) { IdentifierParameters = [m_context.Hull!.IdRefs.LocaId] }, GetShipLevel());
        _starbaseName.SetShown(m_context.IsStarbase);

        var isComparing = _parentWidget != null && _parentWidget.ComparingData;
        _animator.SetIntegerSafe(_stateAnimatorHash, (int)(isComparing ? endState : currentState));
        if (_sentinelCountLabel != null)
            _sentinelCountLabel.SetTextParameters(m_context.SentinelCount);
        _healthWidget.Present(DataProvider, m_context);
        if (isComparing)
            _healthWidget.Compare(m_context.StatComparison);
        _imageResourceLoader.Set(m_context.IsStarbase ? FindStation() : ShipPictures.Find(m_context.Ship), false);
    }

    /// <summary>The station's model, which grows with its docks.</summary>
    AssetBundleResource? FindStation() =>
        AssetDefinition.Find<StarbaseDefinition>(0)?.GetResourceForDrydockCount(Math.Max(1, m_context.DrydockCount));

    double GetShipLevel() => m_context.GetStat(StatType.Level).CurrentValue is var level and not -1 ? level : m_context.Ship?.Level ?? -1;

    void UnavailableClicked()
    {
        var tooltip = m_context.IsPlayer ? _toolTipRight : _toolTipLeft;
        if (tooltip == null)
            return;
        tooltip.Enabled = tooltip.IsInteractable = true;
        tooltip.OnPointerClick(null);
    }

    void StopListening()
    {
        if (_parentWidget != null)
            _parentWidget.CompareData -= RefreshAppearance;
        _parentWidget = null;
        if (_button != null)
            _button.Clicked.Remove(UnavailableClicked);
    }
}
