using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;

namespace Orvex.LocalServer.AwayTeams;

/// <summary>
/// Works out how an away team would fare: its figures decide whether it succeeds, its traits how well, its leader what it brings, and more hands are
/// sooner home.
/// </summary>
internal sealed class Odds(Bridge bridge, Roster roster, Traits traits, ActiveBuffs buffs)
{
    /// <summary>The chance of the best team that it goes especially well, in percent.</summary>
    public const int MostLuck = 50;

    private const int LeastChance = 15;
    private const int Certain = 100;
    private const int LuckOfEverybody = 5;
    private const float MorePerRank = 0.1f;
    private const double SoonerPerHand = 0.1;

    /// <param name="player">Whose officers they are.</param>
    /// <param name="task">What they are to do.</param>
    /// <param name="team">Its leader first; nobody, and the answer says what the task promises at all.</param>
    public AwayAssignmentParameters Of(Player player, TaskPlan task, IReadOnlyList<Recruit> team)
    {
        var figures = new AwayAssignmentParameters
        {
            Id = task.Id,
            TotalOfficersAttack = Sum(OfficerCoreStatType.Attack),
            TotalOfficersDefense = Sum(OfficerCoreStatType.Defense),
            TotalOfficersHealth = Sum(OfficerCoreStatType.Health),
            RewardMultiplier = team.Count == 0 ? 1 : 1 + (MorePerRank * (team[0].Rank - 1)),
            Duration = buffs.Time(player, ClientModifierType.ModAwayMissionSpeed, task.Time.TotalSeconds * (1 - (SoonerPerHand * Math.Max(0, team.Count - 1)))),
        };
        foreach (var trait in task.Traits)
        {
            figures.CriticalTraitScores[trait.TraitId] = team.Sum(officer => traits.LevelOf(player.Id, officer.Id, trait.TraitId));
        }

        if (team.Count > 0)
        {
            figures.SuccessChance = Math.Min(Certain, LeastChance + ((Certain - LeastChance) * Sum(task.Stat) / task.Need));
            figures.CriticalSuccessChance = LuckOfEverybody;
            if (task.Traits.Count > 0)
            {
                figures.CriticalSuccessChance += (MostLuck - LuckOfEverybody) * task.Traits.Sum(trait => Math.Min(trait.MaxLevel, figures.CriticalTraitScores[trait.TraitId]))
                    / task.Traits.Sum(static trait => trait.MaxLevel);
            }
        }

        var more = figures.RewardMultiplier * buffs.More(player, ClientModifierType.ModAwayMissionResourceRewards);
        figures.Rewards.Add(Goods(task.Rewards));
        figures.CriticalRewards.Add(Goods(task.Extras));
        return figures;

        int Sum(OfficerCoreStatType stat) => (int)team.Sum(officer => bridge.StatOf(officer, stat));

        IEnumerable<InventoryItem> Goods(IReadOnlyList<Find> things) =>
            things.Select(thing => (thing.Type == InventoryItemType.InventoryResource ? thing with { Amount = (long)Math.Round(thing.Amount * more) } : thing).ToItem());
    }

    /// <summary>The officers who would go. Null for a wish that can't be met: each must have joined, have nothing else to do, and be named once.</summary>
    /// <param name="player">Who sends them.</param>
    /// <param name="ids">By place; -1 or 0 for an empty one.</param>
    public List<Recruit>? TeamOf(Player player, IReadOnlyCollection<long> ids)
    {
        var team = new List<Recruit>();
        foreach (var id in ids.Where(static id => id > 0))
        {
            if (roster.Find(player, id) is not { Level: > 0 } officer || team.Contains(officer) || roster.Specs.GetValueOrDefault(id)?.OfficerType != OfficerType.RegularOfficer)
            {
                return null;
            }

            team.Add(officer);
        }

        return team;
    }
}
