using System;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Notifications;

/// <summary>Tells players once what has just happened to what is theirs. Who isn't there to hear it soon never does, but for what has to be told.</summary>
internal sealed class Notices : IPlayerState
{
    private static readonly TimeSpan s_isNews = TimeSpan.FromMinutes(2);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AccountBook _accounts;
    private readonly GamePush _push;

    public Notices(Database database, ServerClock clock, AccountBook accounts, GamePush push)
    {
        (_database, _clock, _accounts, _push) = (database, clock, accounts, push);
        _database.Table("notice (id integer primary key, player text, told text, content blob, stays int default 0, sent_to text default '', sent text default '')");
    }

    /// <param name="player">Whom it concerns.</param>
    /// <param name="notice">What has happened.</param>
    /// <param name="stays">Until he has heard it, however late: when his game ends before it asks for anything else, he is told again.</param>
    public void Tell(string player, Notification notice, bool stays = false)
    {
        _database.Run($"delete from notice where stays = 0 and told < {WireTime.Write(_clock.Now - s_isNews)}");
        if (_accounts.Find(player) is not { IsPlayedByServer: false })
        {
            return;
        }

        (notice.Uuid, notice.CreatedTimestamp) = (Guid.NewGuid().ToString("N"), Timestamp.FromDateTime(_clock.Now));
        _database.Run($"insert into notice (player, told, content, stays) values ({player}, {WireTime.Write(_clock.Now)}, {notice.ToByteArray()}, {stays})");
        _push.AskToSync(player);
    }

    public void AddTo(GameReply reply, Player player)
    {
        // Whether a reply has arrived, nobody says. What stays is in each one for a while, and a device that asks after that has heard it. Clients know it by its id.
        var (since, listener) = (WireTime.Write(_clock.Now - s_isNews), Secret.Fingerprint(reply.Session));
        _database.Run($"delete from notice where player = {player.Id} and sent < {since} and instr(sent_to, {listener}) > 0");
        reply.News.AddRange(_database.All(
            $"select content from notice where player = {player.Id} and (stays = 1 or told >= {since}) order by id", row => Notification.Parser.ParseFrom(row.GetFieldValue<byte[]>(0))));
        _database.Run($"delete from notice where player = {player.Id} and stays = 0");
        _database.Run($"update notice set sent_to = sent_to || {listener}, sent = {WireTime.Write(_clock.Now)} where player = {player.Id} and instr(sent_to, {listener}) = 0");
    }
}
