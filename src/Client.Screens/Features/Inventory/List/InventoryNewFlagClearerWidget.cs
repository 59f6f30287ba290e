/*
 * Takes the new flag off an item when it is bound to an active widget, or when the widget is
 * enabled with an item already bound.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>What the player has looked at isn't new any more.</summary>
public class InventoryNewFlagClearerWidget : Widget<InventoryItem>
{
    [Stored] bool _deriveTypeFromItem;
    [Stored] NewFlagType _type;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            ClearNewFlag();
    }

    protected override void OnDidBindContext()
    {
        if (_deriveTypeFromItem)
        {
            _type = m_context.ItemType switch
            {
                InventoryItemType.InventoryOfficer => NewFlagType.InventoryItemOfficers,
                InventoryItemType.InventoryShip => NewFlagType.InventoryItemShips,
                _ => NewFlagType.Default
            };
        }

        // Bound while inactive, the item stays new until OnEnabled runs.
        if (IsActiveAndEnabled)
            ClearNewFlag();
    }

    protected virtual void ClearNewFlag()
    {
        m_context.IsNew = false;
        // A stack marks its contents instead of its own RefId.
        foreach (var id in m_context.StackContentIDs is { Count: > 0 } chests ? chests : [m_context.RefId])
        {
            // An id the manager doesn't know is marked too, unless the type is blueprints.
            if (NewFlagsManager.Instance.IsKnown(_type, id, out var isNew) ? isNew : _type != NewFlagType.InventoryItemBlueprints)
                _type.SetSeen(id);
        }
    }
}
