using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a present, as a neighbour in the alliance does who buys something for all.</summary>
internal sealed class GivePresent(Chests chests, AccountBook accounts) : Gift
{
    public override string Usage => "present KIND";

    public override void Hand(Player player, ReadOnlySpan<string> words) => chests.Give(
        player, long.Parse(words[0], CultureInfo.InvariantCulture), accounts.All().First(other => other.IsPlayedByServer && other.Instance == player.Instance).Id);

    public override void HandAll(Player player)
    {
    }
}
