using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class FleetServiceTests : ClientBench
{
    private FleetService Fleets => Service<FleetService>();
    private FleetPlayerData Fleet => Fleets.GetAllPlayerFleets()[0];

    [Fact]
    public void ANewPlayersFleetIsReadyAtHome()
    {
        Enter();
        Step(seconds: 0.4f, frames: 2);

        Assert.Equal(FleetState.Docked, Fleet.CurrentState);
        Assert.True(Fleet is { IsHome: true, HasShip: true, User.IsLocalPlayer: true });
        Assert.Same(Fleet, Fleet.Ship.Fleet);
        Assert.True(Fleet.GetStat(StatType.TotalStrength).CurrentValue > 0);
        Assert.NotEmpty(Fleet.Ship.GetActionCost(ActionType.Promote)!);
        Assert.Empty(Errors);
    }

    /// <summary>The server lists all ships each time, and only the fleets that it has news of.</summary>
    [Fact]
    public void AShipThatIsNoLongerListedIsGone()
    {
        Enter();
        var (ship, fleet) = (Fleet.Ship, Fleet);
        List<Ship> removed = [], added = [];
        void Removed(List<Ship> ships) => removed.AddRange(ships);
        void Added(List<Ship> ships) => added.AddRange(ships);
        Step();
        FleetEvents.ShipsRemovedEvent += Removed;
        FleetEvents.ShipsAddedEvent += Added;
        try
        {
            Connection.Models.NotifyModel(new PlayerShips { Ships = new() { [99] = new Ship(ship!.ComponentIds, null) { ID = 99, HullId = ship.HullId, Level = 1, Tier = 1 } } });
            Connection.Models.NotifyModel(new PlayerFleets { Fleets = new() { [fleet.ID] = new PlayerFleet { DryDockID = fleet.DrydockID, ShipIds = [99] } } });
            Step(frames: 2);
        }
        finally
        {
            FleetEvents.ShipsRemovedEvent -= Removed;
            FleetEvents.ShipsAddedEvent -= Added;
        }

        Assert.Contains(ship, removed);
        Assert.Equal([99], added.Select(one => one.ID));
        Assert.Null(Fleets.GetShip(ship.ID));
        Assert.Equal(99, Fleet.Ship!.ID);
        Assert.Same(fleet, Fleet);
    }

    [Fact]
    public void APreviewLeavesTheFleetAlone()
    {
        Enter();
        var strength = Fleet.GetStat(StatType.TotalStrength).CurrentValue;
        var ship = Fleet.Ship;
        var preview = Fleets.CreateSyntheticFleet(Fleet, ship!.Tier + 1, ship.Level);
        Fleets.UpdateFleetRatings(Fleet, calcNextTier: true);

        Assert.Equal(preview!.GetStat(StatType.TotalStrength).CurrentValue, Fleet.GetStat(StatType.TotalStrength, ship.Level, ship.Tier + 1).CurrentValue);
        Assert.Equal(strength, Fleet.GetStat(StatType.TotalStrength).CurrentValue);
        Assert.Same(Fleet, ship.Fleet);
        Assert.Empty(Errors);
    }

    [Fact]
    public void WhatAnAbilityDoesEndsByItself()
    {
        var news = new List<string>();
        void EffectAdded(StatusEffect effect) => news.Add($"+{effect.EffectType}");
        void EffectRemoved(StatusEffect effect) => news.Add($"-{effect.EffectType}");
        void CooldownExpired(ActivatedAbilityCooldown cooldown) => news.Add($"{cooldown.ActivatedAbilityType} again");
        StatusEffectEvents.StatusEffectAddedEvent += EffectAdded;
        StatusEffectEvents.StatusEffectRemovedEvent += EffectRemoved;
        ActivatedAbilityEvents.ActivatedAbilityCooldownExpiredEvent += CooldownExpired;
        try
        {
            var end = DateTimeUtils.ToUnix(DateTimeUtils.UtcNow) + 10;
            Connection.Models.NotifyModel(new ActivatedAbilityModel
            {
                ActivatedAbilityCooldown = new ActivatedAbilityCooldownModel
                {
                    EntityId = 7, EntityType = EntityType.DeployedFleet,
                    ActivatedAbilityType = ActivatedAbilityType.Cloaking, ExpiryDate = end
                },
                TargetedFleetsStatusEffects =
                [
                    new StatusEffectModel { EntityId = 7, EntityType = EntityType.DeployedFleet, StatusEffect = (long)StatusEffectType.Cloaked, ExpiryDate = end },
                    new StatusEffectModel { EntityId = 8, EntityType = EntityType.DeployedFleet, StatusEffect = (long)StatusEffectType.Cloaked, ExpiryDate = end - 60 }
                ]
            });
            Step();
            Assert.Equal(1, Service<ActivatedAbilityService>().GetActiveStatusCount(7));
            Step(seconds: 5, frames: 3);
        }
        finally
        {
            StatusEffectEvents.StatusEffectAddedEvent -= EffectAdded;
            StatusEffectEvents.StatusEffectRemovedEvent -= EffectRemoved;
            ActivatedAbilityEvents.ActivatedAbilityCooldownExpiredEvent -= CooldownExpired;
        }

        Assert.Equal(["+Cloaked", "-Cloaked", "Cloaking again"], news);
        Assert.False(Service<ActivatedAbilityService>().DoesEntityHaveActiveStatusEffects(7));
    }
}
