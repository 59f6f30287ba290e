using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>What a fleet does at the end of its way.</summary>
internal sealed class Arrivals(
    DeployedFleets fleets, DockingPoints dockingPoints, Miners miners, AccountBook accounts, ResourceStock resources, VisitedSystems visited, Encounters encounters, Sieges sieges,
    FleetOrders orders, Hazards hazards, Patrols patrols, Starbases starbases, PeaceShields shields, ArmadaDesk armadas, GamePush push, Notices notices, Deeds deeds, FlightExperience experience, Witnesses witnesses)
{
    /// <summary>The fleet has come into a system. From the first time on, its player may look into it.</summary>
    public void Enter(FleetInSpace fleet, DateTime time)
    {
        if (fleet.Type == DeployedFleetType.Player)
        {
            fleets.ShareBeacon(fleet);
        }

        hazards.Threaten(fleet, time);
        if (patrols.Notice(fleet, time) is > 0 and var hunter)
        {
            TellOfFaction(fleet.Owner, hunter, NotificationFactionType.AttackWarning, fleet.Id);
        }

        if (fleet.Type == DeployedFleetType.Player && accounts.Find(fleet.Owner) is { } player && visited.Visit(player, fleet.System))
        {
            push.AskToSync(player.Id);
            if (visited.MetIn(player, fleet.System) is > 0 and var faction)
            {
                TellOfFaction(player.Id, faction, NotificationFactionType.Discovery, 0);
            }
        }
    }

    public void Arrive(FleetInSpace fleet, Course course, DateTime time)
    {
        fleet.Course = null;
        fleet.Position = course.Target;
        fleet.State = DeployedFleetState.Idle;
        witnesses.Tell(fleet.Owner, new Feat.Arrived(fleet));
        switch (course.Wish)
        {
            case TargetAction.Return:
                ComeHome(fleet);
                return;
            case TargetAction.Capture or TargetAction.Dock when dockingPoints.TryFind(fleet.Instance, Id(course)) is { IsFree: true } place && miners.CanMine(fleet, place):
                miners.Dock(fleet, place, time);
                return;
        }

        fleets.Save(fleet);
        var quarry = QuarryOf(fleet, course) is { } found && !fleets.IsHidden(found) ? found : null;
        var isHere = quarry?.System == fleet.System && quarry.State != DeployedFleetState.Warping;
        if (isHere && encounters.Meet(fleet, quarry!, time, course.Wish == TargetAction.Capture ? Id(course) : 0))
        {
            return;
        }

        if (course.Wish == TargetAction.Attack)
        {
            TellLost(fleet, quarry == null ? FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetDespawned
                : isHere && armadas.Protects(quarry) ? FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInArmada
                : isHere ? FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle
                : FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetWarpedOut, Id(course));
        }
        else if (course.Wish == TargetAction.AttackStation)
        {
            Besiege(fleet, accounts.Find(course.Subject), time);
        }
        else if (course.Wish is TargetAction.Capture or TargetAction.Dock && dockingPoints.TryFind(fleet.Instance, Id(course)) is { IsFree: false })
        {
            TellLost(fleet, FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle, 0);
        }
    }

    /// <summary>Brings it home at once, from wherever it is.</summary>
    public void BringHome(FleetInSpace fleet, DateTime time)
    {
        miners.Leave(fleet, time);
        orders.Forget(fleet, time);
        ComeHome(fleet);
    }

    private void Besiege(FleetInSpace fleet, Player? owner, DateTime time)
    {
        if (owner == null || owner.Instance != fleet.Instance || starbases.HomeSystem(owner) != fleet.System)
        {
            TellLost(fleet, FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetWarpedOut, 0);
            return;
        }

        // It may have moved within the system meanwhile, and the map finds it by where its attackers are.
        fleet.Position = starbases.PositionOf(owner);
        if (shields.Of(owner.Id) != null)
        {
            TellLost(fleet, FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetAtPeace, 0);
        }
        else if (!sieges.Meet(fleet, owner, time))
        {
            TellLost(fleet, FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle, 0);
        }
    }

    private void TellLost(FleetInSpace fleet, FleetInterceptInterruptionCause cause, long target) => notices.Tell(fleet.Owner, new Notification
    {
        ProducerType = NotificationProducerType.TargetLost, TargetLostParams = new Notification.Types.TargetLostParams { TargetFleetId = target, TargetLostReason = cause },
    });

    // Whoever comes to capture a mine drives away whoever works there.
    private FleetInSpace? QuarryOf(FleetInSpace fleet, Course course) => course.Wish switch
    {
        TargetAction.Attack => fleets.Find(Id(course)),
        TargetAction.Capture when dockingPoints.TryFind(fleet.Instance, Id(course)) is { IsFree: false } point && point.Owner != fleet.Owner => fleets.Find(point.Fleet),
        _ => null,
    };

    private static long Id(Course course) => long.Parse(course.Subject, CultureInfo.InvariantCulture);

    private void TellOfFaction(string player, long faction, NotificationFactionType what, long fleet) => notices.Tell(player, new Notification
    {
        ProducerType = NotificationProducerType.Faction,
        FactionParams = new Notification.Types.FactionParams { FactionId = faction, FactionNotificationType = what, TargetFleetId = fleet },
    });

    private void ComeHome(FleetInSpace fleet)
    {
        var player = accounts.Find(fleet.Owner)!;
        foreach (var (resource, amount) in fleet.Cargo)
        {
            resources.Give(player, resource, amount);
            deeds.Count(player.Id, Deeds.FreightHome, amount);
        }

        experience.ForFreight(player, fleet);
        fleets.Remove(fleet);
        witnesses.Tell(player.Id, new Feat.CameHome(fleet));
        push.AskToSync(player.Id);
    }
}
