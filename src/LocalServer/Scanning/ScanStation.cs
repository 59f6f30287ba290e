using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Scanning;

/// <summary>A long look at a station: what it holds, and who defends it.</summary>
[Route("POST /game/{instance}/scanning/scan_starbase_detailed")]
internal sealed class ScanStation(
    World world, AccountBook accounts, Starbases starbases, Strongholds strongholds, CommonDefences common, Ships ships, ShipSpecs specs, VisitedSystems visited, StarMap map, PeaceShields shields,
    Roster roster, TechShelf techs)
    : GameHandler(world)
{
    private const int FleetStrength = -14;
    private const int ImpulseSpeed = 62;
    private const int WarpSpeed = 63;
    private const int CloakingDuration = 151;

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var scan = AllianceStations.IsMeant(call, "target_entity_ref") ? OfAlliance(call, player) : OfPlayer(call, player);
        scan.LastUpdateTime = Timestamp.FromDateTime(World.Clock.Now);
        reply.Add(EntityGroup.Types.Type.StarbaseDetailedScan, new StarbaseDetailedScanResponse { StarbaseDetailedScan = scan });
    }

    private StarbaseDetailedScan OfPlayer(Call call, Player player)
    {
        if (accounts.Find(call.Text("target_user_id")) is not { } owner || owner.Instance != player.Instance
            || map.Find(starbases.HomeSystem(owner)) is not { } home || !visited.CanLookInto(player, home))
        {
            throw OrderRefused.TargetGone();
        }

        var station = strongholds.Of(owner);
        var scan = Describe(station);
        (scan.OwnerUserId, scan.OwnerId, scan.NumDrydocks) = (owner.Id, owner.Id, ships.FleetsOf(owner).Count);
        if (shields.Of(owner.Id) is { } shield)
        {
            scan.PlayerShield = new StarbaseShield { TriggeredOn = Timestamp.FromDateTime(shield.Since), ExpiryTime = Timestamp.FromDateTime(shield.Until) };
        }

        foreach (var fleet in station.Garrison.Skip(1))
        {
            scan.DefensiveFleets[fleet.Id] = Describe(fleet, ships.In(fleet.Id));
            scan.FleetsOfficers[fleet.Id] = new CrewData
            {
                Officers = { roster.In(fleet.Id)
                    .ToDictionary(officer => officer.Seat, officer => new OfficerData { OfficerId = officer.Id, OfficerLevel = officer.Level, OfficerRank = officer.Rank }) },
            };
        }

        return scan;
    }

    private StarbaseDetailedScan OfAlliance(Call call, Player player)
    {
        var id = call.Read(_ => (long)call.JsonBody["target_entity_ref"]!["entity_id"]!).ToString(CultureInfo.InvariantCulture);
        if (strongholds.Find(id) is not { Alliance: { } alliance } station || alliance.Instance != player.Instance || !visited.CanLookInto(player, map.Find(station.Garrison[0].System)!))
        {
            throw OrderRefused.TargetGone();
        }

        var scan = Describe(station);
        (scan.OwnerId, scan.AllianceStarbaseLevel, scan.ChestIdRefs) = (id, common.LevelOf(alliance), new IdRefs { LocaId = SiegeGoesOn.Trophy, ArtId = SiegeGoesOn.Trophy });
        if (common.TruceOf(alliance.Id) is { } end)
        {
            scan.PlayerShield = new StarbaseShield { ExpiryTime = Timestamp.FromDateTime(end) };
        }

        return scan;
    }

    private StarbaseDetailedScan Describe(Stronghold station)
    {
        var guns = ships.In(station.Garrison[0].Id);
        var (figures, missing) = (specs.Of(guns[0]), ships.ShieldDamageOf(guns[0], World.Clock.Now));
        var scan = new StarbaseDetailedScan
        {
            NumDefencePlatforms = 1,
            CurrentHp = (float)(figures.Hull - guns[0].Damage),
            MaxHp = (float)figures.Hull,
            CurrentShieldHp = (float)(figures.Shield - missing),
            MaxShieldHp = (float)figures.Shield,
            ShieldRegenerationDuration = (int)figures.ShieldRefill.TotalSeconds,
            DefensePlatformFleet = Describe(station.Garrison[0], guns),
        };
        foreach (var (resource, amount) in strongholds.LootOf(station))
        {
            scan.Resources[resource] = amount;
        }

        return scan;
    }

    // The client can read none of it when an entry is missing for a single ship.
    private DeployedFleet Describe(FleetInSpace docked, List<Ship> crew)
    {
        var stats = crew.Select(specs.Of).ToList();
        var fleet = new DeployedFleet
        {
            Uid = docked.Owner,
            FleetId = docked.Id,
            FleetType = docked.Type,
            State = DeployedFleetState.Docked,
            IsActive = true,
            NodeId = docked.System,
            NodeAddress = new NodeAddress { System = docked.System, Planet = -1 },
            LastUpdateTime = Timestamp.FromDateTime(World.Clock.Now),
            CauseOfDestruction = DamageSources.NotSet,
            Attributes = { [FleetStrength] = (float)stats.Sum(ship => ship.Strength) },
            Stats =
            {
                [ImpulseSpeed] = stats.Min(ship => ship.Impulse), [WarpSpeed] = stats.Min(ship => ship.WarpSpeed),
                [CloakingDuration] = 1 + (float)specs.ShareOf(crew[0], ClientModifierType.ModSkillCloakingDuration),
            },
            ShipCosmetics = { crew[0].Looks },
            ForbiddenTechs = { crew.Select(techs.CarriedBy).OfType<FoundTech>().Select(static tech => new ForbiddenTechData { Id = tech.Id, Level = tech.Level, Tier = tech.Tier }) },
        };
        foreach (var bonus in specs.LastingBonusesOf(crew[0]))
        {
            fleet.ActiveBuffs.Add(new ActiveBuff
            {
                BuffId = bonus.Buff.BuffId, ActivatorId = bonus.Officer == 0 ? crew[0].Id : bonus.Officer, Ranks = { bonus.Ranks.Select(static rank => (long)rank) }
            });
        }

        foreach (var ship in crew)
        {
            fleet.ShipIds.Add(ship.Id);
            fleet.HullIds.Add(ship.Hull);
            fleet.ShipTiers[ship.Id] = ship.Tier;
            fleet.ShipLevels[ship.Id] = ship.Level;
            fleet.ShipLevelPercentages[ship.Id] = (float)ships.ProgressOf(ship);
            fleet.ShipStats[ship.Id] = new ShipAttributes();
            fleet.ShipAttributes[ship.Id] = new ShipAttributes { ShipAttributes_ = { [-5] = (float)ship.Damage, [-6] = (float)ships.ShieldDamageOf(ship, World.Clock.Now) } };
            fleet.DeployedShips[ship.Id] = new DeployedShip { ComponentIds = { specs.PartsOf(ship) } };
        }

        return fleet;
    }
}
