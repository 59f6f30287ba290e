/*
 * Checks the client's idea of time-bound work: what a speed-up costs, how a job runs against its
 * clock, and how a producer fills. The price cases share one static spec, which they only read.
 * The job case uses two objects, a record that stands for the server's copy and a job parsed from
 * its bytes, so a change to the record reaches the job only through a merge. Times are set
 * relative to now, hence the ranges and rounding.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Networking.Core;
using Vantro.Orvex.Jobs;
using Vantro.OrvexServer.Models;
using Xunit;
using Flags = Vantro.OrvexServer.Models.Job.DirtyFlagsConsts;

namespace Vantro.Client.Tests.Model;

public class JobTests
{
    /// <summary>
    /// At 300 seconds a player pays 5 minutes x 2 x 1.5 = 15. At 96000, past the last threshold, it
    /// is 1600 minutes x 0.25 x 1.5 = 600. The alliance has an empty entry before its real one, and
    /// its 30 (5 x 2 x 3) shows that the empty one is passed over.
    /// </summary>
    static readonly JobSpeedupSpec Price = new()
    {
        ResourceConversionSpec = new Dictionary<int, ResourceConversionSpec>
        {
            [1] = new()
            {
                FreeSkipThreshold = 300,
                Rates = { new ResourceConversionRate { Threshold = 3600, Multiplier = 2 }, new ResourceConversionRate { Threshold = 36000, Multiplier = 0.5f },
                    new ResourceConversionRate { Threshold = 86400, Multiplier = 0.25f } }
            }
        },
        SpeedupConversionSpec = new JobSpeedupResourceSpec
        {
            Costs = { new JobSpeedupResourceSpec.Types.Cost { Modifier = 1.5f } },
            CostsByEntity =
            {
                new JobSpeedupResourceSpec.Types.Costs { EntityType = EntityType.Alliance },
                new JobSpeedupResourceSpec.Types.Costs { EntityType = EntityType.Alliance, Costs_ = { new JobSpeedupResourceSpec.Types.Cost { Modifier = 3 } } }
            }
        },
        RespectFreeSkip = true
    };

    /// <summary>Lists make modules anew for each of their rows.</summary>
    [Fact]
    public void AModuleThatIsOnlyShownGoesWithItsRow()
    {
        var shown = Show();
        GC.Collect();
        Assert.False(shown.IsAlive);

        // Kept out of line so that no reference to the module lingers in the caller's frame, where
        // it could survive the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Show() => new(new ModuleData(0, new StarbaseSpec(), 0, null));
    }

    [Theory]
    [InlineData(300, 1, EntityType.Player, 15)]
    [InlineData(299.9, 1, EntityType.Player, 0)]
    [InlineData(7200, 1, EntityType.Player, 270)]
    [InlineData(96000, 1, EntityType.Player, 600)]
    [InlineData(300, 1, EntityType.Alliance, 30)]
    [InlineData(300, 2, EntityType.Player, 0)]
    public void ATimeHasItsPrice(double seconds, int tier, EntityType payer, long price) => Assert.Equal(price, Price.EvaluateSpeedupCostAmount(seconds, 1, tier, payer));

    [Fact]
    public void AJobFollowsItsClockAndTheServersNews()
    {
        var record = new Job { Uuid = "a", Type = JobType.ShipScrap, ScrapyardParams = new ScrapyardParams { ComponentIds = { 1, 2 } } };
        (record.WireDuration, record.WireStartTime) = (3600, Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddMinutes(-30)));
        var job = Job.Parser.ParseFrom(record.ToByteArray());
        Assert.InRange(job.RemainingTime.TotalMinutes, 29.9, 30);
        Assert.Equal(0.5, job.NormalizedValue, 2);
        Assert.False(job.CanSpeedupJob);
        Assert.True(job.Tick(1));
        Assert.Equal(JobState.Active, job.State);
        Assert.Equal(TimerStates.Counting, job.TimerState);

        var (jumps, id) = (0, job.Id);
        job.ShowPreview += (_, _) => jumps++;
        // Cleared here so that the flags checked below come from the merge alone.
        job.DirtyFlagsObservable.ClearFlags();
        record.WireReductionInSeconds = 30;
        record.ScrapyardParams.ComponentIds.RemoveAt(0);
        // Protobuf appends repeated fields when merging, so the old ids have to go first, or [2]
        // would come out as [1, 2, 2].
        job.PrepareMerge();
        job.MergeFrom(record);
        Assert.Equal([2], job.ScrapyardParams.ComponentIds);
        Assert.Equal(Flags.REDUCTION_IN_SECONDS | Flags.DURATION | Flags.DUE_TIME, job.DirtyFlagsObservable.DirtyFlags);

        // 3600 - 3000 leaves a job of 10 minutes that began 30 minutes ago, so the remaining time
        // stops at zero instead of going negative.
        record.WireReductionInSeconds = 3000;
        job.MergeFrom(record);
        Assert.Equal((1, id, TimeSpan.Zero), (jumps, job.Id, job.RemainingTime));
        // The first tick after the end still returns true; the one after it returns false.
        Assert.True(job.Tick(1));
        Assert.True(job.IsDue);
        Assert.False(job.Tick(1));
    }

    /// <summary>The server had counted 40 an hour ago. Since then 60 have come, and there is room for as many again.</summary>
    [Fact]
    public void AModuleFillsUpAsAJobGoesOn()
    {
        var store = new ResourceProducerJob(1, new ResourceProducer { CurrentAmount = 40, LastSnapshot = DateTimeUtils.UtcNow.AddHours(-1) }, 60, 160, new ResourceSpec());
        // From 40 to 160 at 60 an hour takes 2 hours, and one of them has passed.
        Assert.Equal((100, 2, 0.5), (store.Resource.Amount, Math.Round(store.TotalDuration.TotalHours, 3), Math.Round(store.NormalizedValue, 3)));
    }
}
