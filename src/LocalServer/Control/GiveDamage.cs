using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Control;

/// <summary>Takes so much of the hull of every ship at home, to see repairs. 1 leaves wrecks.</summary>
internal sealed class GiveDamage(Ships ships, ShipSpecs specs) : Gift
{
    public override string Usage => "damage SHARE";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var share = double.Parse(words[0], CultureInfo.InvariantCulture);
        foreach (var fleet in ships.FleetsOf(player))
        {
            if (!ships.IsOut(fleet))
            {
                ships.In(fleet).ForEach(ship => ships.Store(ship with { Damage = Math.Clamp(share, 0, 1) * specs.Of(ship).Hull }));
            }
        }
    }

    /// <summary>Nobody wants it with all the rest.</summary>
    public override void HandAll(Player player)
    {
    }
}
