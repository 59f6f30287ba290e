/*
 * Shows territories and changes who fights for them, who owns them and how the sides stand.
 * Without words Run describes them all; otherwise the first word must be the key of a territory,
 * and the second chooses the change. After a change the territory is described anew, so the answer
 * is read from the state that the change has left.
 */
using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Control;

/// <summary>Lets alliances fight for a territory out of turn, so that nobody has to wait for the evening on which they do.</summary>
internal sealed class TakeoverTurn(TerritoryMap map, TakeoverCalendar calendar, Takeovers takeovers, TakeoversGoOn turns, AccountBook accounts, AllianceBook alliances, ServerClock clock) : Command
{
    public override string Usage =>
        "territory [KEY | KEY begin FROM SECONDS | KEY join | KEY points AMOUNT | KEY owner TAG|nobody] - lists whose the territories are and when they are fought for, or one of them, lets alliances fight for it"
        + " in so many seconds for so long, lets the players' alliances come in, gives them points there, or gives it to one";

    public override string Run(ReadOnlySpan<string> words)
    {
        if (words.Length == 0)
        {
            return string.Join('\n', map.All.Select(Describe));
        }

        var key = words[0];
        var territory = map.All.Find(territory => territory.Key == key) ?? throw new FormatException();
        switch (words.Length == 1 ? "" : words[1])
        {
            case "":
                break;
            case "begin":
                // Both times count from the server's clock, and the second is a length: "begin 10
                // 60" runs from 10 to 70 seconds from now.
                var starts = clock.Now.AddSeconds(double.Parse(words[2], CultureInfo.InvariantCulture));
                turns.Call(territory, starts, starts.AddSeconds(double.Parse(words[3], CultureInfo.InvariantCulture)));
                break;
            case "join":
                // Players without an alliance drop out through OfType. Enter is called once per
                // player, so an alliance with two players comes up twice.
                accounts.People().Select(player => alliances.Of(player.Id)).OfType<Alliance>().ToList().ForEach(alliance => takeovers.Enter(alliance, territory, 0));
                break;
            case "points":
                var points = double.Parse(words[2], CultureInfo.InvariantCulture);
                // Each player earns the full amount, in the territory's first system: 50 points
                // and three players make three calls with 50.
                accounts.People().ForEach(player => takeovers.Earn(player, territory.Systems[0], points, clock.Now));
                break;
            case "owner":
                var tag = words[2];
                // Owner 0 means nobody, so that word can't serve as a tag here. A tag that no
                // alliance has is an error and leaves the owner as he was.
                takeovers.SetOwner(Player.FirstInstance, territory, tag == "nobody" ? 0 : alliances.All(Player.FirstInstance).Find(alliance => alliance.Tag == tag)?.Id ?? throw new FormatException());
                break;
            default:
                throw new FormatException();
        }

        return Describe(territory);
    }

    private string Describe(Territory territory)
    {
        // The scores belong to the takeover that the calendar gives as next for this moment, not
        // to earlier ones.
        var takeover = calendar.Next(territory, clock.Now);
        var sides = takeovers.Scores(Player.FirstInstance, takeover).Select(side => string.Create(CultureInfo.InvariantCulture, $"{alliances.Find(side.Key)?.Tag} {side.Value}"));
        return $"{territory.Key} (tier {territory.Tier}): {alliances.Find(takeovers.OwnerOf(Player.FirstInstance, territory))?.Tag ?? "nobody"}, "
            + $"fought for {WireTime.Write(takeover.Starts)} to {WireTime.Write(takeover.Ends)} {string.Join(", ", sides)}";
    }
}
