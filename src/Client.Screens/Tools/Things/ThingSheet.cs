/*
 * Shows six lines of text: the kind, group and thing of an inventory category, and the owner, use
 * and place of an entity slot. Next and Back name a line, and Turn moves the tracker behind it,
 * refreshes both the category and the slots, and writes the labels anew through Show. Input is
 * ignored until OnStarted has made the slot tracker.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Lets a developer leaf through the things that the tables know, for the ids that the server's "give" takes, and through the player's places.</summary>
public sealed class ThingSheet : Behaviour
{
    readonly IInventoryItemCategoryCheats[] _kinds = [new ConsumableInventoryItemCheats(), new CosmeticInventoryItemCheats(), new WorkerInventoryItemCheats()];
    readonly SelectedListIndexTracker _kind;

    /// <summary>
    /// Needs at least six labels, in the order in which Show lists its texts; further ones are left
    /// alone.
    /// </summary>
    [Stored] List<Label> _lines = [];

    EntitySlotsListTracker? _places;

    /// <summary>
    /// Set here because a field initializer cannot refer to another instance field such as _kinds.
    /// </summary>
    public ThingSheet() => _kind = new SelectedListIndexTracker(_kinds, 0);

    IInventoryItemCategoryCheats Kind => _kinds[_kind.Index];

    /// <param name="line">Its name.</param>
    public void Next(string line) => Turn(line, static tracker => tracker.IncrementSelectedIndex());

    /// <inheritdoc cref="Next"/>
    public void Back(string line) => Turn(line, static tracker => tracker.DecrementSelectedIndex());

    protected override void OnStarted()
    {
        _places = new EntitySlotsListTracker();
        Kind.UpdateInventorySubCategories();
        Show();
    }

    void Turn(string line, Action<SelectedListIndexTracker> step)
    {
        // Comes before the name is checked, so even an unknown line is ignored until OnStarted has
        // run.
        if (_places == null)
            return;

        step(line switch
        {
            "kind" => _kind,
            "group" => Kind.SubCategoryIndexTracker,
            "thing" => Kind.InventoryItemIndexTracker,
            "owner" => _places.EntityTypeIndexTracker,
            "use" => _places.SlotTypeIndexTracker,
            "place" => _places.EntitySlotIndexTracker,
            _ => throw new ArgumentException($"The sheet has no line \"{line}\".", nameof(line))
        });
        // Must follow the step: after a turn of "kind", Kind already means the newly chosen
        // category, and that is the one to refresh before Show reads its names.
        Kind.UpdateInventorySubCategories();
        _places.UpdateEntitySlotsList();
        Show();
    }

    void Show()
    {
        string[] texts =
        [
            $"{Kind.Type}", Kind.SubCategoryName, Kind.TryGetSelectedInventoryItemId(out var id) ? $"{id}  {Kind.InventoryItemName}" : Kind.InventoryItemName,
            _places!.EntityTypeName, $"{_places.SlotTypeName} ({_places.SlotTypeCount})", $"{_places.EntitySlotId}  {_places.EntitySlotSpecName}: {_places.EntitySlotItemId}"
        ];
        for (var i = 0; i < texts.Length; i++)
            _lines[i].Text = texts[i];
    }
}
