using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>A commander uses one skill of a group. The tables are this test's own.</summary>
public sealed class SkillPlaceTests() : GameBench(ContentWith(s_tables))
{
    private const int Unknown = 1;
    private const int RequirementsNotMet = 2;
    private const int NotYet = 6;
    private const int Place = 3001;

    private static readonly Dictionary<string, string> s_tables = new()
    {
        ["research_specs.xml"] = """
            <StaticSyncResearchTreeSpecsResponse>
              <research_trees id="9" type="3" entity_id="77" projects="901 902 903" />
              <research_projects id="901" research_tree_id="9" generation="1"><levels research_time_in_seconds="1" /></research_projects>
              <research_projects id="902" research_tree_id="9" generation="1"><levels research_time_in_seconds="1" /></research_projects>
              <research_projects id="903" research_tree_id="9" generation="1"><levels research_time_in_seconds="1" /></research_projects>
            </StaticSyncResearchTreeSpecsResponse>
            """,
        ["commander_skill_specs.xml"] = """
            <StaticSyncCommanderSkillSpecsResponse>
              <spec research_id="901" group_id="5" skill_type="OFFICER_SKILL_TYPE_SELECTABLE" />
              <spec research_id="902" group_id="5" skill_type="OFFICER_SKILL_TYPE_SELECTABLE" />
              <spec research_id="903" group_id="6" skill_type="OFFICER_SKILL_TYPE_SELECTABLE" />
            </StaticSyncCommanderSkillSpecsResponse>
            """,
        ["slot_specs.xml"] = """
            <StaticSyncSlotSpecsResponse>
              <spec id="30" slot_type="SLOT_TYPE_SELECTABLE_SKILL" max_slots="1"><selectable_skill_slot_spec_params cooldown="600" officer_id="77" selectable_group_id="5" /></spec>
              <spec id="41" slot_type="SLOT_TYPE_FORBIDDEN_TECH" max_slots="1"><forbidden_tech_slot_spec_params /></spec>
            </StaticSyncSlotSpecsResponse>
            """,
    };

    [Fact]
    public async Task OneSkillOfAGroupIsUsedAndKeptForAWhile()
    {
        await SignIn();
        Assert.Equal(RequirementsNotMet, await Select(901));
        foreach (var skill in new[] { 901, 902, 903 })
        {
            Assert.Null((await Game("POST research/instant_research_project", $"{{\"research_id\":{skill},\"level\":1}}")).Error);
        }

        Assert.Equal(Unknown, await Select(903));
        Assert.Equal(0, await Select(901));
        Assert.Equal(NotYet, await Select(902));
        Time.Advance(601);
        Assert.Equal(0, await Select(902));

        var slots = EntitySlotsData.Parser.ParseFrom((await Game("POST slots/get_slots", "{\"slot_type\":4}")).PlayerEntityGroups.Single().Group);
        Assert.Equal(902, slots.EntitySlots.Single(static all => all.EntityType == EntityType.Player).Slots.Single().SlotItemId);
    }

    private async Task<int> Select(int skill) => (await Game("POST research/slot_selectable_skill", $"{{\"research_id\":{skill},\"slot_id\":{Place}}}")).Error?.Code ?? 0;
}
