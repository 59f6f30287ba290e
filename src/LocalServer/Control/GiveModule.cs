using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

internal sealed class GiveModule(StarbaseModules modules, StaticTables tables) : Gift
{
    // Modules from here on belong to alliances.
    private const long FirstOfAlliances = 1000;

    public override string Usage => "module ID LEVEL";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var (id, level) = (long.Parse(words[0], CultureInfo.InvariantCulture), int.Parse(words[1], CultureInfo.InvariantCulture));
        if (!tables.Get<StaticSyncStarbaseSpecsResponse>().StarbaseSpecs.TryGetValue(id, out var module) || level < 1 || level > module.Levels.Count)
        {
            throw new FormatException();
        }

        modules.SetLevel(player, id, level);
    }

    public override void HandAll(Player player)
    {
        foreach (var (id, module) in tables.Get<StaticSyncStarbaseSpecsResponse>().StarbaseSpecs)
        {
            if (id < FirstOfAlliances)
            {
                modules.SetLevel(player, id, module.Levels.Count);
            }
        }
    }
}
