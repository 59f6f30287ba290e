using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>A part of a ship, what it can grow into, and what that costs.</summary>
public class ComponentUpgradeContext : IReactiveObservable
{
    public const int UpgradedFlag = 1;

    Ship? _ship;
    bool _isUpgraded;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>The part's place in the ship's list of parts.</summary>
    public int SlotIndex { get; set; }

    /// <summary>The part's place on the screen.</summary>
    public int VisualSlotIndex { get; set; }
    public ComponentSpec? Spec { get; set; }
    public ComponentSpec? UpgradeSpec { get; set; }
    public IList<ResourceCostData>? UpgradeCost { get; set; }

    public Ship? Ship
    {
        get => _ship;
        set
        {
            if (_ship == null && value != null)
            {
                _ship = value;
                _isUpgraded = IsUpgradeUnavailable;
            }

            _ship = value;
        }
    }

    public bool HasUpgradeCosts => UpgradeCost is { Count: > 0 };

    /// <summary>Whether the part belongs to a later tier already, or there is nothing better.</summary>
    public bool IsUpgradeUnavailable => Spec?.Tier > _ship?.Tier || !HasUpgradeCosts;

    /// <summary>Reading it tells listeners when it has changed.</summary>
    public bool IsUpgraded
    {
        get
        {
            if (_isUpgraded != IsUpgradeUnavailable)
            {
                _isUpgraded = !_isUpgraded;
                DirtyFlagsObservable.SetFlag(UpgradedFlag);
            }

            return _isUpgraded;
        }
    }

    public override string ToString() =>
        $"[ComponentUpgradeContext] Index: {SlotIndex} Slot: {VisualSlotIndex}, Spec: {Spec}, Ship: {_ship}, ComponentSpec: {UpgradeSpec}, UpgradeCost Count: {UpgradeCost?.Count ?? 0}";
}
