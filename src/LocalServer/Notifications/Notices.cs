using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Notifications;

/// <summary>Tells players once what has just happened to what is theirs. Whoever isn't there to hear it soon never does, but for what has to be told.</summary>
internal sealed class Notices : IPlayerState
{
    private static readonly TimeSpan s_isNews = TimeSpan.FromMinutes(2);

    /// <summary>By then a game has shown what it was told.</summary>
    private static readonly TimeSpan s_isSeen = TimeSpan.FromSeconds(5);

    /// <summary>Who is to hear it. The store knows them by their number.</summary>
    private enum Hearer
    {
        Anybody, Absent, Unseeing
    }

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AccountBook _accounts;
    private readonly Sessions _sessions;
    private readonly GamePush _push;
    private readonly Timetable _timetable;

    public Notices(Database database, ServerClock clock, AccountBook accounts, Sessions sessions, GamePush push, Timetable timetable)
    {
        (_database, _clock, _accounts, _sessions, _push, _timetable) = (database, clock, accounts, sessions, push, timetable);
        _database.Table("notice (id integer primary key, player text, told text, content blob, stays int default 0, sent_to text default '', sent text default '', on_arrival int default 0)");
        // Presents for players who never come pile up, and everybody looks for their own.
        _database.Run($"create index if not exists notice_player on notice (player)");
        _database.Run($"create index if not exists notice_told on notice (stays, told)");
    }

    /// <summary>What somebody was given, for the screen on which crates are opened.</summary>
    public static Notification Gift(IEnumerable<InventoryItem> things) => Gift([things]);

    /// <inheritdoc cref="Gift(IEnumerable{InventoryItem})"/>
    public static Notification Gift(IEnumerable<IEnumerable<InventoryItem>> crates) => new()
    {
        ProducerType = NotificationProducerType.PlatformChest,
        PlatformChestParams = new Notification.Types.PlatformChestParams { ChestsContents = { crates.Select(static things => new Notification.Types.ChestContent { InventoryItems = { things } }) } },
    };

    /// <param name="player">Whom it concerns.</param>
    /// <param name="notice">What has happened.</param>
    /// <param name="stays">Whether it is kept until the player has heard it, however late: when the game ends before it asks for anything else, the player is told again.</param>
    public void Tell(string player, Notification notice, bool stays = false) => Tell(player, notice, stays, Hearer.Anybody);

    /// <summary>Tells a player who isn't in the game, on arrival. A game that has only lost its line sees by itself what has changed.</summary>
    public void TellAbsent(string player, Notification notice)
    {
        if (!_push.Hears(player))
        {
            Tell(player, notice, stays: true, Hearer.Absent);
        }
    }

    /// <summary>Tells at the next start what the game is just about to show, for a player who ends it before they have seen that.</summary>
    public void TellUnlessSeen(string player, Notification notice)
    {
        Tell(player, notice, stays: true, Hearer.Unseeing);
        _timetable.Set<NoticesAreSeen>(player, _clock.Now + s_isSeen);
    }

    /// <summary>The player's game has shown all that it was told until then.</summary>
    public void ForgetSeen(string player, DateTime until)
    {
        // Made up for after a restart, nobody is there: the game had ended before.
        if (_push.Hears(player))
        {
            _database.Run($"delete from notice where player = {player} and on_arrival = {(int)Hearer.Unseeing} and told <= {WireTime.Write(until)}");
        }
    }

    public void AddTo(GameReply reply, Player player)
    {
        // Whether a reply has arrived, nobody says. What stays is in each one for a while, and a device that asks after that has heard it. Clients know it by its id.
        var (since, listener, opened) = (WireTime.Write(_clock.Now - s_isNews), Secret.Fingerprint(reply.Session), WireTime.Write(_sessions.OpenedAt(reply.Session)));
        _database.Run($"delete from notice where player = {player.Id} and sent < {since} and instr(sent_to, {listener}) > 0");
        _database.Run($"delete from notice where player = {player.Id} and on_arrival = {(int)Hearer.Absent} and told >= {opened}");
        reply.News.AddRange(_database.All(
            $"select content from notice where player = {player.Id} and (stays = 1 or told >= {since}) and (on_arrival <> {(int)Hearer.Unseeing} or told < {opened}) order by id", row => Notification.Parser.ParseFrom(row.GetFieldValue<byte[]>(0))));
        _database.Run($"delete from notice where player = {player.Id} and stays = 0");
        _database.Run($"update notice set sent_to = sent_to || {listener}, sent = {WireTime.Write(_clock.Now)} where player = {player.Id} and instr(sent_to, {listener}) = 0");
    }

    private void Tell(string player, Notification notice, bool stays, Hearer hearer)
    {
        _database.Run($"delete from notice where stays = 0 and told < {WireTime.Write(_clock.Now - s_isNews)}");
        if (_accounts.Find(player) is not { IsPlayedByServer: false })
        {
            return;
        }

        (notice.Uuid, notice.CreatedTimestamp) = (Guid.NewGuid().ToString("N"), Timestamp.FromDateTime(_clock.Now));
        _database.Run($"insert into notice (player, told, content, stays, on_arrival) values ({player}, {WireTime.Write(_clock.Now)}, {notice.ToByteArray()}, {stays}, {(int)hearer})");
        if (hearer != Hearer.Unseeing)
        {
            _push.AskToSync(player);
        }
    }
}
