/*
 * Offers the places for selectable skills as slots and stores which skill each player has put into
 * which. Places come from the static specs, and the table holds a row only for those that were
 * filled, so Of lays the rows over the places. Select starts from the same view, checks fit,
 * research and cooldown in that order, then writes the row and sends the news.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Research;

/// <summary>Some skills exclude each other: a commander uses one of their group. Its place holds the chosen one, which can't be changed again for a while.</summary>
internal sealed class SkillPlaces : ISlots
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly ResearchLevels _levels;
    private readonly SlotNews _news;
    private readonly ActiveBuffs _buffs;
    private readonly Dictionary<long, SlotSpec> _specs;
    private readonly Dictionary<long, CommanderSkillSpec> _skills;
    private readonly Dictionary<long, ResearchTreeSpec> _trees;

    public SkillPlaces(Database database, ServerClock clock, ResearchLevels levels, SlotNews news, ActiveBuffs buffs, StaticTables tables)
    {
        (_database, _clock, _levels, _news, _buffs) = (database, clock, levels, news, buffs);
        _specs = tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.SelectableSkillSlotSpecParams != null).ToDictionary(spec => spec.Id);
        // Keyed by research project, since a skill is known here by its project's number: Fits
        // looks up the same number among the projects, and Select asks for its level.
        _skills = tables.Get<StaticSyncCommanderSkillSpecsResponse>().Spec.Values.ToDictionary(skill => skill.ResearchId);
        _trees = tables.Get<StaticSyncResearchTreeSpecsResponse>().ResearchTrees.ToDictionary(tree => tree.Id);
        // The key of player and place allows one skill in each place.
        _database.Table("skill_place (player text, id int, skill int, free_at text, primary key (player, id)) without rowid");
    }

    /// <summary>
    /// The rows are read once at the call; the slots are filled in as the caller goes through them.
    /// </summary>
    public IEnumerable<EntitySlot> Of(Player player)
    {
        var taken = _database.All($"select id, skill, free_at from skill_place where player = {player.Id}",
            row => (Id: row.GetInt64(0), Skill: row.GetInt64(1), FreeAt: WireTime.Read(row.GetString(2))));
        return _specs.Values.Places().Select(slot =>
        {
            slot.SelectableSkillSlotParams = new SelectableSkillSlotParams();
            // Runs at most once for a place. One without a row keeps no item and no cooldown.
            foreach (var (_, skill, freeAt) in taken.Where(entry => entry.Id == slot.Id))
            {
                (slot.SlotItemId, slot.SelectableSkillSlotParams.CooldownExpiration) = (skill, Timestamp.FromDateTime(freeAt));
            }

            return slot;
        });
    }

    public List<long> ChosenBy(string player) => _database.All($"select skill from skill_place where player = {player}", row => row.GetInt64(0));

    public void Select(Player player, long id, long skill)
    {
        // A place the player doesn't have and a skill that doesn't fit get the same answer. Past
        // this line, the place's spec is known to exist.
        if (Of(player).FirstOrDefault(place => place.Id == id) is not { } place || !Fits(skill, _specs[place.SlotSpecId].SelectableSkillSlotSpecParams))
        {
            throw HomeRefused.Unknown();
        }

        if (_levels.Of(player, skill) == 0)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        // An empty place has no expiration, and comparing null gives false, so a first choice
        // passes. During the cooldown even the same skill is refused.
        if (place.SelectableSkillSlotParams.CooldownExpiration?.ToDateTime() > _clock.Now)
        {
            throw HomeRefused.NotYet();
        }

        // Written once as text for both the row and the news. With a cooldown of 3600, a choice at
        // 12:00 is free again at 13:00.
        var freeAt = WireTime.Write(_clock.Now.AddSeconds(_specs[place.SlotSpecId].SelectableSkillSlotSpecParams.Cooldown));
        // Replaces the earlier choice and its time together. It runs inside Change because the
        // chosen skill bears on the buffs.
        _buffs.Change(player, () => _database.Run($"insert or replace into skill_place (player, id, skill, free_at) values ({player.Id}, {id}, {skill}, {freeAt})"));
        // The place was read before the write and still holds the former skill, so the new one is
        // passed beside it.
        _news.Tell(player, "slot:update", place, skill, new JsonObject { ["cooldown_expiration"] = freeAt });
    }

    /// <summary>The skill has to be of the place's group and commander.</summary>
    private bool Fits(long skill, SelectableSkillSlotSpecParams accepts) =>
        _skills.TryGetValue(skill, out var spec) && spec.GroupId == accepts.SelectableGroupId && spec.SkillType == OfficerSkillType.Selectable
        && _levels.Projects.TryGetValue(skill, out var project) && _trees.TryGetValue(project.ResearchTreeId, out var tree) && tree.EntityId == accepts.OfficerId;
}
