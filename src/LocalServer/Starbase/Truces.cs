using System;
using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Scanning;
using Orvex.LocalServer.ServerClash;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Starbase;

/// <summary>Players buy their station some peace, and lose it when they attack somebody themselves.</summary>
internal sealed class Truces(
    PeaceShields shields, StationGlance glance, DeployedFleets fleets, DockingPoints dockingPoints, Ships ships, BattleBook battles, ResourceStock stock, GamePush push, ServerClock clock,
    StaticTables tables, Starbases starbases, Takeovers takeovers, ArmadaBook armadas, ArmadaDesk desk, Clashes clashes)
{
    /// <summary>What is gained by a second press, or on another device at the same moment, isn't worth a token.</summary>
    private static readonly TimeSpan s_leastGain = TimeSpan.FromMinutes(1);

    /// <summary>A new one takes the place of one that is in force, and never cuts it short.</summary>
    public void Begin(Player player, long token)
    {
        if (!tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.TryGetValue(token, out var spec) || spec.PeaceShieldParams is not { ShieldType: PeaceShieldType.Station } terms)
        {
            throw HomeRefused.Unknown();
        }

        if (clashes.Suspends(player.Id) || battles.IsBesieged(player.Id) || fleets.Of(player.Id).Exists(IsAtWar))
        {
            throw HomeRefused.AtWar();
        }

        if (!takeovers.MayLiveIn(player, starbases.HomeSystem(player)))
        {
            throw TerritoryRefused.NotYours();
        }

        var shield = new PeaceShield(token, clock.Now, clock.Now.AddSeconds(terms.DurationInSeconds));
        if (shields.Of(player.Id)?.Until + s_leastGain > shield.Until)
        {
            throw HomeRefused.AtItsBest();
        }

        stock.Pay(player, new Dictionary<long, long> { [token] = 1 });
        shields.Raise(player, shield);
        glance.Tell(player);
        desk.LoseTarget(player.Instance, player.Id, ArmadaAttackState.DisbandedTargetShielded);
    }

    /// <summary>A fleet of the player sets out to attack.</summary>
    public void Weigh(Player player, FleetInSpace fleet, TargetAction wish, string subject)
    {
        if (shields.Of(player.Id) != null && (IsWar(fleet, wish, subject) || IsProvocation(wish, subject)))
        {
            shields.Drop(player);
            glance.Tell(player);
            push.AskToSync(player.Id);
        }
    }

    /// <summary>Whether the order harms a player, also one whom the server plays.</summary>
    public bool IsWar(FleetInSpace fleet, TargetAction wish, string subject) => wish switch
    {
        TargetAction.AttackStation => true,
        TargetAction.ArmadaAttackJoin => armadas.Find(Id(subject)) is { Kind: not ArmadaTargetType.Fleet },
        TargetAction.Attack => fleets.Find(Id(subject)) is { Type: DeployedFleetType.Player },
        TargetAction.Capture => dockingPoints.TryFind(fleet.Instance, Id(subject)) is { IsFree: false } point && point.Owner != fleet.Owner,
        _ => false,
    };

    /// <summary>Whether a fleet besieges somebody, is on the way to do harm, or waits for others who will do so with it.</summary>
    private bool IsAtWar(FleetInSpace fleet) => battles.Besieges(fleet.Id) || armadas.Find(armadas.Of(fleet.Id)) is { Kind: not ArmadaTargetType.Fleet }
        || (fleet.Course is { } course && IsWar(fleet, course.Wish, course.Subject));

    private static long Id(string subject) => long.Parse(subject, CultureInfo.InvariantCulture);

    /// <summary>Some hostiles are worth so much that attacking them counts as war.</summary>
    private bool IsProvocation(TargetAction wish, string subject) =>
        wish == TargetAction.Attack && ships.In(Id(subject)).Exists(ship => tables.Get<StaticSyncHullSpecsResponse>().HullSpecs[ship.Hull].PeaceShieldDownWhenAttacked);
}
