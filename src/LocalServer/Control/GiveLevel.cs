using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Control;

/// <summary>Raises a player's level. Below level 12 players can't attack each other.</summary>
internal sealed class GiveLevel(ProfileBook profiles) : Gift
{
    private const int Highest = 60;

    public override string Usage => "level LEVEL";

    public override void Hand(Player player, ReadOnlySpan<string> words)
    {
        var level = int.Parse(words[0], CultureInfo.InvariantCulture);
        if (level is < 1 or > Highest)
        {
            throw new FormatException();
        }

        profiles.SetLevel(player, level);
    }

    // Whoever has everything keeps their level: a higher one would change whom they meet.
    public override void HandAll(Player player)
    {
    }
}
