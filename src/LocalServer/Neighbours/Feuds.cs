/*
 * Sends armadas of other alliances against the stations of players. LookAt goes through the people
 * who are ready and through their stations, and stops at the first armada that gathers. IsTime
 * keeps the next date for each station in the table "feud", so the pauses outlast a restart.
 * Gather finds the attackers and has a neighbour warn the player; it checks neither readiness nor
 * date, which is left to its caller.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Neighbours;

/// <summary>
/// Now and then another alliance gathers against what people have built: their own station, or the one that they share. Never against who is new or has just come, never while something is still being mended,
/// and seldom with enough ships to win.
/// </summary>
internal sealed class Feuds
{
    private static readonly TimeSpan s_youth = TimeSpan.FromDays(3);
    private static readonly TimeSpan s_arrival = TimeSpan.FromMinutes(10);
    /// <summary>
    /// The middle of the pause between two dates; IsTime draws from half of it to one and a half
    /// times as much.
    /// </summary>
    private static readonly TimeSpan s_peace = TimeSpan.FromHours(30);
    private static readonly TimeSpan s_wait = TimeSpan.FromMinutes(12);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Strongholds _strongholds;
    private readonly Rallies _rallies;
    private readonly AllianceBook _alliances;
    private readonly Comrades _comrades;
    private readonly ProfileBook _profiles;
    private readonly PvpBands _bands;
    private readonly Ships _ships;
    private readonly Presence _presence;
    private readonly SmallTalk _talk;
    private readonly Random _dice;

    public Feuds(
        Database database, ServerClock clock, Strongholds strongholds, Rallies rallies, AllianceBook alliances, Comrades comrades, ProfileBook profiles,
        PvpBands bands, Ships ships, Presence presence, SmallTalk talk,
        Random dice)
    {
        (_database, _clock, _strongholds, _rallies, _alliances, _comrades) = (database, clock, strongholds, rallies, alliances, comrades);
        (_profiles, _bands, _ships, _presence, _talk, _dice) = (profiles, bands, ships, presence, talk, dice);
        // The station is the primary key, so "insert or replace" keeps one date for each.
        _database.Table("feud (station text primary key, next text) without rowid");
    }

    /// <param name="people">Who is here, of one world.</param>
    public void LookAt(IReadOnlyList<Player> people)
    {
        foreach (var player in people.Where(IsReady))
        {
            // IsTime comes first and sets a new date whenever the old one has passed. A station
            // that is due but has damaged guns is therefore put off until that new date, not just
            // until the repair is done.
            foreach (var station in StationsOf(player).Where(station => IsTime(station.Owner) && _ships.In(station.Garrison[0].Id).TrueForAll(static gun => gun.Damage <= 0)))
            {
                if (Gather(station, player, s_wait) != null)
                {
                    return;
                }
            }
        }
    }

    /// <summary>Another alliance comes, if there is one that may and can.</summary>
    public Armada? Gather(Stronghold station, Player player, TimeSpan wait)
    {
        // Without an alliance this is null, and then no alliance is left out as the player's own.
        var own = _alliances.Of(player.Id);
        // The candidates are shuffled and asked one by one. FirstOrDefault stops at the first that
        // Besiege gives an armada for, so no second one gathers.
        var armada = _alliances.All(player.Instance).Where(alliance => alliance.Id != own?.Id && _comrades.Of(alliance.Id).Count > 0).OrderBy(_ => _dice.Next())
            .Select(alliance => _rallies.Besiege(alliance, station, wait)).FirstOrDefault(static armada => armada != null);
        if (armada != null && own != null && _comrades.Of(own.Id) is { Count: > 0 } neighbours)
        {
            _talk.TrySay(_talk.Choose(neighbours, player), own, "threat", player, matters: true);
        }

        return armada;
    }

    /// <summary>
    /// Strongholds are found by text: the player's id for his own, the alliance's number for the
    /// shared one. Either may be missing.
    /// </summary>
    public IEnumerable<Stronghold> StationsOf(Player player)
    {
        if (_strongholds.Find(player.Id) is { } own)
        {
            yield return own;
        }

        if (_alliances.Of(player.Id) is { } alliance && _strongholds.Find(alliance.Id.ToString(CultureInfo.InvariantCulture)) is { } common)
        {
            yield return common;
        }
    }

    /// <summary>
    /// The level must be above the unlock level, not just equal to it.
    /// </summary>
    private bool IsReady(Player player) => _profiles.Of(player).Level > _bands.StationUnlock && WireTime.Read(player.Created) + s_youth < _clock.Now && _presence.StayOf(player) > s_arrival;

    /// <summary>The first time passes without an attack.</summary>
    private bool IsTime(string station)
    {
        var next = _database.One($"select next from feud where station = {station}", row => row.GetString(0));
        // A date still ahead stays as it is, so frequent looks don't draw it anew.
        if (next != null && WireTime.Read(next) > _clock.Now)
        {
            return false;
        }

        // NextDouble is from 0 up to but not including 1, so the pause is 15 to 45 hours; a draw
        // of 0.25 gives 0.75 times 30, or 22.5 hours. The date is set before it is known whether
        // anyone will come.
        _database.Run($"insert or replace into feud (station, next) values ({station}, {WireTime.Write(_clock.Now + s_peace * (0.5 + _dice.NextDouble()))})");
        // Without an earlier row the answer is no, and the date just written is the first that can
        // bring an attack.
        return next != null;
    }
}
