using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Orvex.Minigames;
using Xunit;
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Orvex.Game.Tests.Client;

/// <summary>Every stage can be won, and none wins itself.</summary>
[Collection("one client")]
public sealed class DuelRuleTests : IDisposable
{
    /// <summary>How long a shot takes somebody who knows how, and somebody who has just begun: from choosing a gun until the dial is gone.</summary>
    private const float Quick = 2.3f;
    private const float Slow = 2.9f;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EveryStageIsFair()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => MinigamesManager.Instance.GetFirstMinigame() is { Stages.Count: > 0 });
        var stages = MinigamesManager.Instance.StageLoader.GetAllStages();
        Assert.Equal(MinigamesManager.Instance.GetFirstMinigame()!.Stages.Select(static stage => stage.ConfigId).Order(), stages.Select(static stage => stage.Id).Order());
        foreach (var stage in stages)
        {
            var rules = stage.GameSettings;
            var parts = rules.EnemyShip.AimTargets;
            Assert.True(parts.Sum(static part => part.Hp) > 1.15f * (rules.EnemyShip.HullHp + rules.EnemyShip.ShieldHp), $"{stage.Id}: at its end there is hardly anything left to hit.");
            Assert.True(parts.All(static part => part.Id is >= 1 and <= 4) && parts.DistinctBy(static part => part.Id).Count() == parts.Count, $"{stage.Id}: two parts have the same mark.");
            Assert.True(rules.PlayerShip.Weapons.TrueForAll(gun => gun.Damage > parts.Sum(static part => part.Defense)), $"{stage.Id}: a good shot does nothing.");

            var volley = rules.EnemyShip.Weapons[0];
            var end = rules.EnemyAttackTime * MathF.Ceiling((rules.PlayerShip.HullHp + rules.PlayerShip.ShieldHp) / (volley.Damage * (volley.RandomMultiplier.X + volley.RandomMultiplier.Y) / 2));
            Assert.True(end < 240, $"{stage.Id}: nobody could lose it.");
            Assert.True(TimeToWin(rules, AttackPrecision.Perfect, Quick) < MathF.Min(rules.ThreeStarRequirement, end), $"{stage.Id}: even the best can't have all stars.");
            Assert.True(TimeToWin(rules, AttackPrecision.Good, Slow) > rules.ThreeStarRequirement, $"{stage.Id}: anybody has all stars.");
        }
    }

    /// <summary>Of somebody who fires whatever is loaded, the lance first, at what shields the others.</summary>
    private static float TimeToWin(GameSettings rules, AttackPrecision precision, float shot)
    {
        var parts = rules.EnemyShip.AimTargets.OrderByDescending(static part => part.Defense).Select(static part => (part.Hp, part.Defense)).ToList();
        var guns = rules.PlayerShip.Weapons.Where(gun => gun.Type == WeaponType.Light || !rules.HeavyWeaponLocked).OrderByDescending(static gun => gun.Damage).ToList();
        var ready = new Dictionary<WeaponSettings, float>();
        var (left, time) = (rules.EnemyShip.HullHp + rules.EnemyShip.ShieldHp, 0f);
        while (left > 0)
        {
            var gun = guns.Find(gun => ready.GetValueOrDefault(gun) <= time) ?? guns.MinBy(gun => ready[gun])!;
            time = MathF.Max(time, ready.GetValueOrDefault(gun)) + shot;
            ready[gun] = time + gun.Cooldown;
            var damage = MathF.Min(gun.Damage * gun.GetDamageMultiplier(precision) - parts.Sum(static part => part.Defense), parts[0].Hp);
            left -= damage;
            parts[0] = (parts[0].Hp - damage, parts[0].Defense);
            if (parts[0].Hp <= 0)
            {
                parts.RemoveAt(0);
            }
        }

        return time;
    }
}
