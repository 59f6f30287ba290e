using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Starbase;

/// <summary>What a player must have before building, researching or buying something.</summary>
internal sealed class Requirements(StarbaseModules modules, ResearchLevels research, Roster officers, Ships ships, ResourceStock stock)
{
    public void Check(Player player, IEnumerable<Requirement> requirements)
    {
        if (!AreMet(player, requirements))
        {
            throw HomeRefused.RequirementsNotMet();
        }
    }

    public bool AreMet(Player player, IEnumerable<Requirement> requirements) => requirements.All(requirement => IsMet(player, requirement));

    private bool IsMet(Player player, Requirement requirement) => requirement.Type switch
    {
        RequirementType.None => true,
        RequirementType.ModuleLevel => modules.LevelOf(player, requirement.TargetId) >= requirement.Level,
        RequirementType.ResearchLevel => research.Of(player, requirement.TargetId) >= requirement.Level,
        RequirementType.OfficerLevel => officers.Find(player, requirement.TargetId)?.Level >= requirement.Level,
        RequirementType.OfficerRank => officers.Find(player, requirement.TargetId) is { Level: > 0 } officer && officer.Rank >= requirement.Level,
        RequirementType.TotalOfficerLevel => officers.Of(player.Id).Sum(static officer => officer.Level) >= requirement.Level,
        RequirementType.FactionRank => stock.Of(player).GetValueOrDefault(requirement.TargetId) >= requirement.Level,
        RequirementType.ShipTier => ships.AllOf(player).Exists(id => ships.Find(player, id) is { } ship && ship.Hull == requirement.TargetId && ship.Tier >= requirement.Level),
        _ => false,
    };
}
