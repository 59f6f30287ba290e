using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What follows from what the server says of a fleet.</summary>
[Collection("one client")]
public sealed class FleetStateTests : IDisposable
{
    private static readonly HullSpec Hull = new() { Id = 1, HullHp = 100, Type = HullType.Explorer, TierMax = 1 };

    public void Dispose()
    {
        StaticFleetSpecs.Clear();
        Ship.XpConfig = null;
    }

    [Theory]
    [InlineData(null, null, null, false, FleetState.Docked, WayObstacle.NoCaptain)]
    [InlineData(DeployedFleetState.Idle, null, null, false, FleetState.IdleInSpace, WayObstacle.None)]
    [InlineData(DeployedFleetState.Docked, null, DockPointType.MINING, false, FleetState.Mining, WayObstacle.None)]
    [InlineData(DeployedFleetState.Docked, null, DockPointType.CAPTURING, false, FleetState.Capturing, WayObstacle.None)]
    [InlineData(DeployedFleetState.PreBattle, null, DockPointType.MINING, false, FleetState.Battling, WayObstacle.Fighting)]
    [InlineData(DeployedFleetState.Battling, null, null, true, FleetState.Destroyed, WayObstacle.Destroyed)]
    [InlineData(null, JobType.RepairFleet, null, true, FleetState.Repairing, WayObstacle.Repairing)]
    [InlineData(null, JobType.ShipTierUp, null, false, FleetState.TieringUp, WayObstacle.NoCaptain)]
    public void TheMostPressingIsTheStateAndKeepsTheFleetFromGoing(DeployedFleetState? deployed, JobType? job, DockPointType? mine, bool isDestroyed, FleetState expected, WayObstacle obstacle)
    {
        var fleet = MakeFleet(new Ship { ID = 5, IsDestroyed = isDestroyed });
        fleet.UpdateDeployedFleetState(deployed);
        if (mine.HasValue)
            fleet.UpdateMiningData(new MiningSlot { DockPointType = mine.Value, DockPointMetaData = new DockPointMetaData(), PointData = new MiningNodeParams() }, null!);
        if (job.HasValue)
            fleet.UpdateJobData(Fake.Of<IJob>(new() { ["get_Type"] = _ => job.Value, ["get_Id"] = _ => 1, ["get_DirtyFlagsObservable"] = _ => new Vantro.Client.Core.DirtyFlagsObservable(false) }));

        Assert.True(fleet.EvaluateState());
        Assert.Equal((expected, obstacle), (fleet.CurrentState, WayPlanner.ObstacleOf(fleet)));
    }

    /// <summary>Whoever comes back hears of a fight that is long over.</summary>
    [Theory]
    [InlineData(-30, false)]
    [InlineData(-3, true)]
    public void AFleetCountsTheSecondsOfAFightOnlyWhileItLasts(int start, bool counts)
    {
        var fleet = MakeFleet(new Ship { ID = 5 });
        fleet.UpdateCombatTimer(DateTimeUtils.UtcNow.AddSeconds(start), 10);
        fleet.Tick();
        Assert.Equal(counts, fleet.Timer != null);
    }

    /// <summary>The time until its armada strikes stood beside "Hold full", and a relay, which nobody ever empties, had 0 seconds left.</summary>
    [Theory]
    [InlineData(null, true)]
    [InlineData(DockPointType.MINING, false)]
    [InlineData(DockPointType.CAPTURING, false)]
    public void OnlyAFleetThatWaitsCountsTheTimeOfItsArmada(DockPointType? place, bool counts)
    {
        var fleet = MakeFleet(new Ship { ID = 5 });
        fleet.UpdateDeployedFleetState(place == null ? DeployedFleetState.Idle : DeployedFleetState.Docked);
        if (place.HasValue)
            fleet.UpdateMiningData(new MiningSlot { IsActive = true, DockPointType = place.Value, DockPointMetaData = new DockPointMetaData(), PointData = new MiningNodeParams() }, null!);
        fleet.AddArmadaTimer(new ArmadaAttack { TimerDataContext = new TimerDataContext(DateTimeUtils.UtcNow, 600) });
        fleet.EvaluateState();
        Assert.Equal(counts, fleet.Timer != null);
    }

    /// <summary>A ship that had got a level in the dock told of experience when it left.</summary>
    [Theory]
    [InlineData(DeployedFleetState.Battling, 3, 0.1f, 280)]
    [InlineData(DeployedFleetState.Battling, 4, 1, 550)]
    [InlineData(null, 2, 0.1f, 0)]
    public void AFleetTellsOfAllThatItsShipHasLearnedButNotOfLevelsBoughtInTheDock(DeployedFleetState? before, int level, float progress, int told)
    {
        Ship.XpConfig = new ShipXpConfig { XpConfig = { { 2, new() { XpRequired = { { 0, 100 } } } }, { 3, new() { XpRequired = { { 0, 200 } } } }, { 4, new() { XpRequired = { { 0, 300 } } } } } };
        StaticFleetSpecs.BaseShipTierSpecs = new Dictionary<int, BaseShipTierSpec> { [1] = new() { MaxShipLevel = 4 } };
        var ship = new Ship { ID = 5 };
        var fleet = MakeFleet(ship);
        ship.LevelPercentage = 0.5f;
        fleet.UpdateDeployedFleetState(before);
        fleet.EvaluateState();

        (ship.Level, ship.LevelPercentage) = (level, progress);
        fleet.UpdateDeployedFleetState(DeployedFleetState.Idle);
        fleet.EvaluateState();
        Assert.Equal(told, fleet.PeekNotification() is { Type: FleetNotificationType.XPGained } news ? news.Number : 0);
    }

    /// <summary>After a hazard the hold is emptied last, and the repair brought the news.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAShipThatComesHomeWholeTellsOfItsFreight(bool isDestroyed)
    {
        var ship = new Ship { ID = 5 };
        var fleet = MakeFleet(ship);
        fleet.UpdateDeployedFleetState(DeployedFleetState.Idle);
        fleet.UpdateCargo(new Cargo { Resources = new() { [2] = 300 } });
        fleet.EvaluateState();
        ship.IsDestroyed = isDestroyed;
        fleet.EvaluateState();
        fleet.UpdateCargo(null);
        fleet.UpdateDeployedFleetState(null);
        fleet.EvaluateState();
        ship.IsDestroyed = false;
        fleet.UpdateJobData(Fake.Of<IJob>(new() { ["get_Type"] = _ => JobType.RepairFleet, ["get_Id"] = _ => 1, ["get_DirtyFlagsObservable"] = _ => new Vantro.Client.Core.DirtyFlagsObservable(false) }));
        fleet.EvaluateState();
        Assert.Equal(!isDestroyed, fleet.PeekNotification()?.Type == FleetNotificationType.CargoCollected);
    }

    [Fact]
    public void BuffsAddUp()
    {
        var fleet = MakeFleet(new Ship { ID = 5 }, new ComponentSpec { Type = ComponentType.Armor, ArmorSpec = new ArmorSpec { Plating = 100 } });
        fleet.FleetStatModifiers.AddValueModifier(StatType.Plating, 5, -1);
        fleet.FleetStatModifiers.AddPercentageModifier(StatType.Plating, 0.1, -1);
        Assert.Equal(116, fleet.GetStat(StatType.Plating).CurrentValue);

        // Officers strengthen a buff before it counts: (3 + 1) and half as much again.
        var buff = new BuffData(1, new BuffSpec { Op = BuffOperation.Sub, RankedBuffValues = { 3 }, TargetCode = BuffTarget.SelfShip, ModifierCode = (int)ClientModifierType.ModShipDodge }, null);
        FleetService.ApplyBuffs(fleet, [buff], 1, 0.5);
        Assert.Equal(-6, fleet.FleetStatModifiers.GetValueModifier(StatType.Dodge, -1));
    }

    /// <summary>Each of the three wards off half of what it can at most: a quarter, a fifth, and 15 % of what is left.</summary>
    [Fact]
    public void DefencesWardOffOneAfterTheOther()
    {
        StaticFleetSpecs.AllShipStats = [new ShipStats { ExplorerAccuracy = 100, ExplorerPenetration = 100, ExplorerModulation = 100 }];
        var caps = new Dictionary<string, float> { ["dodge"] = 0.5f, ["plating"] = 0.4f, ["absorption"] = 0.3f };
        StaticFleetSpecs.MitigationCapsSpec = new MitigationCapsSpec
        {
            MitigationCaps = { caps.Select(cap => new MitigationCapsSpec.Types.MitigationCap { Name = cap.Key, Caps = { { (int)Hull.Type, cap.Value } } }) }
        };
        var fleet = MakeFleet(new Ship { ID = 5 },
            new ComponentSpec { Type = ComponentType.Impulse, ImpulseSpec = new ImpulseSpec { Dodge = 110 } },
            new ComponentSpec { Type = ComponentType.Armor, ArmorSpec = new ArmorSpec { Plating = 110 } },
            new ComponentSpec { Type = ComponentType.Shield, ShieldSpec = new ShieldSpec { Absorption = 110 } });
        Assert.Equal(0.49f, StaticFleetSpecs.GetDamageMitigation(fleet, attacking: false), 0.001f);
    }

    private static FleetPlayerData MakeFleet(Ship ship, params ComponentSpec[] components)
    {
        var parts = new ComponentSpec?[ComponentLayout.Layout.Length];
        foreach (var component in components)
            parts[ComponentLayout.FirstIndexOfComponent(component.Type)] = component;
        (ship.HullId, ship.Tier, ship.Level) = (Hull.Id, 1, 1);
        ship.PopulateSpecs(Hull, parts!);
        var fleet = new FleetPlayerData(1, 17, 0, new UserProfile { Level = 1 }, null!, null!);
        fleet.UpdateShip(ship);
        return fleet;
    }
}
