using System;

namespace Vantro.Client.UI;

/// <summary>An officer in the crew of a fleet, and what the fleet was worth before the rise.</summary>
public class OfficerDetailPoupContext
{
    public FleetPlayerData? ModifiedFleet { get; set; }
    public Officer? Officer { get; set; }
    public float PreviousStrength { get; private set; }
    public float PreviousAttack { get; private set; }
    public float PreviousDefense { get; private set; }
    public float PreviousHealth { get; private set; }
    public Action? OnUpgradeCallback { get; set; }

    public void SaveCurrentValuesForOfficerUpgrade()
    {
        PreviousStrength = Now(StatType.TotalStrength);
        PreviousAttack = Now(StatType.TotalOfficerAttack);
        PreviousDefense = Now(StatType.TotalOfficerDefense);
        PreviousHealth = Now(StatType.TotalOfficerHealth);
    }

    float Now(StatType type) => (float)(ModifiedFleet?.GetStat(type)?.CurrentValue ?? 0);
}
