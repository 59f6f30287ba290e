using System.Linq;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>First what Operations needs for its next level, then whatever costs little.</summary>
sealed class Builds : IHabit
{
    /// <summary>The share of a resource that a module may cost that isn't needed for Operations.</summary>
    const double Spare = 0.4;

    public Source Source => Source.Station;

    public bool Do(Commander commander)
    {
        var modules = commander.Get<StarbaseModules>();
        return Start(Wishes.NeededFor(commander, Wishes.Operations))
            || modules.Specs.Keys.Select(module => (Id: module, Next: Wishes.Next(commander, module))).Where(static module => module.Next != null)
            .OrderBy(static module => module.Next!.Resources.Sum(static cost => cost.Value))
            .Any(module => module.Next!.Resources.All(cost => cost.Value <= commander.Owned(cost.ResourceId) * Spare) && Start(module.Id));

        bool Start(long module)
        {
            int level = modules.LevelOf(commander.Player, module) + 1;
            if (!commander.Try(() => commander.Get<Construction>().Start(commander.Player, module, level)))
                return false;
            if (level == 1)
                commander.Tell(modules.Specs[module].Name);
            return true;
        }
    }
}
