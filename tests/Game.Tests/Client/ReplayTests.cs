using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Utils;
using Vantro.Client.VFX;
using Vantro.Engine;
using Vantro.Orvex.Combat;
using Vantro.OrvexServer.Models;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>A stored fight, played from close by.</summary>
[Collection("one client")]
public sealed class ReplayTests
{
    [Fact]
    public void AFightIsPreparedPlayedToItsEndAndBegunAnew()
    {
        using var bench = new PlayBench("Replay");
        var (replay, pool) = (Scenes.FindAll<BattleReplay>().Single(), Scenes.FindAll<SimpleGameObjectPool>().Single());
        var (shots, lost) = (0, new List<CombatShip?>());
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_KINETIC_WEAPON_FIRED, (_, _) => shots++);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_SHIP_DISABLED, (_, attack) => lost.Add(Assert.IsType<AttackData>(attack).TargetedShip));

        // Only what this fight needs was loaded: nobody has a heavy beam.
        bench.StepUntil(() => shots > 0, 60);
        var sounds = AudioManager.Instance!.Find("FabricEventManager_BattleGroupComponent")!;
        Assert.NotNull(sounds.SceneObject.Find("Ray"));
        Assert.NotNull(sounds.SceneObject.Find("Engines"));
        Assert.Null(sounds.SceneObject.Find("Lance"));
        Assert.True(pool.GetPoolCount("models/combat/AllyMissile") > 0);

        // A hit makes a ship sway long before it is lost.
        bench.StepUntil(() => replay.Ships.Any(static ship => Vectors.Angle(ship.ShipObject.Transform.Forward, ship.PreviousParent!.Forward) > 3), 60);
        Assert.Empty(lost);
        bench.StepUntil(() => lost.Count > 0, 60);
        Assert.True(lost[0]!.ShipObject.GetComponent<ShipDamageSetter>()!.GetSettings().setup);
        bench.StepUntil(() => lost[0]!.ShipObject.GetComponent<ShipEngineLights>()!.Brightness == 0, 5);
        bench.StepUntil(() => lost.Count == 4, 180);
        var first = replay.Ships.First();
        bench.StepUntil(() => replay.Result == BattleResultType.VICTORY, 10);
        bench.StepUntil(() => replay.Ships.Count() == 6 && replay.Ships.First() != first && replay.Ships.All(static ship => ship.ShipHealth == ship.MaxShipHealth), 60);
        Assert.Equal(10, pool.GetPoolCount("models/combat/Burn"));
    }

    /// <summary>One copy serves wreck after wreck.</summary>
    [Fact]
    public void EachWreckBreaksUp()
    {
        const int Wrecks = 3;
        using var bench = new PlayBench("Replay");
        var (effects, broken) = (Scenes.FindAll<VFXManager>().Single(), 0);
        bench.StepUntil(() => Scenes.FindAll<SimpleGameObjectPool>().Single().GetPoolCount("models/combat/CloseExplosion") > 0, 60);

        // The rehearsal is over then, and the fight hasn't begun.
        bench.Pass(2);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_SHIP_DISABLED_DELAYED, (_, _) => broken++);
        for (var i = 0; i < Wrecks; i++)
        {
            effects.InstantiatePrefab("models/combat/CloseExplosion", effects.Transform, 1.6f, 0);
            bench.Pass(1.8f);
        }

        Assert.Equal(Wrecks, broken);
    }

    /// <summary>Whatever the camera does, who fires and who is hit have to be in the picture most of the time; and nobody fires while a ship falls.</summary>
    [Fact]
    public void WhoFiresAndWhoIsHitCanBeSeen()
    {
        using var bench = new PlayBench("Replay");
        var camera = Scenes.FindAll<ReplayCamera>().Single().GetComponent<Camera>()!;
        var (shots, seen, lost) = (0, 0, -1d);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_KINETIC_WEAPON_FIRED, Look);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_ENERGY_WEAPON_FIRED, Look);
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_SHIP_DISABLED, (_, _) => lost = Clock.Time);
        bench.StepUntil(() => lost > 0 && Clock.Time > lost + 6, 90);
        Assert.InRange(seen, shots * 0.7, shots);

        void Look(HashedGameEvent gameEvent, object? data)
        {
            Assert.False(lost > 0 && Clock.Time < lost + 2);
            var attack = Assert.IsType<AttackData>(data);
            (shots, seen) = (shots + 1, seen + (IsSeen(attack.AttackingShip!) && IsSeen(attack.TargetedShip!) ? 1 : 0));
        }

        bool IsSeen(CombatShip ship) => camera.WorldToViewport(ship.ShipObject.Transform.Position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
    }

    /// <summary>The replay has no login, so all hulls have to be at hand.</summary>
    [Fact]
    public void AFightOfAnyShipsCanBeSeenAgain()
    {
        const int FirstArt = 101, Arts = 12;
        using var bench = new PlayBench();
        File.WriteAllLines(Path.Combine(AppInfo.DataFolder, "last_fight.txt"),
        [
            "-96 -90 -98 101 1081 112 26 26.26 1 0 0 720 41 531 49 0 0 -99 -89 -97", "",
            .. Enumerable.Range(FirstArt, Arts).Select(static art => $"{art} {art} 720 572 {art % 2}")
        ]);
        bench.Restart("Replay");
        var shots = 0;
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_ENERGY_WEAPON_FIRED, (_, _) => shots++);
        bench.StepUntil(() => shots > 0, 60);
        Assert.Equal(Arts, Scenes.FindAll<BattleReplay>().Single().Ships.Count(static ship => ship.ShipObject != null));
    }

    [Fact]
    public void AFileThatTellsNoFightIsLeftAlone()
    {
        using var bench = new PlayBench();
        File.WriteAllText(Path.Combine(AppInfo.DataFolder, "last_fight.txt"), "1 2 3\n\n7 of 9");
        bench.Expect("No replay of the last fight");
        Assert.Null(StoredFight.ReadLast());
    }
}
