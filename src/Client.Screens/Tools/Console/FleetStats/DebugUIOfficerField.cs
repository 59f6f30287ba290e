/*
 * Shows one officer in a foldout with ratings, a stat field and a fixed set of ability fields. The
 * ability fields stay with it and are reused, but the condition labels inside them are borrowed,
 * so ReturnParts passes the call on to each before the officer field itself is pooled.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>An officer of a fleet: the ratings, any of the stats, and the abilities.</summary>
public class DebugUIOfficerField : DebugUIFoldout
{
    static readonly string[] AbilityNames = ["Captain's Maneuver", "Officer Ability", "Below Deck Ability"];

    [Stored] DebugUIStatField _statField;

    /// <summary>The fields stand in the order of <see cref="Officer.Abilities"/>.</summary>
    [Stored] DebugUIBuffField[] _abilities = [];

    public void BindData(FleetPlayerData fleet, Officer officer, IReadOnlyList<string> stats)
    {
        _title.BindData("Officer", OfficerUtils.GetOfficerShortName(officer.Spec.IdRefs.LocaId));
        Tell(("ID", officer.Id), ("Total Rating", Value(StatType.OfficerStrength)), ("Attack Rating", Value(StatType.Attack)),
            ("Defense Rating", Value(StatType.Defense)), ("Health Rating", Value(StatType.Health)));
        _statField.BindData(fleet, officer, officer, stats);
        // One index serves the field, the officer's ability and its name, so the three must keep
        // the same order, with a name for each field. A null ability only hides its field.
        for (var i = 0; i < _abilities.Length; i++)
        {
            _abilities[i].SetShown(officer.Abilities[i] != null);
            if (officer.Abilities[i] is { } ability)
                _abilities[i].BindData(AbilityNames[i], ability);
        }

        Fold();

        double Value(StatType type) => officer.GetStat(type).CurrentValue;
    }

    public void ReturnParts()
    {
        foreach (var ability in _abilities)
            ability.ReturnParts();
    }
}
