using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.Control;

internal sealed class GiveChest(Chests chests) : Gift
{
    public override string Usage => "chest KIND";

    public override void Hand(Player player, ReadOnlySpan<string> words) => chests.Give(player, long.Parse(words[0], CultureInfo.InvariantCulture));

    public override void HandAll(Player player) => chests.Give(player, 1);
}
