/*
 * Matches a ship's fillable slots of one category to places on the model and shows a widget for
 * each slot that holds a component. Setup begins with Reset, so each call replaces the former
 * tiles, and the follower is bound again once the lists are filled. The two lists run in parallel:
 * a place and the widget that follows it share the same index.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>Puts a tile over each part of one kind, and keeps it there while the view moves.</summary>
public class ScannedComponentViewer : Behaviour
{
    [Stored] ViewportFollower _follower;

    /// <summary>One for each part that a kind can have.</summary>
    [Stored] Widget[] _slotWidgets = [];

    readonly List<Transform> _trackingTransforms = [];
    readonly List<RectTransform> _slotsDisplayRectTransforms = [];

    public void Reset()
    {
        _trackingTransforms.Clear();
        _slotsDisplayRectTransforms.Clear();
        foreach (var widget in _slotWidgets)
        {
            widget.Drop();
            widget.SetShown(false);
        }

        _follower.BindData(_trackingTransforms, _slotsDisplayRectTransforms);
    }

    /// <param name="show">Binds a tile to what it shows of its slot.</param>
    public void SetupSlotsForCategory(Ship ship, ShipController view, ComponentCategory category, Action<Widget, ShipSlotDataContext> show)
    {
        Reset();
        _follower.OverrideCamera(view.Camera);
        // A copy, because the holder hands out the category's own list, and taking places from
        // that would lose them for the next call.
        var free = view.Holder.GetSlotsByCategory(category).ToList();
        foreach (var index in ship.FillableSlotsOfType(ComponentLayout.CategoryMapping[category]))
        {
            var type = ship.GetTypeFromIndex(index);
            var slot = new ShipSlotDataContext
            {
                SlotIndex = index, Type = type, SubType = type == ComponentType.Weapon ? ship.GetWeaponSlotSubtype(index) : ComponentSubType.GeneralNone,
                Component = ship.GetSpecFromIndex(index)
            };
            // A missing place and a lack of widgets both end here; the slot is skipped and the
            // rest go on.
            if (FindPlace(free, slot) is not { } place || _trackingTransforms.Count == _slotWidgets.Length)
            {
                Debug.LogErrorFormat("Unable to find a slot holder for component slot {0} (type:{1}, subType:{2})", index, slot.Type, slot.SubType);
                continue;
            }

            // Taken before the check for a component, so that an empty slot still uses up its
            // place and a later slot of the same type can't slip into it.
            free.Remove(place);
            if (slot.Component == null)
                continue;

            // The number of tracked places is also the index of the next unused widget. If the
            // first slot is empty and the second is filled, the second gets widget 0.
            var tile = _slotWidgets[_trackingTransforms.Count];
            _trackingTransforms.Add(place.ComponentUiHolder);
            _slotsDisplayRectTransforms.Add((RectTransform)tile.Transform);
            tile.SetShown(true);
            show(tile, slot);
        }

        _follower.BindData(_trackingTransforms, _slotsDisplayRectTransforms);
    }

    /// <summary>Weapons also stand where any part may.</summary>
    static ScanComponent? FindPlace(List<ScanComponent> free, ShipSlotDataContext slot) =>
        free.Find(place => place.Type == slot.Type && place.WeaponSubType == slot.SubType)
        ?? free.Find(place => place.Type == slot.Type && place.WeaponSubType == ComponentSubType.GeneralNone);
}
