using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>Reads what ships can do out of the tables, as the client does.</summary>
internal sealed class ShipSpecs
{
    private readonly StaticSyncHullSpecsResponse _hulls;
    private readonly ComponentSpecResponse _parts;
    private readonly Dictionary<long, ShipFigures> _known = [];

    public ShipSpecs(StaticTables tables) => (_hulls, _parts) = (tables.Get<StaticSyncHullSpecsResponse>(), tables.Get<ComponentSpecResponse>());

    public bool Has(long hull) => _hulls.HullSpecs.ContainsKey(hull);

    public IReadOnlyList<long> PartsOf(Ship ship) => _hulls.HullSpecs[ship.Hull].ComponentDefaults;

    public ShipFigures Of(Ship ship)
    {
        if (!_known.TryGetValue(ship.Hull, out var stats))
        {
            _known.Add(ship.Hull, stats = Read(_hulls.HullSpecs[ship.Hull], PartsOf(ship)));
        }

        return stats;
    }

    private ShipFigures Read(HullSpec hull, IReadOnlyList<long> ids)
    {
        var parts = ids.Where(_parts.ComponentSpecs.ContainsKey).Select(id => _parts.ComponentSpecs[id]).ToList();
        var warp = parts.Find(part => part.WarpSpec != null)?.WarpSpec;
        var shield = parts.Find(part => part.ShieldSpec != null)?.ShieldSpec;
        var special = parts.Find(part => part.SpecialSpec != null);
        return new ShipFigures(
            warp?.WarpSpeed ?? 0,
            warp?.WarpDistance ?? 0,
            parts.Find(part => part.ImpulseSpec != null)?.ImpulseSpec.Impulse ?? 0,
            hull.HullHp + parts.Sum(part => part.ArmorSpec?.Hp ?? 0),
            shield?.Hp ?? 0,
            TimeSpan.FromSeconds(shield?.RegenerationTimeSeconds ?? 0),
            parts.Find(part => part.CargoSpec != null)?.CargoSpec.ResourceMax ?? 0,
            special?.Grade ?? 0,
            1 + (special?.SpecialSpec.Stats.Sum(stat => stat.Value) ?? 0),
            parts.Sum(part => part.WeaponSpec?.Attack is { } attack ? (attack.MinimumDamage + attack.MaximumDamage) / 2 : 0),
            warp);
    }
}
