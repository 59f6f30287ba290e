using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Buffs;

/// <summary>
/// What all buffs of a player together make of a cost, a time or a rate. The client shows the same figures: some buffs add to a value, the others
/// multiply the sum, and costs and times are divided by both.
/// </summary>
internal sealed class ActiveBuffs(Components components, StaticTables tables) : IPlayerState
{
    private readonly Dictionary<long, BuffSpec> _specs = tables.Get<StaticSyncStarbaseBuffsSpecsResponse>().StarbaseBuffsSpecs
        .Concat(tables.Get<StaticSyncResearchTreeSpecsResponse>().ResearchEffects)
        .Concat(tables.Get<StaticSyncConsumableBuffsSpecsResponse>().ConsumableBuffsSpecs)
        .Concat(tables.Get<StaticSyncOfficerAbilitySpecsResponse>().OfficerAbilitySpecs)
        .ToDictionary();

    // Made late, as those who give buffs may need this class.
    private List<IBuffGiver>? _givers;
    private List<IBuffFollower>? _followers;

    public void Change(Player player, Action change) => Change([player], change);

    /// <summary>Changes something that several of them share.</summary>
    public void Change(IReadOnlyList<Player> players, Action change)
    {
        _followers ??= components.All<IBuffFollower>();
        foreach (var player in players)
        {
            _followers.ForEach(follower => follower.BeforeChange(player));
        }

        change();
        foreach (var player in players)
        {
            _followers.ForEach(follower => follower.AfterChange(player));
        }
    }

    /// <summary>The factor by which something grows; 1 when no buff is at work.</summary>
    public double More(Player player, ClientModifierType type) => Bonus(player, type, null);

    /// <summary>How long something takes, in whole seconds.</summary>
    public long Time(Player player, ClientModifierType type, double seconds) => (long)Math.Round(seconds / Bonus(player, type, null), MidpointRounding.AwayFromZero);

    public Dictionary<long, long> Cost(Player player, ClientModifierType type, IEnumerable<KeyValuePair<long, long>> cost) => cost.ToDictionary(
        price => price.Key,
        price => (long)Math.Round(price.Value / Bonus(player, type, price.Key), MidpointRounding.AwayFromZero));

    /// <summary>0 unless some buff adds something.</summary>
    public double Value(Player player, ClientModifierType type, long? resource = null)
    {
        var (sum, factor) = Modifiers(player, type, resource);
        return sum * (1 + factor);
    }

    public void AddTo(GameReply reply, Player player) =>
        reply.AddOwn(EntityGroup.Types.Type.GlobalActiveBuffs, new GlobalActiveBuffsResponse { GlobalActiveBuffs = { Of(player) } });

    private IEnumerable<GlobalActiveBuff> Of(Player player) => (_givers ??= components.All<IBuffGiver>()).SelectMany(giver => giver.BuffsOf(player));

    private double Bonus(Player player, ClientModifierType type, long? resource)
    {
        var (sum, factor) = Modifiers(player, type, resource);
        return (1 + sum) * (1 + factor);
    }

    private (double Sum, double Factor) Modifiers(Player player, ClientModifierType type, long? resource)
    {
        var (sum, factor) = (0.0, 0.0);
        foreach (var buff in Of(player))
        {
            if (!_specs.TryGetValue(buff.BuffId, out var spec) || spec.ModifierCode != (long)type || buff.Level < 1 || spec.RankedBuffValues.Count == 0
                || (resource is { } wanted && spec.Attributes is { Resources: { Count: > 0 } resources } && !resources.Contains(wanted)))
            {
                continue;
            }

            var value = spec.RankedBuffValues[Math.Min(buff.Level, spec.RankedBuffValues.Count) - 1];
            sum += spec.Op switch { BuffOperation.Add => value, BuffOperation.Sub => -value, _ => 0 };
            factor += spec.Op switch { BuffOperation.MultiplyAdd => value, BuffOperation.MultiplySub => -value, _ => 0 };
        }

        return (sum, factor);
    }
}
