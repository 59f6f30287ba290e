using System;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Tasks as they might be, none of which the server knows.</summary>
static class AwayTeamSamples
{
    public static AwayAssignmentInstance Task(long id, long task, Rarity rarity, AwayAssignmentState state)
    {
        var sample = new AwayAssignmentInstance
        {
            Id = id, IdRefs = new IdRefs { LocaId = task, ArtId = id }, Rarity = rarity, KeyStat = (OfficerCoreStatType)Math.Min(id, 3), State = state,
            MaxAssignableOfficersCount = 3, MaxCriticalSuccessChance = 50,
            OfficerTraits = { new TraitWithMaxLevelSpec { TraitId = 2, MaxLevel = 3 }, new TraitWithMaxLevelSpec { TraitId = 4, MaxLevel = 2 } },
            Parameters = new AwayAssignmentParameters
            {
                SuccessChance = 72, CriticalSuccessChance = 20, RewardMultiplier = 1.2f, Duration = 5400, TotalOfficersAttack = 24, TotalOfficersDefense = 18, TotalOfficersHealth = 30,
                Rewards = { Thing(2, 900), Thing(411, 40) }, CriticalRewards = { Thing(412, 4) }
            }
        };
        if (state != AwayAssignmentState.ReadyToStart)
            sample.OfficerIds.Add(OrvexApp.Service<InventoryService>().GetAvailableOfficers().Take(2)
                .Select(static (officer, place) => (Place: (long)place, officer.Id)).ToDictionary(static seat => seat.Place, static seat => seat.Id));
        sample.ResolveReferences(OrvexApp.Service<InventoryService>(), OrvexApp.Service<JobService>(), OrvexApp.Service<ResourcesService>(), OrvexApp.Service<SpecService>());
        return sample;
    }

    static InventoryItem Thing(long resource, long amount) =>
        new() { Type = InventoryItemType.InventoryResource, Count = amount, CommonParams = new CommonInventoryItemParams { RefId = resource, Id = resource } };
}

public sealed class AwayTeamsAssignmentViewControllerSample : ScreenSample
{
    public override object Make() => AwayTeamsAssignmentDataContext.CreateContext(
        AwayTeamSamples.Task(2, 202, Rarity.Uncommon, AwayAssignmentState.ReadyToStart), [.. Hub.InventoryManager.GetUnlockedOfficerInventoryItems(OfficerType.RegularOfficer)]);
}
