/*
 * Opens the first crate the player has, one in each call, and counts it only if Open returns
 * something.
 */
using System.Linq;
using Orvex.LocalServer.Inventory;

namespace Orvex.Benchmarks.Days.Habits;

sealed class OpensCrates : IHabit
{
    public Source Source => Source.Crates;

    public bool Do(Commander commander) =>
        commander.Get<Chests>().Of(commander.Player).FirstOrDefault() is { } crate && commander.Get<Chests>().Open(commander.Player, [crate.CommonParams.Id]).Count > 0;
}
