using System;
using Vantro.Client.Core;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.WaveDefense;

[NotBuilt]
public class WaveDefenseCentralEntityCombat
{
    public static WaveDefenseCentralEntityCombat Instance { get; } = new();

    /// <summary>What is left of what the players defend; null when nobody attacks it.</summary>
    public int? CentralEntityHp => null;

    public bool IsFleetInCombat(FleetDeployedData fleet) => false;

    public void CheckForWaveDefenseCentralEntityCombat(NavigationFleetEntity fleetEntity, out bool skipUpdate, Action onFinishCombat) => skipUpdate = false;
}
