using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;

namespace Orvex.LocalServer.Challenges;

/// <summary>Each ladder is a mission that a player can take again and again: beat the ship that is on it now.</summary>
internal static class LadderMissions
{
    /// <summary>Behind the numbers of all chapters.</summary>
    private const long First = 750_000;

    public static long IdOf(long ladder) => First + ladder;

    /// <summary>Each victory brings the bundle that has the number of the ladder.</summary>
    public static IEnumerable<MissionPlan> All(StaticTables tables)
    {
        var bundles = tables.Get<StaticSyncBundleRewardsSpecsResponse>().BundleRewardsSpecs;
        return tables.Get<StaticSyncChallengeLaddersSpecsResponse>().ChallengeLaddersSpecs.Keys.Select(ladder => Make(IdOf(ladder), bundles[ladder].Rewards));
    }

    private static MissionPlan Make(long id, IEnumerable<InventoryItem> rewards)
    {
        var things = rewards.Select(static item => new Find(item.Type, item.CommonParams.RefId, item.Count)).ToList();
        var step = new MissionObjective
        {
            Id = id * MissionReader.StepsOfAMission + 1,
            Type = ObjectiveType.DefeatChallengeNpcInstantiated,
            ObjectiveSpecId = (int)ObjectiveType.DefeatChallengeNpcInstantiated,
            Attributes = new MissionObjective.Types.MissionAttributes { DefeatChallengeNpcInstantiatedAttributes = new MissionObjective.Types.DefeatChallengeNPCInstantiatedAttributes() },
            TargetCounterValue = 1,
            IsDynamic = true,
            Metadata = new MissionObjectiveMetaData { TransId = id, ActionSpecId = (int)ObjectiveType.DefeatChallengeNpcInstantiated, SectionId = -1 },
            Rewards = { new Messages.GameServer.Inventory { Items = { things.Select(static thing => thing.ToItem()) } } },
        };
        var spec = new Mission
        {
            Id = id,
            FirstObjectiveId = step.Id,
            Type = MissionType.Challenge,
            Objectives = { step },
            Metadata = new MissionMetaData { MissionIdRefs = new IdRefs { LocaId = id, ArtId = id }, FactionId = -1, PreventArchiving = true },
        };
        return new MissionPlan(spec, [], [], new Dictionary<long, IReadOnlyList<Find>> { [step.Id] = things }, Experience: 0, Level: 1);
    }
}
