/*
 * Wraps one research project for its row in a faction's list and links the two through events. The
 * row calls ShowInfoPanel, which reaches the list's context; in the other direction, the list's
 * controller calls TriggerPurchaseAnimation, which reaches the row. The properties read the
 * project afresh on each access, so they follow its changes.
 */
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Factions;

/// <summary>A project that a faction sells, level by level.</summary>
public class FactionResearchProjectContext(ResearchProject researchProject)
{
    public HubEvent<ResearchProject, Vector3> OnInfoPanelRequestedEvent;
    public HubEvent OnTriggerPurchaseAnimationEvent;

    public ResearchProject ResearchProject => researchProject;

    /// <summary>Null for a project without effects.</summary>
    public BuffData? BuffData => researchProject.Buffs.FirstOrDefault();
    public int MaxLevel => researchProject.MaxLevel;
    /// <summary>
    /// One unmet requirement is enough to lock; a null or empty list leaves the project unlocked.
    /// </summary>
    public bool IsLocked => researchProject.IncomingRequirements?.Exists(static requirement => !requirement.IsMet) == true;
    public bool IsResearchComplete => researchProject.GetActionStatus(ActionType.Upgrade) == ActionStatus.Disabled_Maximum;

    public void CreateContext() => Hub.ResearchManager.ResolveReferences(researchProject);

    /// <param name="position">Where it was asked for.</param>
    public void ShowInfoPanel(Vector3 position) => OnInfoPanelRequestedEvent.Raise(researchProject, position);

    public void TriggerPurchaseAnimation() => OnTriggerPurchaseAnimationEvent.Raise();
}
