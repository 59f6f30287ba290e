using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Neighbours in the chat. Whoever speaks to them gets an answer; by themselves they say little, and never two things at once.</summary>
internal sealed class SmallTalk(
    NeighbourList list, Phrases phrases, ChatRooms rooms, AllianceBook alliances, AccountBook accounts, Starbases starbases, StarMap map, PlaceNames places, ServerClock clock, Random dice)
{
    private static readonly TimeSpan s_breath = TimeSpan.FromSeconds(8);
    private static readonly TimeSpan s_silence = TimeSpan.FromMinutes(2);

    private readonly Dictionary<string, DateTime> _last = [];
    private DateTime _listened = DateTime.UnixEpoch;
    private long _heard;

    /// <summary>Answers what people have said since the last time: the last line of each talk, unless somebody has answered it.</summary>
    public void Answer(bool peopleAreAmongThemselves)
    {
        // Some may have been said in the moment of the last time, after it.
        var lines = rooms.Since(new[] { _listened.AddMilliseconds(-1), clock.Now - s_silence }.Max()).FindAll(line => line.Id > _heard);
        // Whoever has closed the game right after writing to one of them, or the machine, still waits for an answer.
        var left = _listened < clock.Now - s_silence ? rooms.LastInPrivate() : [];
        (_listened, _heard) = (clock.Now, lines.Count > 0 ? lines[^1].Id : _heard);
        foreach (var last in left.Concat(lines).GroupBy(TalkOf).Select(static talk => talk.Last()))
        {
            if (accounts.Find(last.Sender) is { IsPlayedByServer: false } person)
            {
                Answer(person, last.Channel, last.Text, peopleAreAmongThemselves);
            }
        }
    }

    /// <summary>Says something in an alliance, unless that would be too much. Nothing calls for it, or little.</summary>
    /// <param name="link">A place on the map.</param>
    public bool TrySay(Player speaker, Alliance alliance, string moment, Player? to = null, bool matters = false, string link = "")
    {
        if (clock.Now < _last.GetValueOrDefault(alliance.Channel) + (matters ? s_breath : s_silence))
        {
            return false;
        }

        Say(speaker, alliance.Channel, moment, to, link);
        return true;
    }

    public void Say(Player speaker, string channel, string moment, Player? to, string link = "")
    {
        var alliance = alliances.Of(speaker.Id);
        var saying = new Saying(phrases.Choose(moment, list.Of(speaker).Manner), new Dictionary<string, string>
        {
            ["name"] = to?.Name ?? "",
            ["star"] = map.Find(starbases.HomeSystem(speaker))!.Name,
            ["level"] = alliance?.Level.ToString(CultureInfo.InvariantCulture) ?? "",
            ["alliance"] = alliance?.Name ?? "",
            ["link"] = link,
        }, places);
        rooms.Say(speaker, channel, saying.In(TextEntry.English), 0, saying);
        alliances.See(speaker.Id);
        _last[channel] = clock.Now;
    }

    /// <summary>Chooses who speaks: rather somebody who speaks the other's language.</summary>
    public Player Choose(IReadOnlyList<Player> neighbours, Player? other = null)
    {
        var countrymen = neighbours.Where(neighbour => list.Of(neighbour).Speaks is not "" and var language && language == other?.Language).ToList();
        return countrymen.Count > 0 && dice.Next(2) == 0 ? countrymen[dice.Next(countrymen.Count)] : neighbours[dice.Next(neighbours.Count)];
    }

    /// <summary>Those who talk in private each write into the other's channel.</summary>
    private static string TalkOf(ChatMessage line) => line.Channel.StartsWith(ChatMessage.PrivatePrefix, StringComparison.Ordinal)
        ? string.Join(' ', new[] { ChatMessage.PrivatePrefix + line.Sender, line.Channel }.Order(StringComparer.Ordinal)) : line.Channel;

    private void Answer(Player person, string channel, string text, bool peopleAreAmongThemselves)
    {
        var moment = phrases.Answer(text);
        if (channel.StartsWith(ChatMessage.PrivatePrefix, StringComparison.Ordinal))
        {
            if (list.Find(channel[ChatMessage.PrivatePrefix.Length..]) is { } partner)
            {
                Say(partner, ChatMessage.PrivatePrefix + person.Id, moment ?? "heard", person);
            }

            return;
        }

        var alliance = alliances.Of(person.Id);
        List<Player> around = channel == alliance?.Channel
            ? [.. alliances.Members(alliance.Id).Select(member => list.Find(member.Player)).OfType<Player>()]
            : channel == ChatRooms.GeneralPrefix + person.Instance.ToString(CultureInfo.InvariantCulture) ? [.. list.On(person.Instance).Where(neighbour => list.Of(neighbour).Hulls.Count > 0)] : [];
        var words = Phrases.Words(text);
        var meant = around.Find(neighbour => Phrases.Words(neighbour.Name).Any(name => name.Length > 3 && words.Contains(name)));
        if (around.Count > 0 && (meant != null || (moment != null && !peopleAreAmongThemselves)))
        {
            Say(meant ?? Choose(around, person), channel, moment ?? "heard", person);
        }
    }
}
