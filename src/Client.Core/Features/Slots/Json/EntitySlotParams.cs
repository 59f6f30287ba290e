using System;

namespace Vantro.OrvexServer.Models;

// Each message from its JSON record; without a record it stays empty.

public partial class ConsumableSlotParams
{
    public ConsumableSlotParams(JsonConsumableSlotParams json) : this()
    {
        ActivatorPlayerId = json?.ActivatorId ?? "";
        ExpiryTime = ProtobufTime.From(json?.ExpiryTime);
    }
}

public partial class OfficerPresetSlotParams
{
    public OfficerPresetSlotParams(JsonOfficerPresetSlotParams json) : this()
    {
        Name = json?.Name ?? "";
        Order = json?.Order ?? 0;
        if (json?.OfficerIds != null)
            OfficerIds.Add(json.OfficerIds);
    }
}

public partial class WorkerSlotParams
{
    public WorkerSlotParams(JsonWorkerSlotParams json) : this()
    {
#pragma warning disable CS0612 // the server still sends the id beside the job
        JobId = json?.JobId ?? "";
        if (json?.ParamsJson == null)
            return;
        Job = new Job(new JobJson
        {
            Uuid = JobId, Type = json.Type, Duration = json.Duration, StartTime = ProtobufTime.FromSeconds(json.StartTimeInSeconds),
            ReductionInSeconds = json.ReductionInSeconds, ParamsJson = json.ParamsJson, StarbaseRepairParamsJson = json.StarbaseRepairParamsJson,
        });
#pragma warning restore CS0612
    }
}

public partial class DrevanerSlotParams
{
    public DrevanerSlotParams(JsonDrevanerSlotParams json) : this() => CooldownExpiration = ProtobufTime.From(json?.CooldownExpiration);
}

public partial class SelectableSkillSlotParams
{
    public SelectableSkillSlotParams(JsonSelectableSkillSlotParams json) : this() => CooldownExpiration = ProtobufTime.From(json?.CooldownExpiration);
}

public partial class ForbiddenTechSlotParams
{
    public ForbiddenTechSlotParams(JsonForbiddenTechSlotParams json) : this() => OwnerId = json?.OwnerId ?? 0;
}

public partial class ChallengeLadderSlotParams
{
    public ChallengeLadderSlotParams(JsonChallengeLadderSlotParams json) : this()
    {
        if (json == null)
            return;
        LadderId = json.LadderId;
        ChallengesCompleted = json.ChallengesCompleted;
        PowerDifficulty = json.PowerDifficulty;
        MissionId = json.MissionId;
        CurrentChallengeTries = json.CurrentChallengeTries;
        StartTime = ProtobufTime.From(ProtobufTime.FromSeconds(json.StartTime));
        DurationSeconds = json.DurationSeconds;
        GeneratedShip = json.GeneratedShip == null ? null : new GeneratedShip(json.GeneratedShip);
        LastClaimedMilestoneRewardIndex = json.LastClaimedMilestoneRewardIndex;
        DeployedFleet = json.DeployedFleet == null ? null : new DeployedFleet(json.DeployedFleet);
        MinPowerIncrease = json.MinPowerIncrease;
        MaxPowerIncrease = json.MaxPowerIncrease;
        CompleteTime = ProtobufTime.From(ProtobufTime.FromSeconds(json.CompleteTime));
        PerformanceRatio = json.PerformanceRatio;
    }
}

public partial class GeneratedShip
{
    public GeneratedShip(JsonGeneratedShip json) : this()
    {
        HullId = json.HullId;
        Power = json.Power;
        Seed = json.Seed;
        OfficerIdRefs = json.OfficerIdRefs;
        ComponentIds.Add(json.ComponentIds ?? Array.Empty<long>());
    }
}
