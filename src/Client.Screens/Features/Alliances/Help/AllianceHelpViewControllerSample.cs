using System;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Four members with something that takes long.</summary>
public sealed class AllianceHelpViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = AllianceSamples.Own();
        context.Profile!.LevelSpec = new AllianceLevelSpec { Level = 3, HelpLimit = 8, MemberCap = 20 };
        foreach (var (type, i) in new[] { JobType.Research, JobType.StarbaseConstruction, JobType.ShipConstruction, JobType.RepairFleet }.Select(static (type, i) => (type, i)))
        {
            var job = new AllianceJobInfo { JobUserID = $"sample_{i + 1}", JobType = (int)type, JobCompletionTime = DateTimeUtils.UtcNow + TimeSpan.FromMinutes(50 * (i + 1)), UserIDs = [] };
            (context.Profile.Jobs.AllJobs[$"job_{i}"], context.Profile.Jobs.MemberJobs[$"job_{i}"]) = (job, job);
        }

        return context;
    }
}
