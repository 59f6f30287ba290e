/*
 * Fills the foldout of one fleet: ratings first, then the stat field, then a pooled field for each
 * non-officer buff and each officer. The borrowed fields are kept in two lists, so that
 * ReturnParts can hand them back to DebugFleetStatsController, which happens before each new
 * binding and when that controller is disabled.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>A fleet: its ratings, any of its stats, its buffs and its crew.</summary>
public class DebugUIFleetField : DebugUIFoldout
{
    [Stored] DebugUIStatField _statField;

    readonly List<DebugUIBuffField> _buffFields = [];
    readonly List<DebugUIOfficerField> _officerFields = [];

    static DebugFleetStatsController Figures => DebugFleetStatsController.Instance;

    public void BindData(FleetPlayerData fleet, IReadOnlyList<string> stats)
    {
        ReturnParts();
        var panel = Figures;
        _title.BindData(LocaleUtilities.Localize(new LocaleTextContext("fleet_common_name_{0}_long", "fleet_names") { IdentifierParameters = [fleet.Index] }, false, false), "");
        Tell(("Fleet ID", fleet.ID), ("Ship ID", fleet.Ship?.ID ?? 0), ("Total Rating", Value(StatType.TotalStrength)), ("Attack Rating", Value(StatType.Attack)),
            ("Defense Rating", Value(StatType.Defense)),
            ("Health Rating", Value(StatType.Health)));
        // The fleet serves three times: for the buffs to search, for the stat values and for their
        // modifiers. An officer's field passes the officer for the last two.
        _statField.BindData(fleet, fleet, fleet, stats);
        foreach (var buff in fleet.ActiveNonOfficerBuffs)
        {
            _buffFields.Add(panel.GetBuffField(_contentContainer.Transform));
            _buffFields[^1].BindData($"Buff {buff.Spec.BuffId}", buff);
        }

        // OfType passes over null entries and whatever is no Officer.
        foreach (var officer in fleet.FleetOfficers.OfType<Officer>())
        {
            _officerFields.Add(panel.GetOfficerField(_contentContainer.Transform));
            _officerFields[^1].BindData(fleet, officer, stats);
        }

        double Value(StatType type) => fleet.GetStat(type).CurrentValue;
    }

    public void ReturnParts()
    {
        _buffFields.ForEach(Figures.ReturnBuffField);
        _officerFields.ForEach(Figures.ReturnOfficerField);
        _buffFields.Clear();
        _officerFields.Clear();
    }
}
