using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Combat;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Cosmetics;

[NotBuilt]
public class SystemProjectileCosmetics
{
    public bool TryGetCosmeticWeaponSetForFleetId(FleetDeployedData fleet, out IReadOnlyList<WeaponSet> weapons)
    {
        weapons = null;
        return false;
    }
}
