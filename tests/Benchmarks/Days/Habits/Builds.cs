using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>First what Operations needs for its next level, then whatever costs little.</summary>
sealed class Builds : IHabit
{
    const long Operations = 0;

    /// <summary>Of what he has, for a module that he doesn't need for Operations.</summary>
    const double Spare = 0.4;

    public Source Source => Source.Station;

    public bool Do(Commander commander)
    {
        var modules = commander.Get<StarbaseModules>();
        var levels = modules.Of(commander.Player).ToDictionary(static module => module.Id, static module => module.Level);
        return Start(NeededFor(Operations)) || modules.Specs.Values.Where(module => Next(module.Id) != null)
            .OrderBy(module => Next(module.Id)!.Resources.Sum(static cost => cost.Value))
            .Any(module => Next(module.Id)!.Resources.All(cost => cost.Value <= commander.Owned(cost.ResourceId) * Spare) && Start(module.Id));

        StarbaseSpec.Types.Level? Next(long module) => modules.Specs[module].Levels.ElementAtOrDefault(levels.GetValueOrDefault(module));

        long NeededFor(long module) => Next(module)?.Requirements.FirstOrDefault(need => levels.GetValueOrDefault(need.TargetId) < need.Level) is { } missing ? NeededFor(missing.TargetId) : module;

        bool Start(long module)
        {
            int level = levels.GetValueOrDefault(module) + 1;
            if (!commander.Try(() => commander.Get<Construction>().Start(commander.Player, module, level)))
                return false;
            if (level == 1)
                commander.Tell(modules.Specs[module].Name);
            return true;
        }
    }
}
