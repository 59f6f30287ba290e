using System;

namespace Vantro.OrvexServer.Models;

/// <summary>What is left of a shield, which fills itself again.</summary>
public class ShieldHealthProgressData : ProgressDataView
{
    public ShieldHealthProgressData(BaseFleet fleet) => Update(fleet);
    public ShieldHealthProgressData(Station station) => Update(station);

    public void Update(BaseFleet fleet)
    {
        var max = fleet.GetStat(StatType.ShieldHP).CurrentValue;
        Set(Regenerate(max, fleet.CurrentShieldDamage, fleet.DamagedAt, fleet.GetStat(StatType.ShieldRegenDuration).CurrentValue), max);
    }

    /// <summary>Each platform's shield fills by itself.</summary>
    public void Update(Station station)
    {
        var current = 0.0;
        foreach (var sentinel in station.Sentinels)
            current += sentinel.GetStat(StatType.CurrentShieldHP).CurrentValue;
        Set(current, station.GetStat(StatType.ShieldHP).CurrentValue);
    }

    /// <param name="regenerationTime">Seconds from nothing to full.</param>
    internal static double Regenerate(double max, double damage, DateTime damagedAt, double regenerationTime)
    {
        if (regenerationTime <= 0)
            return max;

        // By a clock that lags behind the server's, the damage is yet to come.
        var seconds = Math.Max(0, (DateTimeUtils.UtcNow - damagedAt).TotalSeconds);
        return Math.Clamp(max - damage + (float)(seconds * max / regenerationTime), 0, max);
    }
}
