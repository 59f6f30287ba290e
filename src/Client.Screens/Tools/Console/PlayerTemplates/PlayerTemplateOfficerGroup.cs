/*
 * Edits the officers of a template as rows that choose from the officers in the player's
 * inventory. SetPrefab builds the sorted list, the rows hold positions in it, and PositionOf and
 * EntryOf translate between those and officer ids. Each change of a row also renews its highest
 * level.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>The officers of a template.</summary>
public class PlayerTemplateOfficerGroup : PlayerTemplateGroupObject<PlayerTemplateOfficer, PlayerTemplateModel.Officer>
{
    List<(long Id, string Name)> _dataMapping = [];

    public override object RetrieveData() => new PlayerTemplateModel.OfficersObject { data = AllEntries() };

    /// <summary>
    /// A missing inventory or item list counts as empty, so there is then nobody to choose.
    /// </summary>
    protected override void SetPrefab() => _dataMapping = [.. (Hub.InventoryManager.GetInventory(InventoryId.Officers)?.Items ?? [])
        .Select(static item => (item.Officer.Id, Name: OfficerUtils.GetOfficerShortName(item.Officer.Spec.IdRefs.LocaId)))
        .Where(static officer => officer.Name != "")
        .OrderBy(static officer => officer.Name)];

    protected override void SetupItem(PlayerTemplateOfficer item) => item.Setup([.. _dataMapping.Select(static officer => officer.Name)]);
    protected override PlayerTemplateModel.Officer[] EntriesOf(PlayerTemplateModel model) => model.officers.data;
    protected override bool IsListed(PlayerTemplateModel.Officer entry) => PositionOf(entry) >= 0;
    protected override void Show(PlayerTemplateOfficer item, PlayerTemplateModel.Officer entry) => item.SetValue(PositionOf(entry), entry);
    protected override PlayerTemplateModel.Officer EntryOf(PlayerTemplateOfficer item) => new() { officerId = _dataMapping[item.SelectionId].Id, level = item.Level, rank = item.Rank };

    protected override void OnItemChanged(int id)
    {
        // The limit depends on the officer and the rank, either of which may just have changed. It
        // is worked out from the same entry that would be saved, and set before the base class
        // handles the change.
        Items[id].SetMaxLevel(PlayerTemplateController.MaxLevelOf(EntryOf(Items[id])));
        base.OnItemChanged(id);
    }

    /// <summary>
    /// Gives -1 for an officer who is not in the list, for instance one this player does not have.
    /// </summary>
    int PositionOf(PlayerTemplateModel.Officer entry) => _dataMapping.FindIndex(officer => officer.Id == entry.officerId);
}
