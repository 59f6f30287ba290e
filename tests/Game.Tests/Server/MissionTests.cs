using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;
using GameRecord = Orvex.LocalServer.Messages.GameServer.EntityGroup.Types.Type;

namespace Orvex.Game.Tests.Server;

/// <summary>What players are asked to do, and what comes of it.</summary>
public sealed class MissionTests : GameBench
{
    private const long Foundry = 5001, LastSupper = 5212;

    // Refusals.
    private const int Unknown = 1, NotYet = 6;

    [Fact]
    public async Task AMissionIsDoneByWhatThePlayerHasAndPaidOnce()
    {
        await SignIn();
        Assert.Empty((await Sync()).Missions);
        await Control($"give mission {Foundry}");
        var (missions, specs) = await Sync();
        Assert.Equal(specs.Single(spec => spec.Id == Foundry).FirstObjectiveId, missions[Foundry].ActiveObjective.Id);
        Assert.Equal(1, missions[Foundry].ActiveObjective.CurrentCounterValue);
        Assert.Equal(NotYet, await Ask("complete_mission", Foundry));
        Assert.Equal(NotYet, await Ask("complete_objective", Foundry, ", \"completion_option\": 0"));

        await Control("give module 0 2");
        Assert.Equal(missions[Foundry].ActiveObjective.Id + 1, (await Sync()).Missions[Foundry].ActiveObjective.Id);
        await Control("give module 1 2");
        var done = (await Sync()).Missions[Foundry];
        Assert.Equal((MissionState.ObjectivesComplete, ObjectiveState.Complete), (done.State, done.ActiveObjective.State));
        var before = await Owned(2);
        Assert.Equal(0, await Ask("complete_mission", Foundry));
        Assert.Equal(Unknown, await Ask("complete_mission", Foundry));
        Assert.Equal(before + 200, await Owned(2));
        Assert.DoesNotContain(Foundry, (await Sync()).Missions.Keys);
        Assert.Contains(Foundry, CompletedMissionsResponse.Parser.ParseFrom(Record(await Game("POST missions/get_completed_missions", "{}"), GameRecord.CompletedMissions)).CompletedMissions);
    }

    /// <summary>Each mission leads to the next, whatever is chosen, and what was chosen decides who speaks.</summary>
    [Theory]
    [InlineData(1, 5011, 5103, 5108, 5112, 5204, 5206)]
    [InlineData(2, 5012, 5104, 5109, 5113, 5203, 5207)]
    public async Task TheStoryIsPlayedToItsEndOnBothSidesOfItsDecisions(int choice, params int[] ownSide)
    {
        await SignIn();
        await Control($"give mission {Foundry}");
        var told = new List<int>();
        for (var (missions, specs) = await Sync(); missions.Count > 0; (missions, specs) = await Sync())
        {
            var mission = missions.Values.First();
            var steps = specs.Single(spec => spec.Id == mission.Id).Objectives.ToDictionary(static step => step.Id, static step => step.Type);
            told.Add((int)mission.Id);
            while (mission.State != MissionState.ObjectivesComplete)
            {
                var isChoice = steps[mission.ActiveObjective.Id] == ObjectiveType.DilemmaObjective;
                Assert.Equal(isChoice ? 0 : NotYet, await Ask("complete_objective", mission.Id, $", \"completion_option\": {choice - 1}"));
                if (!isChoice)
                {
                    await Control($"mission {mission.Id}");
                }

                mission = (await Sync()).Missions[mission.Id];
            }

            Assert.Equal(0, await Ask("complete_mission", mission.Id));
        }

        Assert.Equal(told.Distinct(), told);
        Assert.Equal(LastSupper, told[^1]);
        Assert.Equal(ownSide.Order(), told.Intersect([5011, 5012, 5103, 5104, 5108, 5109, 5112, 5113, 5203, 5204, 5206, 5207]).Order());
    }

    private static Google.Protobuf.ByteString Record(ServiceResponse reply, GameRecord type) =>
        reply.EntityGroups.Concat(reply.PlayerEntityGroups).Single(record => record.Type == type).Group;

    private async Task<int> Ask(string what, long mission, string more = "") => (await Game($"POST missions/{what}", $$"""{"mission_id": {{mission}}{{more}}}""")).Error?.Code ?? 0;

    private async Task<long> Owned(long resource) => (long)Json(await Game("POST sync"))["resources"]![$"{resource}"]!["current_amount"]!;

    private async Task<(Dictionary<long, ActiveMission> Missions, IList<Mission> Specs)> Sync()
    {
        var reply = await Game("POST sync");
        return (
            ActiveMissionsResponse.Parser.ParseFrom(Record(reply, GameRecord.ActiveMissions)).ActiveMissions.ToDictionary(static mission => mission.Id),
            MissionSpecsResponse.Parser.ParseFrom(Record(reply, GameRecord.MissionSpecs)).MissionSpecs);
    }
}
