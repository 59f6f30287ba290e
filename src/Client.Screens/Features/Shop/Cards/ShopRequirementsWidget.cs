/*
 * Shows at most one text, for the first requirement in the list that isn't met. Each redraw hides
 * the four texts, looks for that requirement and picks the text by its kind. If all are met,
 * nothing is shown. The faction text needs the most work, as it is put together from the localized
 * names of a rank and of the faction.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>Says what an offer still asks of the player: the first thing that lacks.</summary>
public class ShopRequirementsWidget : Widget<IReadOnlyList<ShopRequirement>>
{
    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] TextLocalizer _genericRequirementText;
    [Stored] TextLocalizer _simpleRequirementText;
    [Stored] TextLocalizer _cooldownRequirementText;
    [Stored] TextLocalizer _factionLockedRequirementText;

    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;

    /// <summary>
    /// A missing or empty list counts as met, and the out value is then null. Otherwise the order
    /// of the list decides which one is told.
    /// </summary>
    public bool AreRequirementsMet(out ShopRequirement? unmetShopRequirement) => (unmetShopRequirement = m_context?.FirstOrDefault(static requirement => !requirement.IsMet)) == null;

    /// <summary>What it said before of another offer goes first.</summary>
    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        foreach (var text in new[] { _genericRequirementText, _simpleRequirementText, _cooldownRequirementText, _factionLockedRequirementText })
            text.SetShown(false);
        if (AreRequirementsMet(out var unmet))
            return;

        switch (unmet)
        {
            // Tested before the types, so a faction or timer requirement that matches it gets the
            // generic text too.
            case { RequirementLocaleIdentifier: "" }:
                _genericRequirementText.SetShown(true);
                break;
            case FactionTierRequirement standing:
                SetFactionRequirement(standing);
                break;
            case BeforeTimerShopRequirement:
                _cooldownRequirementText.SetShown(true);
                break;
            case AfterTimerShopRequirement or NoItemsShopRequirement:
                SetSimpleShopRequirement(unmet);
                break;
            // Kinds of requirement that aren't named above end here, so a new one still shows a
            // text.
            default:
                _genericRequirementText.SetShown(true);
                break;
        }
    }

    void SetSimpleShopRequirement(ShopRequirement requirement)
    {
        _simpleRequirementText.SetShown(true);
        _simpleRequirementText.SetIdentifierParams(requirement.RequirementLocaleIdentifier);
    }

    void SetFactionRequirement(FactionTierRequirement standing)
    {
        _factionLockedRequirementText.SetShown(true);
        // Without a spec, or with a tier index outside the list, the rank becomes null and Say
        // looks it up with 0.
        var tiers = standing.FactionData.Spec?.Tiers;
        _factionLockedRequirementText.SetIdentifierParams(standing.RequirementLocaleIdentifier);
        _factionLockedRequirementText.SetTextParameters(Say(Texts.FactionsRankMessage, tiers?.ElementAtOrDefault((int)standing.RequiredTierIndex)?.IdRefs),
            Say(Texts.FactionsNameMessage, standing.FactionData.RefId));

        // Localizes at once, because the result goes into another text as a parameter.
        static string Say(LocaleTextContext text, IdRefs? about) => LocaleUtilities.Localize(new LocaleTextContext(text) { IdentifierParameters = [about?.LocaId ?? 0] }, false, false);
    }
}
