using System;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Missions;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a mission, which begins anew for those who know it already.</summary>
internal sealed class GiveMission(MissionBook book, MissionDesk desk) : Gift
{
    public override string Usage => "mission ID";

    public override void Hand(Player player, ReadOnlySpan<string> words) => desk.Begin(player, book.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException());

    public override void HandAll(Player player)
    {
    }
}
