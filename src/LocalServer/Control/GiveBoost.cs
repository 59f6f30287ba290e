using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Control;

internal sealed class GiveBoost(Boosts boosts, StaticTables tables) : Gift
{
    public override string Usage => "boost ID COUNT";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var (id, count) = (long.Parse(words[0], CultureInfo.InvariantCulture), long.Parse(words[1], CultureInfo.InvariantCulture));
        if (count < 1 || tables.Get<StaticSyncConsumableSpecsResponse>().Spec.All(spec => spec.Id != id))
        {
            throw new FormatException($"There is no boost {id}.");
        }

        boosts.Give(player, id, count);
    }

    public override void HandAll(Player player)
    {
        foreach (var spec in tables.Get<StaticSyncConsumableSpecsResponse>().Spec)
        {
            boosts.Give(player, spec.Id, 3);
        }
    }
}
