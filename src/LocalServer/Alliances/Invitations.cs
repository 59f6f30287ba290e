using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Alliances;

/// <summary>Which alliances want whom. An invitation stands until the player answers it or joins any alliance, or until it is taken back.</summary>
internal sealed class Invitations : IPlayerState
{
    private readonly Database _database;
    private readonly GamePush _push;
    private readonly ConcurrentDictionary<string, (string Session, string List)> _told = new();

    public Invitations(Database database, GamePush push)
    {
        (_database, _push) = (database, push);
        _database.Table("alliance_invitation (player text, alliance int, primary key (player, alliance)) without rowid");
    }

    public List<long> Of(string player) => _database.All($"select alliance from alliance_invitation where player = {player}", row => row.GetInt64(0));

    public int Open(long alliance) => _database.One($"select count(*) from alliance_invitation where alliance = {alliance}", row => row.GetInt32(0));

    public void Send(string player, long alliance)
    {
        _database.Run($"insert or ignore into alliance_invitation (player, alliance) values ({player}, {alliance})");
        _push.AskToSync(player);
    }

    /// <summary>The next sync says what is left, also when the same alliance has asked again by then.</summary>
    public void Forget(string player, long alliance)
    {
        _database.Run($"delete from alliance_invitation where player = {player} and alliance = {alliance}");
        _told.TryRemove(player, out _);
    }

    /// <summary>An alliance takes its invitation back.</summary>
    public void Withdraw(string player, long alliance)
    {
        Forget(player, alliance);
        _push.AskToSync(player);
    }

    public void Withdraw(long alliance) =>
        _database.All($"select player from alliance_invitation where alliance = {alliance}", row => row.GetString(0)).ForEach(player => Withdraw(player, alliance));

    public void Forget(string player) => _database.Run($"delete from alliance_invitation where player = {player}");

    // Adds all invitations, and only when there is news: the client looks up the alliances each time.
    public void AddTo(GameReply reply, Player player)
    {
        var invitations = Of(player.Id);
        var now = (reply.Session, string.Join(' ', invitations));
        if (_told.TryGetValue(player.Id, out var told) && told == now)
        {
            return;
        }

        _told[player.Id] = now;
        reply.AddOwn(EntityGroup.Types.Type.AllianceInvites, new AllianceInvites { AllianceInvites_ = { invitations.Select(id => new AllianceInvite { Id = id }) } });
    }
}
