using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.Minigames;

/// <summary>
/// How far players are in the games within the game. A stage opens when the one before it is won, and pays once, for its first victory. What a client
/// says of a stage that isn't open counts for nothing.
/// </summary>
internal sealed class StageBook
{
    public const int MostStars = 3;

    private readonly Database _database;
    private readonly EventBook _book;
    private readonly Rewards _rewards;
    private readonly GamePush _push;
    private readonly ServerClock _clock;

    public StageBook(Database database, EventBook book, Rewards rewards, GamePush push, ServerClock clock)
    {
        (_database, _book, _rewards, _push, _clock) = (database, book, rewards, push, clock);
        _database.Table("minigame_stage (player text, stage text, stars int, wins int, won text default '', primary key (player, stage)) without rowid");
    }

    public MinigameHolder Describe(Player player)
    {
        var stars = StarsOf(player);
        return new MinigameHolder
        {
            Games =
            {
                Games.Select(game => new Minigame
                {
                    ConfigId = game.Key,
                    Stages = { StagesOf(game)
                        .Select(stage => new MinigameStage { ConfigId = stage.Key, Locked = !IsOpen(stage, stars), Score = (uint)stars.GetValueOrDefault(stage.Key),
                        Priority = (uint)stage.Order }) },
                }),
            },
        };
    }

    /// <summary>The player has won a stage, perhaps again. The best result stays.</summary>
    public void Win(Player player, string key, int stars)
    {
        if (_book.Find(key) is not { Category: EventCategories.MinigameStage } stage)
        {
            throw MinigameRefused.Unknown();
        }

        if (stars is < 1 or > MostStars)
        {
            throw MinigameRefused.NoSuchResult();
        }

        if (!IsOpen(stage, StarsOf(player)))
        {
            throw MinigameRefused.Locked();
        }

        // Nobody begins this stage before winning the last one.
        var last = _database.One($"select max(won) from minigame_stage where player = {player.Id}", static row => row.IsDBNull(0) ? "" : row.GetString(0));
        if (!string.IsNullOrEmpty(last) && _clock.Now < WireTime.Read(last) + stage.Shortest)
        {
            throw MinigameRefused.TooSoon();
        }

        Count(player, stage, stars);
    }

    /// <summary>The victory counts, whenever it was won.</summary>
    public void Count(Player player, EventPlan stage, int stars)
    {
        var isFirst = !StarsOf(player).ContainsKey(stage.Key);
        _database.Run($"""
            insert into minigame_stage (player, stage, stars, wins, won) values ({player.Id}, {stage.Key}, {stars}, 1, {WireTime.Write(_clock.Now)})
            on conflict (player, stage) do update set stars = max(stars, excluded.stars), wins = wins + 1, won = excluded.won
            """);
        if (isFirst)
        {
            _rewards.Give(player, stage.Steps.SelectMany(static step => step.Goods));
            _push.AskToSync(player.Id);
        }
    }

    /// <summary>In the order in which they are played.</summary>
    public IEnumerable<EventPlan> AllStages() => Games.SelectMany(StagesOf);

    public void Forget(Player player) => _database.Run($"delete from minigame_stage where player = {player.Id}");

    private IEnumerable<EventPlan> Games => _book.All.Where(static plan => plan.Category == EventCategories.MinigameCategory);

    /// <summary>Clients put the one with the highest order first.</summary>
    private IEnumerable<EventPlan> StagesOf(EventPlan game) =>
        _book.All.Where(plan => plan.Category == EventCategories.MinigameStage && plan.Whole == game.Key).OrderByDescending(static plan => plan.Order);

    private bool IsOpen(EventPlan stage, Dictionary<string, int> stars) =>
        StagesOf(_book.Find(stage.Whole)!).TakeWhile(other => other != stage).All(other => stars.ContainsKey(other.Key));

    private Dictionary<string, int> StarsOf(Player player) =>
        _database.All($"select stage, stars from minigame_stage where player = {player.Id}", static row => (Stage: row.GetString(0), Stars: row.GetInt32(1)))
            .ToDictionary(static row => row.Stage, static row => row.Stars, StringComparer.Ordinal);
}
