/*
 * Shows one buff in a foldout, with a row for each condition borrowed from the label pool of
 * DebugFleetStatsController. BindData can be called again on the same field; ReturnParts must run
 * before the field is pooled.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>A buff: what it does, to whom, when, and how much.</summary>
public class DebugUIBuffField : DebugUIFoldout
{
    readonly List<DebugUILabel> _conditions = [];

    public void BindData(string abilityName, IBuffData? buff)
    {
        // Rows of an earlier buff go back first, or they would stand among the new ones.
        ReturnParts();
        _title.BindData(abilityName, "");
        if (buff == null)
        {
            // A single fact hides the other fact labels, so nothing of an earlier buff remains.
            Tell(("No active buff", ""));
            return;
        }

        Tell(("Id", buff.Spec.BuffId), ("Trigger", buff.Trigger.Key), ("Target", buff.Target.Key), ("Modifier", buff.ModifierType), ("Value", buff.Value), ("Operation", buff.Spec.Op),
            ("Conditions Count", buff.Conditions.Length));
        foreach (var condition in buff.Conditions)
        {
            var row = DebugFleetStatsController.Instance.GetUILabel(_contentContainer.Transform);
            row.BindData($"{(int)condition}", condition.Key);
            _conditions.Add(row);
        }

        Fold();
    }

    public void ReturnParts()
    {
        _conditions.ForEach(DebugFleetStatsController.Instance.ReturnUILabel);
        _conditions.Clear();
    }
}
