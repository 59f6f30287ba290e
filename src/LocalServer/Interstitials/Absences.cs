using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Interstitials;

/// <summary>When players were last here, and since when somebody was away who has just come back.</summary>
internal sealed class Absences : IPlayerState
{
    /// <summary>Whoever asks for nothing for so long is away.</summary>
    private static readonly TimeSpan s_shortest = TimeSpan.FromHours(1);

    /// <summary>How long after the return a player counts as just back.</summary>
    private static readonly TimeSpan s_return = TimeSpan.FromMinutes(20);

    private static readonly TimeSpan s_exactness = TimeSpan.FromMinutes(1);

    private readonly Database _database;
    private readonly ServerClock _clock;

    public Absences(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        _database.Table("absence (player text primary key, seen text, began text default '', ended text default '')");
    }

    public void AddTo(GameReply reply, Player player)
    {
        var now = _clock.Now;
        if (SeenAt(player) is not { } seen)
        {
            _database.Run($"insert into absence (player, seen) values ({player.Id}, {WireTime.Write(now)})");
        }
        else if (now - seen >= s_shortest)
        {
            _database.Run($"update absence set began = seen, ended = {WireTime.Write(now)}, seen = {WireTime.Write(now)} where player = {player.Id}");
        }
        else if (now - seen >= s_exactness || now < seen)
        {
            _database.Run($"update absence set seen = {WireTime.Write(now)} where player = {player.Id}");
        }
    }

    /// <summary>When the player left and came back; null for whoever was here all the time, or is back for a while already. Clients may ask for this before they ask for what the player owns.</summary>
    public (DateTime Began, DateTime Ended)? EndedJustNow(Player player) => SeenAt(player) is { } seen && _clock.Now - seen >= s_shortest
        ? (seen, _clock.Now)
        : _database.One(
            $"select began, ended from absence where player = {player.Id} and ended > {WireTime.Write(_clock.Now - s_return)}",
            static row => ((DateTime, DateTime)?)(WireTime.Read(row.GetString(0)), WireTime.Read(row.GetString(1))));

    private DateTime? SeenAt(Player player) => _database.One($"select seen from absence where player = {player.Id}", static row => (DateTime?)WireTime.Read(row.GetString(0)));
}
