using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Artifacts;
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
    private const long AnyRelic = 0;

    private readonly Database _database;
    private readonly StarterKit _kit;
    private readonly ResourceStock _stock;
    private readonly Plans _plans;
    private readonly Roster _roster;
    private readonly TechShelf _techs;
    private readonly Relics _relics;
    private readonly Random _dice;
    private readonly Dictionary<long, (Rarity Rarity, List<(Find Find, double Chance)> Content)> _kinds;

    public Chests(Database database, StarterKit kit, ResourceStock stock, Plans plans, Roster roster, TechShelf techs, Relics relics, Random dice, LocalServerOptions options)
    {
        (_database, _kit, _stock, _plans, _roster, _techs, _relics, _dice) = (database, kit, stock, plans, roster, techs, relics, dice);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "chests.xml"));
        _kinds = file.Root.Elements("chest").ToDictionary(chest => file.Read<long>(chest, "id"), chest => ((Rarity)file.Read<int>(chest, "rarity"), chest.Elements()
            .Select(line => (ReadFind(file, line), file.Read<double>(line, "chance"))).ToList()));
        file.Check();
        _database.Table("chest (id integer primary key autoincrement, player text, kind int)");
        _database.Run($"create index if not exists chest_player on chest (player)");
    }

    /// <param name="Type">A resource, parts of a ship's plan or of a forbidden tech, or what one has to know of an officer until he joins.</param>
    public sealed record Find(InventoryItemType Type, long Id, long Amount);

    public void Welcome(Player player)
    {
        foreach (var kind in _kit.Chests)
        {
            Give(player, kind);
        }
    }

    /// <returns>Its id.</returns>
    public long Give(Player player, long kind)
    {
        if (!_kinds.ContainsKey(kind))
        {
            throw new FormatException($"There is no chest {kind}.");
        }

        _database.Run($"insert into chest (player, kind) values ({player.Id}, {kind})");
        return _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
    }

    /// <summary>Each by itself: the client opens them by their ids, and piles up those of a name.</summary>
    public IEnumerable<InventoryItem> Of(Player player) => _database
        .All($"select id, kind from chest where player = {player.Id} order by id", row => (Id: row.GetInt64(0), Kind: row.GetInt64(1)))
        .Where(chest => _kinds.ContainsKey(chest.Kind))
        .Select(chest => new InventoryItem
        {
            Type = InventoryItemType.InventoryChest,
            Count = 1,
            CommonParams = new CommonInventoryItemParams { RefId = chest.Id, Id = chest.Id },
            ChestParams = new ChestInventoryItemParams { Rarity = _kinds[chest.Kind].Rarity, IdRefs = new IdRefs { LocaId = chest.Kind, ArtId = chest.Kind } },
        });

    /// <returns>What was in it; nothing when the player has no such chest.</returns>
    public List<Find> Open(Player player, long id)
    {
        var kind = _database.One($"select kind from chest where id = {id} and player = {player.Id}", row => row.GetInt64(0));
        if (!_kinds.TryGetValue(kind, out var chest))
        {
            return [];
        }

        _database.Run($"delete from chest where id = {id}");
        var found = chest.Content.Where(line => _dice.NextDouble() < line.Chance).Select(line => Draw(player, line.Find)).ToList();
        foreach (var (type, what, amount) in found)
        {
            switch (type)
            {
                case InventoryItemType.InventoryBlueprint:
                    _plans.Give(player, what, amount);
                    break;
                case InventoryItemType.InventoryOfficerShard:
                    _roster.GiveShards(player, what, amount);
                    break;
                case InventoryItemType.InventoryForbiddenTechShard:
                    _techs.GiveShards(player, what, amount);
                    break;
                default:
                    _stock.Give(player, what, amount);
                    break;
            }
        }

        return found;
    }

    private static Find ReadFind(TableFile file, XElement line) => line.Name.LocalName switch
    {
        "officer" => new Find(InventoryItemType.InventoryOfficerShard, -file.Read<int>(line, "rarity"), file.Read<long>(line, "amount")),
        "tech" => new Find(InventoryItemType.InventoryForbiddenTechShard, -file.Read<int>(line, "rarity"), file.Read<long>(line, "amount")),
        "relic" => new Find(InventoryItemType.InventoryResource, AnyRelic, file.Read<long>(line, "amount")),
        "plan" => new Find(InventoryItemType.InventoryBlueprint, file.Read<long>(line, "id"), file.Read<long>(line, "amount")),
        _ => new Find(InventoryItemType.InventoryResource, file.Read<long>(line, "id"), file.Read<long>(line, "amount")),
    };

    /// <summary>Of officers and techs the table knows only how rare they are, of artifacts nothing. Who needs no more pieces finds dust.</summary>
    private Find Draw(Player player, Find find)
    {
        if (find.Id == AnyRelic)
        {
            return find with { Id = _relics.Draw(player) ?? Relics.Dust };
        }

        if (find.Id >= 0)
        {
            return find;
        }

        var rarity = (Rarity)(-find.Id);
        var kinds = find.Type == InventoryItemType.InventoryOfficerShard ? _roster.InCrates(rarity) : _techs.OfRarity(rarity);
        return find with { Id = kinds[_dice.Next(kinds.Count)] };
    }
}
