/*
 * Fills action buttons, jobs, stats, resource amounts and a comparison bar with made-up data, so
 * that they can be seen without a player's account. OnStarted builds the data with the static
 * helpers and binds it, repeating the samples when there are more widgets than samples. Jobs that
 * were bound are also kept in a list, which the update moves on each frame. The actions get
 * WorkshopOrders as their handler, which sends a clicked module to its next status.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Client.Tools;

/// <summary>What the game's screens are built of, with things that nobody owns.</summary>
public sealed class GameWidgetWorkshop : Behaviour, IDataContextProvider
{
    /// <summary>
    /// Cost and the amounts pick from here by index, which is one less than the id: index 0 holds
    /// the spec with id 1.
    /// </summary>
    static readonly ResourceSpec[] Specs =
    [
        Spec(1, ResourceSubtype.Hard), Spec(2, ResourceSubtype.Soft), Spec(3, ResourceSubtype.Soft), Spec(4, ResourceSubtype.Soft), Spec(5, ResourceSubtype.RawMaterial)
    ];

    [Stored] ActionElementWidget[] actions = [];
    [Stored] JobWidgetReborn[] jobs = [];
    [Stored] DynamicStatGroupWidget stats;
    [Stored] ResourceWidget[] amounts = [];
    [Stored] LegacyComparableProgressBar comparison;

    readonly List<Job> _running = [];

    protected override void OnStarted()
    {
        ActionStatus[] statuses = [ActionStatus.Ready, ActionStatus.InProgress, ActionStatus.Disabled_Requirement];
        for (var i = 0; i < actions.Length; i++)
        {
            actions[i].BindDataContext(new WorkshopOrders(), NewModule(statuses[i % statuses.Length]));
            actions[i].RefreshAppearance();
        }

        // The numbers are the whole length and the seconds already passed: the first has 3,300
        // seconds left, the second 40, the third none. The null stands for a widget without a job.
        Job?[] shown = [NewJob(JobType.StarbaseConstruction, 2, 5_400, 2_100), NewJob(JobType.ShipConstruction, 103, 900, 860), NewJob(JobType.RepairFleet, 1, 60, 60), null];
        for (var i = 0; i < jobs.Length; i++)
        {
            if (shown[i % shown.Length] is not { } job)
            {
                jobs[i].SetUnboundJobType(JobType.Research);
                jobs[i].ClearJobDetails();
                continue;
            }

            _running.Add(job);
            Show(jobs[i], job);
        }

        // Powers of twelve give each widget a longer number to fit: 12, 144, 1,728 and so on.
        for (var i = 0; i < amounts.Length; i++)
            Show(amounts[i], new ResourceData(Specs[i % Specs.Length], (long)Math.Pow(12, i + 1)));

        // The values to compare with are set first, so that the refresh in Show already has them.
        stats.Compare(Stats(1.15));
        Show(stats, Stats(1));

        Show(comparison, new ProgressData(1_240, 2_000));
        Compare(1_600);
    }

    protected override void OnUpdate()
    {
        foreach (var job in _running)
        {
            // Tick moves the job's time on, and the trigger after it tells whoever observes the
            // job's flags.
            job.Tick(Clock.Delta);
            job.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    /// <summary>What the bar's value would become.</summary>
    public void Compare(float value)
    {
        comparison.Compare(new ProgressData(value, 2_000));
        comparison.RefreshAppearance();
    }

    internal static WorkshopModule NewModule(ActionStatus status) =>
        new([Cost(1, 2_480, 4_300), Cost(2, 6_200, 4_150), Cost(4, 300, 940)], Cost(0, 250, 1_250), TimeSpan.FromMinutes(95)) { Status = status };

    void Show(Widget widget, object data)
    {
        widget.BindDataContext(this, data);
        widget.RefreshAppearance();
    }

    static ResourceSpec Spec(int id, ResourceSubtype subtype) => new()
    {
        Id = id, Subtype = subtype, SortingIndex = id, CanBePurchased = true, IdRefs = new IdRefs { ArtId = id, LocaId = id }
    };

    static ResourceCostData Cost(int resource, long price, long owned) => new(new ResourceData(Specs[resource], price), new ResourceData(Specs[resource], owned));

    static Job NewJob(JobType type, long thing, int seconds, int passed)
    {
        // The start is set back by the seconds passed, so the job looks as if it had been running.
        // It then goes through bytes and the parser, and IdRefs is set on the parsed job, since
        // that is the one returned.
        var record = new Job { Type = type, Uuid = $"{type}" };
        (record.WireDuration, record.WireStartTime) = (seconds, Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddSeconds(-passed)));
        var job = Job.Parser.ParseFrom(record.ToByteArray());
        job.IdRefs = new IdRefs { LocaId = thing, ArtId = thing };
        return job;
    }

    static StatDataSnapshot Stats(double factor)
    {
        var stats = new StatDataSnapshot();
        // The factor scales the value but not the maximum, and leaves the warp distance as it is:
        // with 1.15 the damage goes from 640 to 736 of 1,280, while the distance stays 34.
        foreach (var (type, value) in new[]
        {
            (StatType.TotalStrength, 24_310d), (StatType.HullHP, 8_200), (StatType.ShieldHP, 3_150), (StatType.Damage, 640), (StatType.CargoMax, 1_200), (StatType.WarpDistance, 34)
        })
            stats.AddStat(type, new ProgressData(Math.Round(value * (type == StatType.WarpDistance ? 1 : factor)), value * 2));
        return stats;
    }
}
