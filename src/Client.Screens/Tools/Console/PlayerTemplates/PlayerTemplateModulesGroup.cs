/*
 * Edits the modules of a template as rows, each of which holds a position in _dataMapping and a
 * level. SetPrefab fills that list from the station's specs, SetupItem hands its names to a row,
 * and PositionOf and EntryOf translate between module ids and positions. The list has to be filled
 * before rows are set up, and must keep its order as long as rows hold positions in it.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>The modules of a template's station, out of all that a player of any level can build.</summary>
public class PlayerTemplateModulesGroup : PlayerTemplateGroupObject<PlayerTemplateModule, PlayerTemplateModel.Module>
{
    [Stored] int _maxLevel = PlayerTemplateController.HighestLevel;
    [Stored] ModuleConstructionLocaleSettings _localeSettings;

    CachedService<StarbaseService> _starbaseService;
    List<(int Id, string Name)> _dataMapping = [];

    public override object RetrieveData() => new PlayerTemplateModel.ModulesObject { data = AllEntries() };

    protected override void SetPrefab()
    {
        var station = _starbaseService.Required;
        // The first id is skipped, and OfType drops ids that have no config. Sorting comes last,
        // so the positions are those of the names as shown.
        _dataMapping = [.. (station.AllModuleIDs ?? []).Skip(1).Select(station.GetModuleConfig).OfType<StarbaseSpec>().Where(CanRise)
            .Select(spec => ((int)spec.Id, NameOf(spec))).OrderBy(static module => module.Item2)];
    }

    protected override void SetupItem(PlayerTemplateModule item)
    {
        item.Setup([.. _dataMapping.Select(static module => module.Name)]);
        item.SetMaxLevel(_maxLevel);
    }

    protected override PlayerTemplateModel.Module[] EntriesOf(PlayerTemplateModel model) => model.modules.data;
    protected override bool IsListed(PlayerTemplateModel.Module entry) => PositionOf(entry) >= 0;
    protected override void Show(PlayerTemplateModule item, PlayerTemplateModel.Module entry) => item.SetValue(PositionOf(entry), entry.level);
    protected override PlayerTemplateModel.Module EntryOf(PlayerTemplateModule item) => new() { moduleId = _dataMapping[item.SelectionId].Id, level = item.Level };

    /// <summary>
    /// The count is tested first, so Levels[0] is not read from an empty list. A spec with a single
    /// level is left out, as is one whose first level has a requirement above _maxLevel.
    /// </summary>
    bool CanRise(StarbaseSpec spec) => spec.Levels.Count > 1 && spec.Levels[0].Requirements.All(need => need.Level <= _maxLevel);

    string NameOf(StarbaseSpec spec) =>
        _localeSettings.TryGetNameContext(true, false, out var name) ? LocaleUtilities.Localize(new LocaleTextContext(name) { IdentifierParameters = [spec.Id] }, false, false) : spec.Name;

    /// <summary>
    /// Gives -1 for a module that is not offered, which IsListed turns into false.
    /// </summary>
    int PositionOf(PlayerTemplateModel.Module entry) => _dataMapping.FindIndex(module => module.Id == entry.moduleId);
}
