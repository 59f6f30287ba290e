using System.Linq;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>What the modules of the station have made, once it is worth a click.</summary>
sealed class Collects : IHabit
{
    const int Handful = 100;

    public Source Source => Source.Station;

    public bool Do(Commander commander) => commander.Get<StarbaseModules>().Of(commander.Player)
        .Any(module => commander.Try(() => commander.Get<Producers>().Harvest(commander.Player, module.Id).Amount >= Handful));
}
