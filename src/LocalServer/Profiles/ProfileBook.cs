using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Profiles;

/// <summary>What players see of one another.</summary>
internal sealed class ProfileBook : INewPlayer, IPlayerState
{
    /// <summary>Players reach this level in their first hour. Whoever makes up a crowd of them doesn't.</summary>
    public const int Settled = 5;

    private readonly Database _database;
    private readonly Wardrobe _wardrobe;
    private readonly StarbaseModules _modules;
    private readonly ResearchLevels _research;
    private readonly AllianceBook _alliances;
    private readonly Dictionary<long, Cosmetic> _cosmetics;
    private readonly List<PlayerXpSpec> _levels;

    public ProfileBook(Database database, StaticTables tables, Wardrobe wardrobe, StarbaseModules modules, ResearchLevels research, AllianceBook alliances)
    {
        (_database, _wardrobe, _modules, _research, _alliances) = (database, wardrobe, modules, research, alliances);
        _cosmetics = tables.Get<StaticSyncCosmeticsResponse>().Cosmetics.ToDictionary(cosmetic => cosmetic.Id);
        _levels = [.. tables.Get<StaticSyncPlayerXpSpecsResponse>().PlayerXpSpecs.Values.OrderBy(level => level.Level)];
        _database.Table("profile (player text primary key, level int, xp int, first_steps int)");
        _database.Table("worn_cosmetic (player text, type int, id int, primary key (player, type)) without rowid");
    }

    // The client shows nobody without a portrait and a frame.
    private IEnumerable<Cosmetic> Standard => new[] { CosmeticType.Avatar, CosmeticType.Frame }
        .Select(type => _cosmetics.Values.First(cosmetic => cosmetic.Type == type));

    public void Welcome(Player player) =>
        _database.Run($"insert or ignore into profile (player, level, xp, first_steps) values ({player.Id}, 1, 0, 0)");

    public void AddTo(GameReply reply, Player player) =>
        reply.AddOwn(EntityGroup.Types.Type.UserProfiles, new UserProfilesResponse { UserProfiles = { Of(player) } });

    public UserProfile Of(Player player)
    {
        var profile = _database.One(
            $"select level, xp, first_steps from profile where player = {player.Id}",
            row => new UserProfile { Level = row.GetInt32(0), LevelLastAwarded = row.GetInt32(0), Xp = (ulong)row.GetInt64(1), FtueStage = row.GetInt32(2) })!;
        profile.UserId = player.Id;
        profile.Name = player.Name;
        profile.GameworldId = player.Home;
        profile.AllianceId = _alliances.MemberAt(player.Id)?.Alliance ?? 0;
        profile.MilitaryMight = MightOf(player);
        foreach (var cosmetic in Standard)
        {
            profile.Cosmetics[(long)cosmetic.Type] = cosmetic.Id;
        }

        foreach (var (type, id) in _database.All($"select type, id from worn_cosmetic where player = {player.Id}", row => (row.GetInt64(0), row.GetInt64(1))))
        {
            profile.Cosmetics[type] = id;
        }

        return profile;
    }

    public ulong MightOf(Player player) => (ulong)(_modules.MightOf(player) + _research.MightOf(player));

    /// <summary>How strong everybody is. Whoever wants to know it of many reads it once.</summary>
    public Dictionary<string, long> Might() => _modules.Might().Concat(_research.Might()).GroupBy(static part => part.Player, static part => part.Might)
        .ToDictionary(static player => player.Key, static player => player.Sum());

    public bool Knows(long cosmetic) => _cosmetics.ContainsKey(cosmetic);

    public void Wear(Player player, long id)
    {
        if (!_cosmetics.TryGetValue(id, out var cosmetic) || (cosmetic.InventoryRequired && !_wardrobe.Of(player).Contains(id)))
        {
            throw new Refusal(23, "cosmetics", "You don't have this.");
        }

        _database.Run($"insert or replace into worn_cosmetic (player, type, id) values ({player.Id}, {(int)cosmetic.Type}, {id})");
    }

    public void TakeOff(Player player, int type) => _database.Run($"delete from worn_cosmetic where player = {player.Id} and type = {type}");

    public bool IsSettled(Player player) => _database.One($"select level from profile where player = {player.Id}", row => row.GetInt32(0)) >= Settled;

    public void SetLevel(Player player, int level) => _database.Run($"update profile set level = {level} where player = {player.Id}");

    /// <summary>Experience, which raises the player's level.</summary>
    public void Earn(Player player, long experience)
    {
        _database.Run($"update profile set xp = xp + {experience} where player = {player.Id}");
        var earned = _database.One($"select xp from profile where player = {player.Id}", row => row.GetInt64(0));
        if (_levels.LastOrDefault(level => level.XpThreshold <= earned) is { } reached)
        {
            _database.Run($"update profile set level = max(level, {reached.Level}) where player = {player.Id}");
        }
    }

    public void TakeFirstStep(Player player) => _database.Run($"update profile set first_steps = first_steps + 1 where player = {player.Id}");
}
