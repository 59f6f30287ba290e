using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Fleets;

/// <summary>Whether a fleet may set off, and may do there what it is sent for.</summary>
internal sealed class OrderRules(
    ServerClock clock, Starbases starbases, DeployedFleets fleets, DockingPoints dockingPoints, Miners miners, AccountBook accounts, PvpBands bands, BattleBook battles,
    StatusEffects effects, PeaceShields shields, Diplomacy diplomacy, ArmadaDesk armadas, Takeovers takeovers)
{
    /// <param name="isPulled">By another ship, whose drive takes it along: its own may be disrupted.</param>
    public void CheckStart(FleetInSpace fleet, IReadOnlyList<long> way, bool isPulled = false)
    {
        if (fleet.IsFighting || fleet.Course?.StateAt(clock.Now) == DeployedFleetState.Warping)
        {
            throw OrderRefused.UnderWay();
        }

        if (way[0] != fleet.System)
        {
            throw OrderRefused.NoWay();
        }

        if (way.Count > 1 && !isPulled && effects.Has(fleet.Id, StatusEffectType.Debuffed))
        {
            throw OrderRefused.Disrupted();
        }
    }

    public void CheckWish(Player player, FleetInSpace fleet, long system, TargetAction wish, string subject)
    {
        var id = long.TryParse(subject, CultureInfo.InvariantCulture, out var number) ? number : 0;
        switch (wish)
        {
            case TargetAction.Capture or TargetAction.Dock:
                CheckMine(player, fleet, system, wish, id);
                break;
            case TargetAction.Attack:
                if (fleets.Find(id) is not { } target || target.System != system || target.Instance != fleet.Instance || target.Owner == player.Id
                    || Giants.Is(target) || fleets.IsHiddenFrom(player, target))
                {
                    throw OrderRefused.TargetGone();
                }

                CheckAttack(player, fleet, target);
                break;
            case TargetAction.AttackStation:
                CheckSiege(player, fleet, system, accounts.Find(subject));
                break;
            case TargetAction.ArmadaAttackJoin:
                armadas.CheckJoin(player, system, id);
                break;
            case TargetAction.Return:
                throw Refusal.Malformed("This action has a request of its own.");
        }
    }

    private void CheckMine(Player player, FleetInSpace fleet, long system, TargetAction wish, long id)
    {
        if (dockingPoints.TryFind(fleet.Instance, id) is not { } point || point.System != system)
        {
            throw OrderRefused.TargetGone();
        }

        if (!point.IsFree && point.Fleet != fleet.Id)
        {
            if (wish == TargetAction.Dock || point.Owner == player.Id || fleets.Find(point.Fleet) is not { } miner)
            {
                throw OrderRefused.Occupied();
            }

            CheckAttack(player, fleet, miner);
        }
        else if (!takeovers.MayMine(player.Id, point))
        {
            throw OrderRefused.ForOwners();
        }
        else if (!miners.CanMine(fleet, point))
        {
            throw OrderRefused.CantMine();
        }
    }

    private void CheckAttack(Player player, FleetInSpace fleet, FleetInSpace target)
    {
        if (accounts.Find(target.Owner) is { } other)
        {
            CheckIsNoFriend(player, other);
            if (!bands.MayAttack(player, other, target))
            {
                throw OrderRefused.LevelsApart();
            }
        }

        if (target.IsFighting || armadas.Protects(target))
        {
            throw OrderRefused.StillFights();
        }
    }

    private void CheckSiege(Player player, FleetInSpace fleet, long system, Player? owner)
    {
        if (owner == null || owner.Id == player.Id || owner.Instance != player.Instance || starbases.HomeSystem(owner) != system)
        {
            throw OrderRefused.TargetGone();
        }

        CheckIsNoFriend(player, owner);
        if (shields.Of(owner.Id) != null)
        {
            throw OrderRefused.Protected();
        }

        if (!bands.MayBesiege(player, owner))
        {
            throw OrderRefused.LevelsApart();
        }

        if (battles.IsBesieged(owner.Id))
        {
            throw OrderRefused.StillFights();
        }
    }

    private void CheckIsNoFriend(Player player, Player other)
    {
        if (diplomacy.Forbids(player, other))
        {
            throw OrderRefused.Friends();
        }
    }
}
