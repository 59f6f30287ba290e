/*
 * Builds a Job from its JSON form, with a speedup factor of 1 and a null id stored as empty text.
 */
namespace Vantro.OrvexServer.Models;

public partial class Job
{
    public Job(JobJson jsonData) : this()
    {
        Uuid = jsonData.Uuid ?? "";
        Type = (JobType)jsonData.Type;
        Duration = jsonData.Duration;
        startTime_ = ProtobufTime.From(jsonData.StartTime);
        JobSpeedupMod = 1;
        ReductionInSeconds = jsonData.ReductionInSeconds;
        // Set whatever the type of the job, while EntityRef stays unset without a repair entity.
        StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = jsonData.ParamsJson.ModuleId, Level = jsonData.ParamsJson.Level };
        if (jsonData.StarbaseRepairParamsJson?.EntityRefJson is { } entity)
            EntityRef = new EntityRef { EntityId = entity.EntityId, EntityType = entity.EntityType };
        // Runs last, as it gets the job with its fields filled.
        OnMergeFrom(this);
    }
}
