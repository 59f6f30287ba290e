using System;

namespace Vantro.Orvex.FleetManagement;

/// <summary>A fleet of the player at a glance: its ship, how strong and how whole it is, and what it carries.</summary>
public class FleetInfoWidget : Widget<FleetPlayerData>, IDataContextProvider
{
    const double Percent = 100;

    /// <summary>With a smaller share of its hull a fleet had better not fight, however strong it is.</summary>
    const double Weak = 0.5;

    [Stored(Optional = true)] TextLocalizer? _fleetStrength;

    /// <summary>Shows how many percent of the hulls are left.</summary>
    [Stored(Optional = true)] TextLocalizer? _fleetHealth;
    [Stored(Optional = true)] Label? _healthLabel;
    [Stored] Color _soundHull;
    [Stored] Color _weakHull;
    [Stored(Optional = true)] HullInfoWidget? _hullInfoWidget;
    [Stored(Optional = true)] CargoHoldWidget? _cargoHoldWidget;

    protected override void OnDidBindContext()
    {
        _hullInfoWidget.Present(this, m_context.HasShip ? m_context.Ship : null);
        _cargoHoldWidget.Present(this, m_context.CargoHoldData);
    }

    protected override void OnAboutToReleaseContext()
    {
        _hullInfoWidget.Drop();
        _cargoHoldWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _hullInfoWidget.SetShown(m_context.HasShip);
        _fleetStrength.SetShown(m_context.HasShip);
        _fleetHealth.SetShown(m_context.HasShip);
        if (_fleetStrength != null)
            _fleetStrength.SetTextParameters(m_context.GetStat(StatType.TotalStrength).CurrentValue);
        var left = m_context.GetStat(StatType.CurrentHullHP).NormalizedValue;
        if (_fleetHealth != null)
            _fleetHealth.SetTextParameters(Math.Ceiling(left * Percent));
        if (_healthLabel != null)
            _healthLabel.Color = left < Weak ? _weakHull : _soundHull;
    }
}
