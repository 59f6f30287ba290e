using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Artifacts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>The players' chests. What lies in one (content/server/chests.xml) is drawn when it is opened.</summary>
internal sealed class Chests : INewPlayer
{
    // What officers and techs are improved with, and how much of it takes the place of one piece that nobody needs.
    private const long OfficerNotes = 411, WorthOfShard = 2;
    private const long TechScrews = 421, WorthOfPiece = 4;

    private readonly Database _database;
    private readonly StarterKit _kit;
    private readonly Rewards _rewards;
    private readonly Roster _roster;
    private readonly TechShelf _techs;
    private readonly Relics _relics;
    private readonly Random _dice;
    private readonly Witnesses _witnesses;
    private readonly Dictionary<long, (Rarity Rarity, List<(Find Find, double Chance)> Content)> _kinds;

    public Chests(Database database, StarterKit kit, Rewards rewards, Roster roster, TechShelf techs, Relics relics, Random dice, Witnesses witnesses, LocalServerOptions options)
    {
        (_database, _kit, _rewards, _roster, _techs, _relics, _dice, _witnesses) = (database, kit, rewards, roster, techs, relics, dice, witnesses);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "chests.xml"));
        _kinds = file.Root.Elements("chest").ToDictionary(chest => file.Read<long>(chest, "id"), chest => ((Rarity)file.Read<int>(chest, "rarity"), chest.Elements()
            .Select(line => (Find.Read(file, line), file.Read<double>(line, "chance"))).ToList()));
        foreach (var look in file.Root.Descendants("look"))
        {
            file.Fault(look, "A crate can't hold a look: the list of what it may hold has no name for it.");
        }

        file.Check();
        _database.Table(
            "chest (id integer primary key autoincrement, player text, kind int, buyer text default '')",
            // Whoever had left an alliance couldn't get at its presents any more.
            "update chest set buyer = '' where player not in (select player from alliance_member)");
        _database.Run($"create index if not exists chest_player on chest (player)");
    }

    public IEnumerable<long> AllKinds => _kinds.Keys;

    public void Welcome(Player player)
    {
        foreach (var kind in _kit.Chests)
        {
            Give(player, kind);
        }
    }

    /// <param name="player">Who gets it.</param>
    /// <param name="kind">What may lie in it.</param>
    /// <param name="buyer">Who gives it to the player: presents lie in the inventory of the alliance.</param>
    /// <returns>Its id.</returns>
    public long Give(Player player, long kind, string buyer = "")
    {
        if (!_kinds.ContainsKey(kind))
        {
            throw new FormatException($"There is no chest {kind}.");
        }

        _database.Run($"insert into chest (player, kind, buyer) values ({player.Id}, {kind}, {buyer})");
        return _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
    }

    /// <summary>Each by itself: the client opens them by their ids, and piles up those of a name.</summary>
    public IEnumerable<InventoryItem> Of(Player player, bool arePresents = false) => _database
        .All(
            $"select id, kind, buyer from chest where player = {player.Id} and (buyer <> '') = {arePresents} order by id",
            row => (Id: row.GetInt64(0), Kind: row.GetInt64(1), Buyer: row.GetString(2)))
        .Where(chest => _kinds.ContainsKey(chest.Kind))
        .Select(chest => new InventoryItem
        {
            Type = InventoryItemType.InventoryChest,
            Count = 1,
            CommonParams = new CommonInventoryItemParams { RefId = chest.Id, Id = chest.Id },
            ChestParams = new ChestInventoryItemParams { BuyerId = chest.Buyer, Rarity = _kinds[chest.Kind].Rarity, IdRefs = new IdRefs { LocaId = chest.Kind, ArtId = chest.Kind } },
        });

    /// <summary>The player finds them among their own chests from now on.</summary>
    public void PutPresentsInHold(Player player) => _database.Run($"update chest set buyer = '' where player = {player.Id}");

    /// <returns>What was in each of the player's chests, by its id.</returns>
    public Dictionary<long, List<Find>> Open(Player player, IEnumerable<long> ids)
    {
        var own = ids.Distinct().Select(id => (Id: id, Kind: _database.One($"select kind from chest where id = {id} and player = {player.Id}", row => row.GetInt64(0))))
            .Where(chest => _kinds.ContainsKey(chest.Kind)).ToList();
        own.ForEach(chest => _database.Run($"delete from chest where id = {chest.Id}"));
        return own.Select(static chest => chest.Id).Zip(Unpack(player, own.ConvertAll(static chest => chest.Kind))).ToDictionary();
    }

    /// <summary>What may lie in one, each with its chance.</summary>
    public IReadOnlyList<(Find Find, double Chance)> ContentOf(long kind) => _kinds[kind].Content;

    /// <summary>All that a line of the table can become for the player.</summary>
    public IReadOnlyList<Find> Kinds(Find find, Player player) => find switch
    {
        { IsOpen: false } => [find],
        { Id: Find.AnyRelic } => [.. _relics.All.Select(id => find with { Id = id })],
        { Type: InventoryItemType.InventoryOfficerShard } => [.. _roster.InCrates((Rarity)(-find.Id), player).Select(id => find with { Id = id })],
        _ => [.. _techs.OfRarity((Rarity)(-find.Id)).Select(id => find with { Id = id })],
    };

    /// <summary>Recommendations that an officer has no more need for become notes, also where nothing is drawn.</summary>
    public List<Find> Exchange(Player player, IEnumerable<Find> goods)
    {
        var needs = new Lazy<Dictionary<long, long>>(() => _roster.LackedBy(player));
        return [.. goods.Select(thing => thing.Type != InventoryItemType.InventoryOfficerShard || needs.Value.GetValueOrDefault(thing.Id) > 0
            ? thing : new Find(InventoryItemType.InventoryResource, OfficerNotes, thing.Amount * WorthOfShard))];
    }

    /// <summary>
    /// Opens chests that never lay in an inventory. The player gets what is in them all together: everybody else waits meanwhile, and a hundred take
    /// little longer than one.
    /// </summary>
    /// <returns>What was in each.</returns>
    public List<List<Find>> Unpack(Player player, IReadOnlyCollection<long> kinds)
    {
        var lacked = new Lacked(new(() => _relics.LackedBy(player)), new(() => _techs.LackedBy(player)), new(() => _roster.LackedBy(player)));
        var found = kinds.Select(kind => _kinds[kind].Content.Where(line => _dice.NextDouble() < line.Chance).Select(line => Draw(line.Find, player, lacked)).ToList()).ToList();
        _rewards.Give(player, found.SelectMany(static things => things));
        foreach (var (kind, count) in kinds.CountBy(static kind => kind))
        {
            _witnesses.Tell(player.Id, new Feat.Opened(kind, count));
        }

        return found;
    }

    /// <summary>
    /// Draws what a line of the table leaves open: it says only how rare an officer or a tech is, and nothing of artifacts. Only what still needs pieces is found, and
    /// what these are improved with where nothing does.
    /// </summary>
    private Find Draw(Find find, Player player, Lacked lacked)
    {
        if (!find.IsOpen)
        {
            return find;
        }

        if (find.Id == Find.AnyRelic)
        {
            if (_relics.Draw(lacked.Relics.Value) is not { } pieces)
            {
                return find with { Id = Relics.Dust };
            }

            lacked.Relics.Value[pieces] -= find.Amount;
            return find with { Id = pieces };
        }

        var (needs, instead, worth) = find.Type == InventoryItemType.InventoryOfficerShard
            ? (lacked.Officers.Value, OfficerNotes, WorthOfShard)
            : (lacked.Techs.Value, TechScrews, WorthOfPiece);
        if (Kinds(find, player).Where(kind => needs.GetValueOrDefault(kind.Id) > 0).ToList() is not { Count: > 0 } wanted)
        {
            return new Find(InventoryItemType.InventoryResource, instead, find.Amount * worth);
        }

        var drawn = wanted[_dice.Next(wanted.Count)];
        needs[drawn.Id] -= drawn.Amount;
        return drawn;
    }

    /// <summary>What the player still needs pieces of. The store is asked once, however many chests are opened.</summary>
    private sealed record Lacked(Lazy<Dictionary<long, long>> Relics, Lazy<Dictionary<long, long>> Techs, Lazy<Dictionary<long, long>> Officers);
}
