using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Armadas;

/// <summary>What a player may call an armada against: giants, the stations of players within reach of a single attack, and those that other alliances share.</summary>
internal sealed class ArmadaTargets(
    AccountBook accounts, AllianceBook alliances, ProfileBook profiles, DeployedFleets fleets, Ships ships, Starbases starbases, StarbaseModules modules,
    AllianceStations stations, CommonDefences common, PeaceShields shields,
    PvpBands bands, Diplomacy diplomacy, BattleBook battles, StaticTables tables)
{
    private readonly ArmadasConfig _config = tables.Get<StaticSyncArmadaConfResponse>().ArmadaConfig;
    private readonly StaticSyncArmadaPveSpecResponse _giants = tables.Get<StaticSyncArmadaPveSpecResponse>();
    private readonly StaticSyncArmadaAttackSpecResponse _stations = tables.Get<StaticSyncArmadaAttackSpecResponse>();
    private readonly StaticSyncArmadaPvpSpecResponse _common = tables.Get<StaticSyncArmadaPvpSpecResponse>();
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    /// <summary>Finds a target, and refuses one that the player may not attack, or not now.</summary>
    public ArmadaTarget Find(Player player, ArmadaTargetType kind, string id)
    {
        if (kind != ArmadaTargetType.AllianceStation && modules.LevelOf(player, _config.ArmadaBuildingModuleId) == 0)
        {
            throw ArmadaRefused.NoHall();
        }

        Check(player, kind, id, isHelper: false);
        return kind switch
        {
            ArmadaTargetType.Fleet => Giant(player, id),
            ArmadaTargetType.Station => StationOf(accounts.Find(id)!),
            _ => StationOf(player, alliances.Find(Number(id))!),
        };
    }

    /// <summary>Whoever comes along needn't be experienced enough to call others, but is never a friend of the target, and within its levels.</summary>
    public void Check(Player player, ArmadaTargetType kind, string id, bool isHelper)
    {
        if (kind == ArmadaTargetType.Station)
        {
            var owner = accounts.Find(id) is { } found && found.Instance == player.Instance && found.Id != player.Id ? found : throw ArmadaRefused.Gone();
            if (diplomacy.Forbids(player, owner))
            {
                throw ArmadaRefused.Friends();
            }

            if (!(isHelper ? bands.MayHelpBesiege(player, owner) : bands.MayBesiege(player, owner)))
            {
                throw ArmadaRefused.LevelsApart();
            }
        }
        else if (kind == ArmadaTargetType.AllianceStation)
        {
            var other = alliances.Find(Number(id)) is { } found && found.Instance == player.Instance ? found : throw ArmadaRefused.Gone();
            if (alliances.MemberAt(player.Id) is { } member
                && (member.Alliance == other.Id || diplomacy.Between(member.Alliance, other.Id) is AllianceDiplomacyStatus.Friendly or AllianceDiplomacyStatus.Ally))
            {
                throw ArmadaRefused.Friends();
            }

            if (!isHelper && profiles.Of(player).Level < bands.StationUnlock)
            {
                throw ArmadaRefused.LevelsApart();
            }
        }
    }

    /// <summary>Why nothing comes of an armada against a station any more; Idle as long as it goes on.</summary>
    public ArmadaAttackState WhatStops(Armada armada)
    {
        if (IsFriend(armada))
        {
            return ArmadaAttackState.DisbandedTargetNotSupported;
        }

        if (armada.Kind == ArmadaTargetType.Station)
        {
            return starbases.SystemOf(armada.Target) != armada.System ? ArmadaAttackState.DisbandedTargetRelocated
                : shields.Of(armada.Target) != null ? ArmadaAttackState.DisbandedTargetShielded : ArmadaAttackState.Idle;
        }

        return stations.SystemOf(Number(armada.Target))?.Id != armada.System ? ArmadaAttackState.DisbandedTargetRelocated
            : common.IsProtected(Number(armada.Target)) ? ArmadaAttackState.DisbandedTargetShielded : ArmadaAttackState.Idle;
    }

    /// <summary>Alliances may have made friends since it was called, or its target may have joined this one.</summary>
    private bool IsFriend(Armada armada)
    {
        var other = armada.Kind == ArmadaTargetType.AllianceStation ? Number(armada.Target) : alliances.MemberAt(armada.Target)?.Alliance ?? 0;
        return other != 0 && (other == armada.Alliance || diplomacy.Between(armada.Alliance, other) is AllianceDiplomacyStatus.Friendly or AllianceDiplomacyStatus.Ally);
    }

    private static long Number(string id) => long.TryParse(id, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private ArmadaTarget Giant(Player player, string id)
    {
        if (fleets.Find(Number(id)) is not { } giant || giant.Instance != player.Instance || !_giants.Spec.TryGetValue(giant.Name, out var price))
        {
            throw ArmadaRefused.Gone();
        }

        return giant.IsFighting ? throw ArmadaRefused.TooLate() : new ArmadaTarget(
            ArmadaTargetType.Fleet, id, giant.Owner, giant.System, giant.Position, _hulls.HullSpecs[ships.In(giant.Id)[0].Hull].Category, price.ResourceId,
                price.Quantity, price.AttackDuration, Giants.GateOf(giant));
    }

    private ArmadaTarget StationOf(Player owner)
    {
        if (shields.Of(owner.Id) != null)
        {
            throw ArmadaRefused.Protected();
        }

        CheckIsFree(owner.Id);
        var price = _stations.Spec.First(static spec => spec.TargetType == ArmadaTargetType.Station);
        return new ArmadaTarget(
            ArmadaTargetType.Station, owner.Id, owner.Id, starbases.HomeSystem(owner), starbases.PositionOf(owner), FleetArmadaCategory.Regular, price.ResourceId,
            price.Costs[Math.Min(profiles.Of(owner).Level, price.Costs.Count - 1)], _config.ArmadaAttackWaitTimer, 0);
    }

    private ArmadaTarget StationOf(Player player, Alliance other)
    {
        var own = alliances.MemberAt(player.Id)?.Alliance ?? 0;
        if (stations.PlaceOf(own) == AllianceStations.Recalled || stations.LevelOf(own, CommonDefences.WatchRoom) == 0)
        {
            throw ArmadaRefused.NoStation();
        }

        if (stations.SystemOf(other.Id) is not { } system)
        {
            throw ArmadaRefused.Gone();
        }

        if (common.IsProtected(other.Id))
        {
            throw ArmadaRefused.Protected();
        }

        var id = other.Id.ToString(CultureInfo.InvariantCulture);
        CheckIsFree(id);
        var price = _common.Spec[(long)ArmadaTargetType.AllianceStation];
        return new ArmadaTarget(
            ArmadaTargetType.AllianceStation, id, "", system.Id, stations.PositionOf(other.Id), FleetArmadaCategory.Regular, price.ResourceId, price.Quantity, price.AttackDuration, 0);
    }

    private void CheckIsFree(string owner)
    {
        if (battles.IsBesieged(owner))
        {
            throw ArmadaRefused.OneOfYou();
        }
    }
}
