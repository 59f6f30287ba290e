/*
 * Lists the fleets of one system by ascending id, each with its state. It only reads and wakes no
 * hostiles, so an empty system gets a line that says when they come.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Control;

internal sealed class Where(DeployedFleets fleets) : Command
{
    public override string Usage => "where SYSTEM - the fleets in a system, and what each of them does";

    public override string Run(ReadOnlySpan<string> words) => string.Join('\n', fleets.In(Player.FirstInstance, long.Parse(words[0], CultureInfo.InvariantCulture))
        .OrderBy(fleet => fleet.Id)
        .Select(fleet => string.Create(CultureInfo.InvariantCulture, $"{fleet.Id} {fleet.State}"))
        .DefaultIfEmpty("Nobody. Hostiles come when a player looks at their system."));
}
