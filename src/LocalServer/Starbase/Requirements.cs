using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Research;

namespace Orvex.LocalServer.Starbase;

/// <summary>What a player must have before he may build, research or buy something.</summary>
internal sealed class Requirements(StarbaseModules modules, ResearchLevels research)
{
    public void Check(Player player, IEnumerable<Requirement> requirements)
    {
        if (!requirements.All(requirement => IsMet(player, requirement)))
        {
            throw HomeRefused.RequirementsNotMet();
        }
    }

    private bool IsMet(Player player, Requirement requirement) => requirement.Type switch
    {
        RequirementType.None => true,
        RequirementType.ModuleLevel => modules.LevelOf(player, requirement.TargetId) >= requirement.Level,
        RequirementType.ResearchLevel => research.Of(player, requirement.TargetId) >= requirement.Level,
        _ => false,
    };
}
