using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Research;

/// <summary>How far each player has got with each project, and what it brings.</summary>
internal sealed class ResearchLevels : IPlayerState, IBuffGiver
{
    // ResearchTreeSpec.type
    private const int SkillsOfPatrons = 3;

    private readonly Database _database;
    private readonly ActiveBuffs _buffs;
    private readonly Dictionary<long, BuffSpec> _forShips;
    private readonly HashSet<long> _skills;

    /// <summary>Players who have done any research. All others need no look into the store, and ships ask often.</summary>
    private readonly HashSet<string> _researchers;

    public ResearchLevels(Database database, ActiveBuffs buffs, StaticTables tables)
    {
        (_database, _buffs) = (database, buffs);
        var specs = tables.Get<StaticSyncResearchTreeSpecsResponse>();
        Projects = specs.ResearchProjects.ToDictionary();
        _skills = [.. specs.ResearchTrees.Where(tree => tree.Type == SkillsOfPatrons).SelectMany(tree => tree.Projects)];
        _forShips = specs.ResearchEffects.Where(effect => effect.Value.TriggerCode == ShipSpecs.Launch).ToDictionary();
        _database.Table("research (player text, project int, level int, primary key (player, project)) without rowid");
        _researchers = [.. _database.All($"select distinct project from research", row => row.GetInt64(0)).Where(IsForShips)
            .SelectMany(project => _database.All($"select player from research where project = {project}", row => row.GetString(0)))];
    }

    public Dictionary<long, ResearchProjectSpec> Projects { get; }

    public int Of(Player player, long project) =>
        _database.One($"select level from research where player = {player.Id} and project = {project}", row => row.GetInt32(0));

    public void Set(Player player, long project, int level) => _buffs.Change(player, () =>
    {
        _database.Run($"insert into research (player, project, level) values ({player.Id}, {project}, {level}) on conflict do update set level = {level}");
        if (IsForShips(project))
        {
            _researchers.Add(player.Id);
        }
    });

    /// <summary>Each to its level, unless it has more. Only for those whom the server plays, and for projects that change nothing on a ship.</summary>
    public void RaiseTo(Player player, IEnumerable<(long Project, int Level)> levels)
    {
        foreach (var (project, level) in levels)
        {
            _database.Run($"insert into research (player, project, level) values ({player.Id}, {project}, {level}) on conflict do update set level = max(level, {level})");
        }
    }

    /// <summary>Ships or patrons have something of it.</summary>
    public bool IsForShips(long project) => _skills.Contains(project) || (Projects.TryGetValue(project, out var spec) && spec.BuffEffectsIds.Any(_forShips.ContainsKey));

    /// <summary>What somebody's research does for each of that player's ships: buffs, each at the rank of its level, from 0 on.</summary>
    public List<ShipBonus> ForShipsOf(string player) => !_researchers.Contains(player) ? [] : [.. All(player)
        .Where(IsOfUse)
        .SelectMany(research => Projects[research.Project].BuffEffectsIds.Where(_forShips.ContainsKey).Select(buff => new ShipBonus(_forShips[buff], research.Level - 1)))];

    /// <summary>What the player's patrons were taught. Not all of it is of use all the time.</summary>
    public List<(long Project, int Level)> SkillsOf(string player) =>
        !_researchers.Contains(player) ? [] : All(player).FindAll(research => research.Level > 0 && _skills.Contains(research.Project) && Projects.ContainsKey(research.Project));

    /// <summary>What the projects add to the player's power.</summary>
    public long MightOf(Player player) => All(player.Id).Sum(MightOf);

    /// <summary>The strength that research gives to everybody, a project at a time.</summary>
    public List<(string Player, long Might)> Might() =>
        _database.All($"select player, project, level from research", row => (row.GetString(0), MightOf((row.GetInt64(1), row.GetInt32(2)))));

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => All(player.Id)
        .Where(IsOfUse)
        .SelectMany(research => Projects[research.Project].BuffEffectsIds.Select(buff => new GlobalActiveBuff { BuffId = buff, Level = research.Level }));

    public void AddTo(GameReply reply, Player player)
    {
        var state = new ResearchTreesState();
        foreach (var (project, level) in All(player.Id))
        {
            state.ResearchProjectLevels.Add(project, level);
        }

        reply.AddOwn(EntityGroup.Types.Type.ResearchTreesState, state);
    }

    private long MightOf((long Project, int Level) research) =>
        research.Level > 0 && Projects.TryGetValue(research.Project, out var spec) ? spec.Levels[research.Level - 1].MilitaryMight : 0;

    private bool IsOfUse((long Project, int Level) research) => research.Level > 0 && Projects.ContainsKey(research.Project) && !_skills.Contains(research.Project);

    private List<(long Project, int Level)> All(string player) =>
        _database.All($"select project, level from research where player = {player}", row => (row.GetInt64(0), row.GetInt32(1)));
}
