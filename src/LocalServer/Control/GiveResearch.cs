using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Research;

namespace Orvex.LocalServer.Control;

/// <summary>Sets the level of a project; 0 takes it back.</summary>
internal sealed class GiveResearch(ResearchLevels levels) : Gift
{
    public override string Usage => "research PROJECT LEVEL";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var (project, level) = (long.Parse(words[0], CultureInfo.InvariantCulture), int.Parse(words[1], CultureInfo.InvariantCulture));
        if (!levels.Projects.TryGetValue(project, out var spec) || level < 0 || level > spec.Levels.Count)
        {
            throw new FormatException($"There is no level {level} of project {project}.");
        }

        levels.Set(player, project, level);
    }

    /// <summary>Whoever has everything still has something to find out.</summary>
    public override void HandAll(Player player)
    {
    }
}
