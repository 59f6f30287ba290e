/*
 * Fills the panel for one side of a battle report from its TargetData. SetWidgetData writes the
 * texts, switches the destroyed mark and hands each of the three bars a stat together with its
 * counterpart from StatComparison. OnAboutToReleaseContext takes both sets of data off the bars
 * again.
 */
#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>One side of a battle: who it was, with what, and what the fight cost it.</summary>
public class BattleReportSideWidget : Widget<TargetData>
{
    [Stored] TextLocalizer _name = null!;
    [Stored] TextLocalizer _ship = null!;
    [Stored] TextLocalizer _level = null!;
    [Stored] TextLocalizer _strength = null!;
    [Stored] LegacyComparableProgressBar _hull = null!;
    [Stored] LegacyComparableProgressBar _shield = null!;
    [Stored] LegacyComparableProgressBar _cargo = null!;
    [Stored] SceneObject _destroyed = null!;
    [Stored] BattleLogLocaleSettings _localeSettings = null!;

    protected override void OnAboutToReleaseContext()
    {
        foreach (var bar in new[] { _hull, _shield, _cargo })
        {
            bar.ReleaseComparedData();
            bar.ReleaseDataContext();
        }
    }

    protected override void SetWidgetData()
    {
        _name.SetContext(_localeSettings.NameOf(m_context.User));
        // Without hull ids there is no ship to name, so the general station name is shown.
        _ship.SetContext(m_context.Hull?.IdRefs is { } hull ? _localeSettings.NameOfShip(hull.LocaId) : _localeSettings.OtherStationNameContext);

        // A station is as good as its owner, and has no strength of its own.
        var strength = m_context.GetStat(StatType.ShipStrength).CurrentValue;
        _level.SetTextParameters(m_context.BattleFleetData?.IsStarbase == true ? m_context.User?.Level ?? 0 : m_context.TargetLevel);
        _strength.SetTextParameters(strength);
        // The parent is switched, not just the text, so whatever else sits under it disappears too
        // when the strength is 0.
        _strength.Transform.Parent!.SceneObject.SetActive(strength > 0);
        _destroyed.SetActive(m_context.FleetState == FleetState.Destroyed);
        Compare(_hull, StatType.CurrentHullHP);
        Compare(_shield, StatType.CurrentShieldHP);
        Compare(_cargo, StatType.CurrentCargo);
    }

    /// <summary>
    /// StatComparison must be present in the context, as it is read without a check. The refresh
    /// comes last, once both values are in the bar.
    /// </summary>
    void Compare(LegacyComparableProgressBar bar, StatType stat)
    {
        bar.BindDataContext(null, m_context.GetStat(stat));
        bar.Compare(m_context.StatComparison!.GetStat(stat));
        bar.RefreshAppearance();
    }
}
