using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Research;

public partial class ResearchManager : IActionHandler
{
    const ActionBehaviour OfJobs = ActionBehaviour.Speedup | ActionBehaviour.Collect | ActionBehaviour.AskHelp;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        AsProject(target) is not { } project ? ActionStatus.Unsupported
        : type == ActionType.View ? ActionStatus.Ready
        : type == ActionType.Upgrade ? project.GetActionStatus(type)
        : ActionStatus.Unsupported;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, target.GetActionCost(type)?.ToList(), behaviourMask, callback);

    /// <summary>The callback is only for the jobs of running research.</summary>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (AsProject(target) is not { } project)
            return false;

        if (type == ActionType.View)
        {
            ResearchDirector.RequestSectionChangeToProject(project);
            return true;
        }

        if (!project.SupportedActions.Contains(type))
        {
            Debug.LogErrorFormat("[ResearchMananger] Trying to use an action type that is not supported for ResearchProject. Type: {0}", type);
            return false;
        }

        if ((behaviourMask & OfJobs) != 0)
            return Hub.JobsManager.RequestAction(target, type, index, behaviourMask, callback);

        // Each project has one request at a time, however fast somebody clicks.
        var category = project.GetCategoryHash(type);
        if (!SemaphoreManager.RaiseSemaphore(category, project.Id))
            return false;

        var sent = type == ActionType.Assign ? SelectSkill(project) : Research(project, type, index, costs, behaviourMask);
        if (!sent)
            Release(project, type);
        return sent;
    }

    static ResearchProject? AsProject(IActionData target)
    {
        if (target is ResearchProject project)
            return project;
        Debug.LogErrorFormat("[ResearchMananger] Trying to use the ResearchManager on data that is not a ResearchProject. Data: {0}", target);
        return null;
    }

    static void Release(ResearchProject project, ActionType type) =>
        SemaphoreManager.ClearSemaphore(project.GetCategoryHash(type), project.Id);

    bool Research(ResearchProject project, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        if (project.GetRequirements(type)?.Any(static requirement => !requirement.IsMet) == true)
            return false;

        var isStandard = project.Tree == null || project.Tree.Type == (int)ResearchTreeType.Standard;
        if (isStandard && !_queueHelperUtility.EvaluateQueueStatus(project, type, index, behaviourMask, false, Slots.GetWorkerSlotOfJobTypeCount(JobType.Research, EntityType.Player)))
            return false;
        if ((behaviourMask & (ActionBehaviour.Default | ActionBehaviour.Instant)) == 0)
        {
            Debug.LogErrorFormat("[ResearchMananger] Unhandled situation with mask {0}", behaviourMask);
            return false;
        }

        return _costHelperUtility.Pay(project, type, index, costs, behaviourMask, () =>
            StartResearch(project, (behaviourMask & ActionBehaviour.Instant) != 0, Answer<long>(project, type, GameEvents.RESEARCH_STARTED_RESEARCH, null)));
    }

    bool SelectSkill(ResearchProject project)
    {
        if (project.SkillGroupId < 0)
        {
            Debug.LogErrorFormat("[ResearchMananger] Unable to select DV skill, research project {0} has no associated group ID", project.Id);
            return false;
        }

        if (GetAssociatedSlotIfAvailable(project) is not { } slot)
        {
            Debug.LogErrorFormat("[ResearchMananger] Unable to select DV skill, research project {0} from officer {1} has group ID {2}, but no slot has said ID", project.Id, project.Tree?.EntityId,
                project.SkillGroupId);
            return false;
        }

        // The slot changes with the answer: the server may refuse.
        Service.RequestUpdateSkillInSlot(slot.Id, project.Id, Answer<bool>(project, ActionType.Assign, GameEvents.RESEARCH_SKILL_SELECTED,
            () => Slots.UpdateSlotAssignedItem(slot.Id, project.Id, SlotType.SelectableSkill, EntityType.Player)));
        return true;
    }

    static CallbackContainer<T> Answer<T>(ResearchProject project, ActionType type, GameEvents news, Action? then) => new(_ =>
    {
        then?.Invoke();
        news.Post();
        Release(project, type);
    }, _ => Release(project, type), CallbackErrorHandling.HandleError);
}
