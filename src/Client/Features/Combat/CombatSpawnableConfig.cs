/*
 * Offers two weapon lists that are empty on each read.
 */
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.Orvex.Combat;

[NotBuilt]
public class CombatSpawnableConfig
{
    public IReadOnlyList<WeaponSet> Weapons => [];
    public IReadOnlyList<WeaponSet> StrikeWeapons => [];
}
