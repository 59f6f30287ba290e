using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

/// <summary>Has the builders begin with a module, for the usual price.</summary>
internal sealed class GiveUpgrade(StarbaseModules modules, Construction construction) : Gift
{
    public override string Usage => "upgrade MODULE";

    public override void Hand(Player player, ReadOnlySpan<string> words) => Begin(player, long.Parse(words[0], CultureInfo.InvariantCulture));

    /// <summary>Whoever has everything has nothing left to build.</summary>
    public override void HandAll(Player player)
    {
    }

    private void Begin(Player player, long module) => construction.Start(player, module, modules.LevelOf(player, module) + 1);
}
