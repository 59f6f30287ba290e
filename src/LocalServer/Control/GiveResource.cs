using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a resource. The warehouse grows with it.</summary>
internal sealed class GiveResource(ResourceStock stock, StaticTables tables) : Gift
{
    private const long Plenty = 1_000_000;

    public override string Usage => "resource ID AMOUNT";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var (id, amount) = (long.Parse(words[0], CultureInfo.InvariantCulture), long.Parse(words[1], CultureInfo.InvariantCulture));
        if (!tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.ContainsKey(id) || amount < 0)
        {
            throw new FormatException();
        }

        stock.GiveBeyondCapacity(player, id, amount);
    }

    public override void HandAll(Player player)
    {
        foreach (var id in tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.Keys)
        {
            stock.GiveBeyondCapacity(player, id, Plenty);
        }
    }
}
