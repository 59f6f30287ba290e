/*
 * Supplies the worker specs to the shared category base, with each worker's JobType as its group
 * and the four listed jobs as the groups to choose from.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>Workers, by what they do.</summary>
public sealed class WorkerInventoryItemCheats() : InventoryItemCategoryCheats<JobType, WorkerSpec>(
    [JobType.Research, JobType.StarbaseConstruction, JobType.RepairFleet, JobType.AwayAssignment], 0)
{
    public override InventoryItemType Type => InventoryItemType.InventoryWorker;
    protected override IEnumerable<WorkerSpec> Specs => SpecManager.Instance.GetWorkers() ?? [];

    protected override JobType GroupOf(WorkerSpec spec) => spec.JobType;
    protected override long IdOf(WorkerSpec spec) => spec.Id;
    /// <summary>
    /// The name is the job itself, so workers of one job differ only by id.
    /// </summary>
    protected override string NameOf(WorkerSpec spec) => $"{spec.JobType}";
}
