using System;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Accounts;

/// <summary>Who is signed in. The platform knows a person by the master session, the game server a player by the instance session.</summary>
internal sealed class Sessions
{
    private static readonly TimeSpan s_kept = TimeSpan.FromDays(30);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AccountBook _accounts;

    public Sessions(Database database, ServerClock clock, AccountBook accounts)
    {
        (_database, _clock, _accounts) = (database, clock, accounts);
        _database.Table("session (fingerprint text primary key, owner text, opened text)");
        _database.Run($"create index if not exists session_owner on session (owner)");
    }

    /// <summary>Opens a session for a master account or a player, by its id.</summary>
    public string Open(string owner)
    {
        var session = Secret.New();
        _database.Run($"delete from session where opened < {WireTime.Write(_clock.Now - s_kept)}");
        _database.Run($"insert into session (fingerprint, owner, opened) values ({Secret.Fingerprint(session)}, {owner}, {WireTime.Write(_clock.Now)})");
        return session;
    }

    public string Master(string session) => Owner(session) is { } owner && _accounts.Find(owner) == null ? owner : throw Refusal.NotSignedIn();

    public Player Player(string session) => Owner(session) is { } owner && _accounts.Find(owner) is { } player ? player : throw Refusal.NotSignedIn();

    /// <summary>Whether the session is this player's.</summary>
    public bool IsOf(string session, string player) => Owner(session) == player;

    public DateTime OpenedAt(string session) => _database.One($"select opened from session where fingerprint = {Secret.Fingerprint(session)}", row => WireTime.Read(row.GetString(0)));

    public void End(string owner) => _database.Run($"delete from session where owner = {owner}");

    private string? Owner(string session) =>
        session is "" ? null : _database.One($"select owner from session where fingerprint = {Secret.Fingerprint(session)}", row => row.GetString(0));
}
