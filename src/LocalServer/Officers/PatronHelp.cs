using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Research;

namespace Orvex.LocalServer.Officers;

/// <summary>
/// What patrons do for all that a player has. Some of what they were taught helps always, the rest only while they are here, as do their own talents;
/// of a group of skills only the chosen one does.
/// </summary>
internal sealed class PatronHelp(Roster roster, PatronSeats seats, SkillPlaces chosen, ResearchLevels levels, StaticTables tables) : IBuffGiver
{
    private readonly Dictionary<long, CommanderSkillSpec> _skills = tables.Get<StaticSyncCommanderSkillSpecsResponse>().Spec.Values.ToDictionary(skill => skill.ResearchId);
    private readonly Dictionary<long, long> _patrons = tables.Get<StaticSyncResearchTreeSpecsResponse>().ResearchTrees.ToDictionary(tree => tree.Id, tree => tree.EntityId);
    private readonly Dictionary<long, BuffSpec> _forShips = tables.Get<StaticSyncResearchTreeSpecsResponse>().ResearchEffects
        .Concat(tables.Get<StaticSyncOfficerAbilitySpecsResponse>().OfficerAbilitySpecs)
        .Where(buff => buff.Value.TriggerCode == ShipSpecs.Launch).ToDictionary();

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => Of(player.Id).Select(help => new GlobalActiveBuff { BuffId = help.Buff, Level = help.Level });

    /// <summary>Buffs, each at its rank, from 0 on.</summary>
    public IEnumerable<ShipBonus> ForShipsOf(string player) =>
        Of(player).Where(help => _forShips.ContainsKey(help.Buff)).Select(help => new ShipBonus(_forShips[help.Buff], help.Level - 1));

    private IEnumerable<(long Buff, int Level)> Of(string player)
    {
        var here = seats.TakenBy(player);
        foreach (var patron in here)
        {
            var spec = roster.Specs[patron];
            yield return (spec.CaptainManeuverId, 1);
            yield return (spec.OfficerAbilityId, roster.Find(player, patron)!.Rank);
        }

        var skills = levels.SkillsOf(player);
        if (skills.Count == 0)
        {
            yield break;
        }

        var selected = chosen.ChosenBy(player);
        foreach (var (skill, level) in skills.Where(skill => IsOfUse(skill.Project)))
        {
            foreach (var buff in levels.Projects[skill].BuffEffectsIds)
            {
                yield return (buff, level);
            }
        }

        bool IsOfUse(long skill) => _skills.GetValueOrDefault(skill)?.SkillType switch
        {
            OfficerSkillType.AlwaysOn => true,
            OfficerSkillType.OnDuty => IsHere(skill),
            OfficerSkillType.Selectable => IsHere(skill) && selected.Contains(skill),
            _ => false,
        };

        bool IsHere(long skill) => here.Contains(_patrons.GetValueOrDefault(levels.Projects[skill].ResearchTreeId));
    }
}
