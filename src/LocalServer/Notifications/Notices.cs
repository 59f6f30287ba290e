using System;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Notifications;

/// <summary>Tells players once what has just happened to what is theirs. Who isn't there to hear it soon never does.</summary>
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
        _database.Table("notice (id integer primary key, player text, told text, content blob)");
    }

    public void Tell(string player, Notification notice)
    {
        _database.Run($"delete from notice where told < {WireTime.Write(_clock.Now - s_isNews)}");
        if (_accounts.Find(player) is not { IsPlayedByServer: false })
        {
            return;
        }

        (notice.Uuid, notice.CreatedTimestamp) = (Guid.NewGuid().ToString("N"), Timestamp.FromDateTime(_clock.Now));
        _database.Run($"insert into notice (player, told, content) values ({player}, {WireTime.Write(_clock.Now)}, {notice.ToByteArray()})");
        _push.AskToSync(player);
    }

    public void AddTo(GameReply reply, Player player)
    {
        var since = WireTime.Write(_clock.Now - s_isNews);
        reply.News.AddRange(_database.All(
            $"select content from notice where player = {player.Id} and told >= {since} order by id", row => Notification.Parser.ParseFrom(row.GetFieldValue<byte[]>(0))));
        _database.Run($"delete from notice where player = {player.Id}");
    }
}
