using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.ExceptionServices;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Accounts;

/// <summary>Who plays here: master accounts, their ways to sign in, and a player on each server instance.</summary>
internal sealed class AccountBook
{
    public const string DeviceSource = "android";

    private const int TriesForANumber = 5;

    /// <summary>Whoever bore one would speak for the game.</summary>
    private static readonly string[] s_ours = ["Orvex", "Halvane", "Admin", "Moderator", "System", "Support"];

    private readonly Components _components;
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Random _dice;
    private readonly LookAlikes _looks;

    // Made late, as some of them need this class.
    private List<INewPlayer>? _features;

    public AccountBook(Components components, Database database, ServerClock clock, Random dice, LookAlikes looks)
    {
        (_components, _database, _clock, _dice, _looks) = (components, database, clock, dice, looks);
        _database.Table("sign_in (source text, name text, master text, secret text, created text, primary key (source, name))");
        _database.Table("""
            player (
                id text primary key, master text, instance int, name text collate nocase, language text, accepted_terms int, created text, home int default 0,
                unique (instance, name), unique (master, instance))
            """,
            "update player set home = instance");
        _database.Table("welcome (player text, feature text, primary key (player, feature)) without rowid");
    }

    private string Now => WireTime.Write(_clock.Now);

    public SignIn? FindSignIn(string source, string name) => _database.One(
        $"select * from sign_in where source = {source} and name = {name}", ReadSignIn);

    public List<SignIn> SignInsOf(string master) => _database.All(
        $"select * from sign_in where master = {master} order by created", ReadSignIn);

    public void AddSignIn(string master, string source, string name, string hash)
    {
        if (FindSignIn(source, name) != null)
        {
            throw new Refusal(15, "account", "This sign-in belongs to an account already.");
        }

        _database.Run($"""
            insert into sign_in (source, name, master, secret, created)
            values ({source}, {name}, {master}, {hash}, {Now})
            """);
    }

    /// <summary>Among those of the account it is the newest.</summary>
    public void MoveSignIn(SignIn signIn, string master) =>
        _database.Run($"update sign_in set master = {master}, created = {Now} where source = {signIn.Source} and name = {signIn.Name}");

    public void RemoveSignIn(SignIn signIn) =>
        _database.Run($"delete from sign_in where source = {signIn.Source} and name = {signIn.Name}");

    /// <summary>
    /// A new id for an account or a player: no secret, and short enough to be read in a log. One seed always gives the same ids, so that people stand in the
    /// same order in every run.
    /// </summary>
    public string NewId()
    {
        while (true)
        {
            // A server that starts again with its seed draws the same ids again.
            var id = _dice.GetHexString(20, lowercase: true);
            if (_database.One($"select count(*) from player where id = {id} or master = {id}", row => row.GetInt64(0)) == 0)
            {
                return id;
            }
        }
    }

    /// <summary>A name and password for one device. Only this reply ever holds the password.</summary>
    public (string Name, string Password) NewDevice(string master)
    {
        var (name, password) = (Secret.NewId(), Secret.New());
        _database.Run($"""
            insert into sign_in (source, name, master, secret, created)
            values ({DeviceSource}, {name}, {master}, {Secret.Hash(password, random: true)}, {Now})
            """);
        return (name, password);
    }

    public Player? Find(string id) => _database.One(
        $"select * from player where id = {id}", ReadPlayer);

    public Player? FindByName(int instance, string name) => _database.One(
        $"select * from player where instance = {instance} and name = {name}", ReadPlayer);

    /// <summary>Somebody who is on the server or belongs to it, by a name that somebody else has typed. Whoever visits another server has two.</summary>
    public Player? Search(int instance, string name) => FindByName(instance, name) ?? _database.All($"""
        select player.*, ifnull(visit.name, player.name) from player left join visit on visit.player = player.id where instance = {instance} or home = {instance}
        """, static row => (Player: ReadPlayer(row), NameAtHome: row.GetString(8))).Find(other => _looks.Are(other.Player.Name, name) || _looks.Are(other.NameAtHome, name)).Player;

    public List<Player> All() => _database.All(
        $"select * from player order by created", ReadPlayer);

    /// <summary>Everybody but those whom the server plays itself.</summary>
    public List<Player> People() => All().FindAll(player => !player.IsPlayedByServer);

    public List<Player> PlayersOf(string master) => _database.All(
        $"select * from player where master = {master} order by created", ReadPlayer);

    /// <summary>Makes the player with all that it starts with. A name that is blank or taken gets a number.</summary>
    public Player NewPlayer(string master, int instance, string name, string language)
    {
        // A player who is on a visit elsewhere comes back.
        if (PlayersOf(master).Any(known => known.Instance == instance || known.Home == instance))
        {
            throw new Refusal(16, "account", "This account plays on that server already.");
        }

        var player = new Player(NewId(), master, instance, FreeName(instance, string.IsNullOrWhiteSpace(name) ? "" : PlayerName.Check(name), isNew: true, title: TitleIn(language)), language is ""
            ? "en"
            : language.ToLowerInvariant(), false, Now, instance);
        _database.Run($"""
            insert into player (id, master, instance, name, language, accepted_terms, created, home)
            values ({player.Id}, {player.Master}, {player.Instance}, {player.Name}, {player.Language}, 0, {player.Created}, {player.Home})
            """);
        Welcome(player, isNew: true);
        return player;
    }

    /// <summary>Gives the player the start of every feature that it hasn't met: at first all, later what a new version brings.</summary>
    public void Welcome(Player player, bool isNew)
    {
        foreach (var feature in _features ??= _components.All<INewPlayer>())
        {
            // Only the mark may be damaged on the disk. The tables refuse a second station, and nobody is locked out.
            if (_database.Run($"insert or ignore into welcome (player, feature) values ({player.Id}, {feature.GetType().Name})") == 1
                && _database.Try(() => feature.Welcome(player)) is { } fault && (isNew || fault is not SqliteException))
            {
                ExceptionDispatchInfo.Throw(fault);
            }
        }
    }

    public void Rename(Player player, string name)
    {
        name = PlayerName.Check(name);
        if (IsTaken(player.Instance, name, player.Id))
        {
            throw new Refusal(18, "account", "Another player bears this name.");
        }

        _database.Run($"update player set name = {name} where id = {player.Id}");
    }

    /// <summary>Moves a player to another server. The name goes along unless somebody there has it.</summary>
    /// <param name="player">Who goes.</param>
    /// <param name="name">The one that the player would like to bear there.</param>
    /// <param name="instance">Where the player is from now on.</param>
    /// <param name="home">Where the player belongs from now on.</param>
    /// <param name="isKept">The name was kept for the player there, also if somebody's looks like it.</param>
    public Player MoveTo(Player player, string name, int instance, int home, bool isKept)
    {
        var moved = player with { Instance = instance, Home = home, Name = FreeName(instance, name, isNew: !isKept, player.Id) };
        _database.Run($"update player set instance = {moved.Instance}, home = {moved.Home}, name = {moved.Name} where id = {moved.Id}");
        return moved;
    }

    public void SetLanguage(Player player, string language) =>
        _database.Run($"update player set language = {language.ToLowerInvariant()} where id = {player.Id}");

    public void AcceptTerms(Player player) => _database.Run($"update player set accepted_terms = 1 where id = {player.Id}");

    private static SignIn ReadSignIn(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4));

    private static Player ReadPlayer(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetInt32(2), row.GetString(3), row.GetString(4), row.GetBoolean(5), row.GetString(6), row.GetInt32(7));

    /// <summary>Whether a name, or one that looks like it, is the game's own or somebody else's, who may be on a visit elsewhere under another one.</summary>
    private bool IsTaken(int instance, string name, string besides) => Array.Exists(s_ours, own => _looks.Are(own, name)) || _database.All($"""
        select name from player where (instance = {instance} or home = {instance}) and id <> {besides}
        union all select visit.name from visit join player on player.id = visit.player where home = {instance} and id <> {besides}
        """, static row => row.GetString(0)).Exists(other => _looks.Are(other, name));

    private string TitleIn(string language) =>
        _components.Get<TextBook>().Categories.GetValueOrDefault("events")?.Entries.FirstOrDefault(static text => text.Key == "profile_title")?.In(language.ToLowerInvariant()) ?? "Commander";

    /// <param name="instance">Where it is wanted.</param>
    /// <param name="wanted">Gets a number when it is taken.</param>
    /// <param name="isNew">Nobody else's may look like it. Whoever has borne a name until now keeps it.</param>
    /// <param name="besides">Who wants it, if he has one already.</param>
    /// <param name="title">What somebody without a name is called, before the number.</param>
    private string FreeName(int instance, string wanted, bool isNew, string besides = "", string title = "Commander")
    {
        var (name, numbers) = (wanted, 100_000);
        for (var tries = 1; name is "" || (isNew ? IsTaken(instance, name, besides) : FindByName(instance, name) != null); tries++)
        {
            name = string.Create(CultureInfo.InvariantCulture, $"{(wanted is "" ? title + " " : wanted)}{_dice.Next(numbers):00000}");
            // Most of them are taken.
            if (tries % TriesForANumber == 0 && numbers < int.MaxValue / 10)
            {
                numbers *= 10;
            }
        }

        return name;
    }
}
