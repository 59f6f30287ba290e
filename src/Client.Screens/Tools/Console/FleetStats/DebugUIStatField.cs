using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>Any one stat: its value, what was added to it and by what share it grew, and which of the fleet's buffs did that.</summary>
public class DebugUIStatField : DebugUIFoldout
{
    [Stored] Dropdown _statDropdown;
    [Stored] Dropdown _modifiedBy;

    IReadOnlyList<string> _stats = [];
    FleetPlayerData _fleet = null!;
    IStatData _statData = null!;
    IStatModifierData _statModifierData = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _statDropdown.OnSelectedOptionChangeEvent += (index, _) => UpdateStat(index);
    }

    /// <param name="statData">The fleet, or one of its officers.</param>
    public void BindData(FleetPlayerData fleet, IStatData statData, IStatModifierData statModifierData, IReadOnlyList<string> stats)
    {
        (_fleet, _statData, _statModifierData, _stats) = (fleet, statData, statModifierData, stats);
        _title.BindData("Stats", "");
        _statDropdown.SetPlainOptions(stats, 0);
        UpdateStat(0);
    }

    /// <summary>What a value was before buffs changed it.</summary>
    public static double BaseOf(double value, double valueModifier, double percentageModifier) => value / (percentageModifier + 1) - valueModifier;

    /// <summary>Whose it is. The first who has it is named.</summary>
    public static string SourceOf(BaseFleet fleet, IBuffData buff) =>
        fleet.ActiveCaptainBuffs.Contains(buff) ? "Captain"
        : fleet.ActiveOfficerBuffs.Contains(buff) ? "Officer"
        : fleet.ActiveBelowDeckBuffs.Contains(buff) ? "Below deck"
        : fleet.NonGlobalBuffs?.Contains(buff) == true ? "Ship" : "Global";

    void UpdateStat(int index)
    {
        if (index < 0 || index >= _stats.Count)
            return;

        StatType type = _stats[index];
        var (value, added, share) = (_statData.GetStat(type)?.CurrentValue ?? 0, _statModifierData.GetValueModifier(type), _statModifierData.GetPercentageModifier(type));
        Tell(("Value", value), ("Value Modifier", added), ("Percentage Modifier", share), ("Base", BaseOf(value, added, share)));
        var causes = _fleet.ActiveBuffs.Where(buff => StatDataUtilities.GetStatTypes((int)buff.ModifierType)?.Contains(type) == true)
            .Select(buff => $"{SourceOf(_fleet, buff)} | {buff.Spec.BuffId} | {buff.Spec.Op} | {buff.Value}").ToList();
        _modifiedBy.SetShown(causes.Count > 0);
        _modifiedBy.SetPlainOptions(causes, 0);
    }
}
