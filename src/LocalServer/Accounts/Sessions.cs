using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Accounts;

/// <summary>Who is signed in. The platform knows a person by the master session, the game server a player by the instance session.</summary>
internal sealed class Sessions
{
    private static readonly TimeSpan s_kept = TimeSpan.FromDays(30);

    /// <summary>Sessions of each owner. Nobody has so many devices.</summary>
    private const int MostKept = 50;

    /// <summary>A game that loads asks for something again before that.</summary>
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(10);

    /// <summary>In which games hear that the server went back. Whoever has no session later has lost it in another way.</summary>
    private static readonly TimeSpan s_news = TimeSpan.FromMinutes(10);

    /// <summary>Then all are forgotten, and known again with their next request.</summary>
    private const int MostKnown = 10_000;

    /// <summary>When each owner has last asked for anything.</summary>
    private readonly ConcurrentDictionary<string, DateTime> _heard = new();

    /// <summary>Whose each session is that was opened or checked lately.</summary>
    private readonly ConcurrentDictionary<string, string> _owners = new();

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AccountBook _accounts;
    private DateTime? _wentBack;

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
        _heard[owner] = _clock.Now;
        Remember(session, owner);
        _database.Run($"delete from session where opened < {WireTime.Write(_clock.Now - s_kept)}");
        _database.Run($"insert into session (fingerprint, owner, opened) values ({Secret.Fingerprint(session)}, {owner}, {WireTime.Write(_clock.Now)})");
        _database.Run($"delete from session where rowid in (select rowid from session where owner = {owner} order by opened desc, rowid desc limit -1 offset {MostKept})");
        return session;
    }

    public string Master(string session) => Owner(session) is { } owner && _accounts.Find(owner) == null ? owner : throw NotSignedIn();

    public Player Player(string session) => Owner(session) is { } owner && _accounts.Find(owner) is { } player ? player : throw NotSignedIn();

    /// <summary>Whether the session is this player's.</summary>
    public bool IsOf(string session, string player) => Owner(session) == player;

    /// <summary>Whose the session was when it was last heard of; null for one that isn't known now. Tells whose turn it is before anybody looks into the store, and opens nothing.</summary>
    public string? KnownOwner(string session) => _owners.GetValueOrDefault(session);

    public DateTime OpenedAt(string session) => _database.One($"select opened from session where fingerprint = {Secret.Fingerprint(session)}", row => WireTime.Read(row.GetString(0)));

    /// <summary>Whether a game is at work for this master account or player, be it only that it loads.</summary>
    public bool IsAtWork(string owner) => _heard.GetValueOrDefault(owner) + s_pause > _clock.Now;

    public void End(string owner)
    {
        _database.Run($"delete from session where owner = {owner}");
        _heard.TryRemove(owner, out _);
    }

    /// <summary>Begins anew on an older copy of the store: every game that still runs knows more than it, and has to sign in again.</summary>
    public void GoBack()
    {
        _database.Run($"delete from session");
        _wentBack = _clock.Now;
    }

    private Refusal NotSignedIn() => _clock.Now - _wentBack < s_news ? Refusal.WentBack() : Refusal.NotSignedIn();

    private string? Owner(string session)
    {
        var owner = session is "" ? null : _database.One($"select owner from session where fingerprint = {Secret.Fingerprint(session)}", row => row.GetString(0));
        if (owner != null)
        {
            _heard[owner] = _clock.Now;
            Remember(session, owner);
        }

        return owner;
    }

    private void Remember(string session, string owner)
    {
        if (_owners.ContainsKey(session))
        {
            return;
        }

        if (_owners.Count >= MostKnown)
        {
            _owners.Clear();
        }

        _owners[session] = owner;
    }
}
