using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

/// <summary>A mission as content/server/missions has it.</summary>
/// <param name="Spec">What players see of it.</param>
/// <param name="After">What has to be done first: missions, or single steps of them, so that a mission can follow one side of a choice.</param>
/// <param name="Places">Where it is offered. Without any it begins by itself.</param>
/// <param name="Rewards">By the step that ends it.</param>
/// <param name="Level">The player for whom it is meant.</param>
internal sealed record MissionPlan(
    Mission Spec, IReadOnlyList<long> After, IReadOnlyList<long> Places, IReadOnlyDictionary<long, IReadOnlyList<Find>> Rewards, int Experience, int Level)
{
    public long Id => Spec.Id;

    /// <summary>Steps by which players say that they need nobody to lead them.</summary>
    public IReadOnlyList<long> Shortcuts { get; init; } = [];

    /// <summary>Whether new players are shown what to press. More room at the screen's edges alone is no lesson.</summary>
    public bool IsLesson => Spec.Objectives.Any(static step => step.Type == ObjectiveType.DummyObjective || step.Metadata.ActionFlow.Any(static lesson => lesson.Type != MissionReader.Unlock));

    /// <summary>How much of its hull each ship at home has lost when the mission begins.</summary>
    public double Wear { get; init; }

    /// <summary>Steps that are done once somebody was fought, whoever has won.</summary>
    public IReadOnlyList<long> Encounters { get; init; } = [];

    /// <summary>Whether the mission comes with an offer, or lies in a crate.</summary>
    public bool IsSold { get; init; }

    /// <summary>There is nothing to collect at its end.</summary>
    public bool IsForNothing => Experience == 0 && Rewards.Values.All(static things => things.Count == 0);

    public MissionObjective Step(long id) => Spec.Objectives.First(step => step.Id == id);
}
