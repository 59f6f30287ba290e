using System.Linq;
using static Vantro.OrvexServer.Models.ResearchProject;

namespace Vantro.Orvex.Cosmetics;

/// <summary>A look that can be researched: its picture, its name and its price, or that the player has it.</summary>
public class CosmeticResearchProjectWidget : Widget<CosmeticResearchProjectContext>
{
    const int ProjectNotResearchedState = 0;
    const int ProjectResearchedState = 4;
    const int Changes = DirtyFlagsConsts.ResearchStatus | DirtyFlagsConsts.Level | DirtyFlagsConsts.JobStatus;

    static readonly int ResearchState = NameHash.Of("ResearchState");
    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int IsHidden = NameHash.Of("IsHiddenResearchInfoNode");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _nameLocalizer;
    [Stored] ImageResourceLoader _cosmeticImageLoader;
    [Stored] ResourceWidget _primaryResourceCostWidget;

    /// <summary>Marks what the player can have now.</summary>
    [Stored] NotificationPipWidget _pipWidget;

    protected override void OnDidBindContext()
    {
        Hear(m_context.ResearchProject.DirtyFlagsObservable, OnProjectChanged);
        UpdateState();
    }

    protected override void OnAboutToReleaseContext()
    {
        _cosmeticImageLoader.Clear(false);
        _primaryResourceCostWidget.Drop();
    }

    void OnProjectChanged(int dirtyFlags)
    {
        if ((dirtyFlags & Changes) == 0)
            return;

        m_context.EvaluateCosmeticResearch();
        UpdateState();
    }

    void UpdateState()
    {
        var project = m_context.ResearchProject;
        _animator.SetBoolSafe(IsHidden, project.IsSynthetic);
        (_pipWidget.ControlledByPipManager, _pipWidget.IconType, _pipWidget.Count) = (false, PipNotificationIconType.ExclamationMark, CosmeticResearchProjectContext.CanResearch(project) ? 1 : 0);
        if (m_context.Cosmetic is not { } cosmetic)
            return;

        if (ShipCosmeticsUtils.TryGetShipCosmeticArt(cosmetic.Slot, cosmetic.IdRefs.ArtId, out var picture))
            _cosmeticImageLoader.Set(picture, false);
        _nameLocalizer.SetIdentifierParams(project.IdRefs.LocaId);
        _animator.SetIntegerSafe(ResearchState, project.IsMaxLevel ? ProjectResearchedState : ProjectNotResearchedState);
        _animator.SetIntegerSafe(Rarity, m_context.Rarity);
        var price = project.IsMaxLevel ? null : ShipCosmeticsUtils.GetCosmeticResearchUpgradePrimaryCost(project.GetActionCost(ActionType.Upgrade)?.ToList());
        _primaryResourceCostWidget.SetShown(price != null);
        _primaryResourceCostWidget.Present(null, price?.Cost);
    }
}
