/*
 * Fills one reward line from its context: text, picture, colour state and tooltip. SetWidgetData
 * branches on whether the line carries a buff spec and on whether its item is known, and releasing
 * the context drops the nested picture.
 */
namespace Vantro.Orvex.Loyalty;

/// <summary>A line of what a tier brings. An effect tells more about itself.</summary>
public class LoyaltyTierRewardWidget : Widget<LoyaltyTierRewardWidgetContext>
{
    public const string ColorStateAnimatorName = "FullColour";

    static readonly int FullColour = NameHash.Of(ColorStateAnimatorName);

    [Stored] TextLocalizer _rewardDescription;
    [Stored] Animator _animator;
    [Stored] LoyaltyLocaleSettings _loyaltyLocaleSettings;
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored] InventoryItemInfoWidget _picture;

    protected override void OnAboutToReleaseContext() => _picture.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // Both numbers are narrowed from long to int; the index counts from 1, so the second line
        // of tier 3 gives 3 and 2.
        var (tier, index, effect) = ((int)m_context.LoyaltyTier, (int)m_context.LocaId, m_context.LoyaltyBuffRewardCollectionsSpec);
        _rewardDescription.SetContext(effect == null
            ? _loyaltyLocaleSettings.GetGenericRewardDescriptionLocaleTextContext(tier, index)
            : _loyaltyLocaleSettings.GetBuffCollectionDescriptionLocaleTextContext(tier, index, effect));
        _picture.SceneObject.SetActive(m_context.Thing != null);
        _picture.Present(null, m_context.Thing);
        // Tiers already reached get full colour, claimed or not; LockedState and NextReward go
        // without.
        _animator.SetBoolSafe(FullColour, m_context.LoyaltyTierWidgetState is not (LoyaltyTierWidgetState.LockedState or LoyaltyTierWidgetState.NextReward));
        _tooltipTrigger.SetShown(effect != null);
        if (effect != null)
            _tooltipTrigger.Description = _loyaltyLocaleSettings.GetBuffCollectionDetailedDescriptionLocaleTextContext(tier, index, effect);
    }
}
