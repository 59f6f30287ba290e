using System;
using System.Collections.Generic;
using System.Linq;
using StepTypes = Vantro.Orvex.Tutorial.TutorialManager.StepTypes;

namespace Vantro.Orvex.Tutorial;

/// <summary>Looks through the steps of an objective, and cuts out what needn't be done any more.</summary>
public static class TutorialExtensions
{
    public static bool ContainsAnyFlowOfType(this IMissionObjective? objective, StepTypes type) =>
        objective?.TutorialData?.ActionsFlow?.Any(step => step.Type == (long)type) == true;

    /// <summary>Where the mission goes on; null for anywhere.</summary>
    public static SectionID? GetSectionOverride(this IMission mission) =>
        mission.ActiveObjective?.TutorialData is { } data && data.SectionId == (int)data.SectionId && Enum.IsDefined((SectionID)(int)data.SectionId) ? (SectionID)(int)data.SectionId : null;

    /// <summary>Keeps the steps from the first one of that type on.</summary>
    public static ActionFlow[]? ToArrayTrimmedTo(this IReadOnlyList<ActionFlow>? list, StepTypes type) =>
        IsMissing(list, "ToArrayTrimmedTo(StepType) –\u00a0cannot trim incoming list as it is {0}! Returning null.") ? null : [.. list!.SkipWhile(step => step.Type != (long)type)];

    /// <summary>Leaves out what lies between a step of one type and the next one of another.</summary>
    public static ActionFlow[]? ToArrayTrimmedBetween(this IReadOnlyList<ActionFlow>? actionList, StepTypes startStep, StepTypes endStep, bool trimStart, bool trimEnd)
    {
        if (IsMissing(actionList, "ToArrayTrimmedBetween(StepType, StepType) –\u00a0cannot trim incoming list as it is {0}! Returning null."))
            return null;

        var steps = actionList!.ToArray();
        var start = Array.FindIndex(steps, step => step.Type == (long)startStep);
        var end = start < 0 ? -1 : Array.FindIndex(steps, start + 1, step => step.Type == (long)endStep);
        if (end < 0)
        {
            Debug.LogErrorFormat("ToArrayTrimmedBetween – Can't trim because one of the trimming points could not be found. The start is {0} ({2}) and the end is {1} ({3}). Returning the list as-is, unmutated.",
                startStep, endStep, start, end);
            return steps;
        }

        return [.. steps[..(trimStart ? start : start + 1)], .. steps[(trimEnd ? end + 1 : end)..]];
    }

    /// <param name="moduleId">The one that is ready, or the last one that a step is about.</param>
    public static bool ContainsModuleReadyToCollect(this IReadOnlyList<ActionFlow>? list, StarbaseService starbaseService, out long moduleId)
    {
        moduleId = -1;
        if (IsMissing(list, "ContainsModuleReadyToCollect(StarbaseService) –\u00a0cannot search incoming list as it is {0}! Returning null."))
            return false;

        foreach (var step in list!.Where(static step => step.Type == (long)StepTypes.Module))
        {
            moduleId = step.ActionId;
            if (starbaseService.GetModuleData((int)moduleId)?.GetActionJob(ActionType.Upgrade) is { NormalizedValue: >= 1 })
                return true;
        }

        return false;
    }

    static bool IsMissing(IReadOnlyList<ActionFlow>? list, string message)
    {
        if (list is { Count: > 0 })
            return false;
        Debug.LogErrorFormat(message, list == null ? "null" : "empty");
        return true;
    }
}
