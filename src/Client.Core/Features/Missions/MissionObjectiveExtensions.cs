using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

public static class MissionObjectiveExtensions
{
    /// <summary>The kind of step that opens elements of the HUD.</summary>
    const long OpensHud = 1;

    // What follows a dilemma before the player has decided.
    static readonly MissionObjective _unknownObjective = new();

    /// <summary>Appends what follows an objective, up to the next dilemma or the end.</summary>
    public static void AddNextObjectives(IList<IMissionObjective> currentObjectives, IMissionObjective headObjective, IList<IMissionObjective> objectiveSpecs)
    {
        var head = headObjective;
        while (head.CompletionOptions is [var next])
        {
            // A chain that leads back to itself ends there.
            if (objectiveSpecs.FirstOrDefault(objective => objective.Id == next) is not { } following || currentObjectives.Contains(following))
                return;
            currentObjectives.Add(head = following);
        }

        if (head.CompletionOptions is { Count: > 1 })
            currentObjectives.Add(_unknownObjective);
    }

    public static bool HasUnknownMissionObjective(this IMission mission) => mission.Objectives.Any(static objective => _unknownObjective.Equals(objective as MissionObjective));

    public static bool HasTutorialData(this IMissionObjective? objective) => objective?.TutorialData?.ActionsFlow is { Count: > 0 };

    /// <summary>The player is told or shown something there, not only given more of the screen's edges.</summary>
    public static bool IsGuided(this IMissionObjective? objective) =>
        objective.HasTutorialData() && (objective!.Type == ObjectiveType.DummyObjective || objective.TutorialData!.ActionsFlow.Any(static step => step.Type != OpensHud));

    /// <param name="canBeComplete">True when a mission that is done has none any more.</param>
    public static bool HasTutorialData(this IMission? mission, bool canBeComplete) =>
        mission != null && !(canBeComplete && mission.IsComplete) && mission.Objectives.Any(static objective => objective.HasTutorialData());
}
