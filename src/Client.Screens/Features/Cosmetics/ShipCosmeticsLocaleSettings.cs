namespace Vantro.Orvex.Cosmetics;

/// <summary>The texts about the looks of ships.</summary>
public class ShipCosmeticsLocaleSettings : LocaleSettings
{
    /// <summary>The tab of the cloaks.</summary>
    public const int CloakingIndex = 2;

    const string Cosmetics = "ship_cosmetics";

    /// <summary>What is owned by the editor of the asset stays when the others are made anew.</summary>
    [Stored] LocaleTextContext _unlockedTooltipHeaderContext = new("ship_cosmetics_unlocked_title", Cosmetics);
    [Stored] LocaleTextContext _unlockedTooltipDescriptionContext = new("ship_cosmetics_unlocked_body", Cosmetics);
    [Stored] LocaleTextContext _unlockedCloakingTooltipHeaderContext = new("ship_cosmetics_unlocked_title", Cosmetics);
    [Stored] LocaleTextContext _unlockedCloakingTooltipDescriptionContext = new("ship_cosmetics_unlocked_cloak_body", Cosmetics);

    [Stored] LocaleTextContext _abilityContext = new("ship_cosmetics_ability", Cosmetics);

    [Stored] string _cosmeticItemArtSignature = "";
    [Stored] LocaleTextContext _shipCosmeticsResearchInfoTitleContext = null!;
    [Stored] LocaleTextContext _shipCosmeticsResearchInfoBodyContext = null!;
    [Stored] LocaleTextContext _shipCosmeticsPreviewInfoTitleContext = null!;
    [Stored] LocaleTextContext _shipCosmeticsPreviewInfoBodyContext = null!;
    [Stored] LocaleTextContext _shipCosmeticsPreviewInfoBodyHasHullContext = null!;
    [Stored] LocaleTextContext _shipCosmeticsPreviewInfoBodyNoHullContext = null!;
    [Stored] LocaleTextContext _shipManagementTitleContext = null!;
    [Stored] LocaleTextContext _shipNameContext = null!;
    [Stored] LocaleTextContext _hullSkinTitleContext = null!;
    [Stored] LocaleTextContext _projectileSkinTitleContext = null!;
    [Stored] LocaleTextContext _researchProjectNameSignatureContext = null!;
    [Stored] LocaleTextContext _appliedCosmeticsTooltipContext = null!;
    [Stored] LocaleTextContext _applyCosmeticButtonLabelContext = null!;
    [Stored] LocaleTextContext _cosmeticAppliedButtonLabelContext = null!;
    [Stored] LocaleTextContext _cloakingAutoAssignTextContext = null!;
    [Stored] LocaleTextContext _genericAutoAssignTextContext = null!;

    public ShipCosmeticsLocaleSettings()
    {
        var message = "";
        GenerateIdsInternal(ref message);
    }

    /// <summary>{0} is the number of the picture.</summary>
    public string CosmeticItemArtSignature => _cosmeticItemArtSignature;
    public LocaleTextContext ShipCosmeticsResearchInfoTitleContext => _shipCosmeticsResearchInfoTitleContext;
    public LocaleTextContext ShipCosmeticsResearchInfoBodyContext => _shipCosmeticsResearchInfoBodyContext;
    public LocaleTextContext ShipCosmeticsPreviewInfoTitleContext => _shipCosmeticsPreviewInfoTitleContext;
    public LocaleTextContext ShipCosmeticsPreviewInfoBodyContext => _shipCosmeticsPreviewInfoBodyContext;

    /// <summary>Gets the name of the only ship that can wear it.</summary>
    public LocaleTextContext ShipCosmeticsPreviewInfoBodyHasHullContext => _shipCosmeticsPreviewInfoBodyHasHullContext;
    public LocaleTextContext ShipCosmeticsPreviewInfoBodyNoHullContext => _shipCosmeticsPreviewInfoBodyNoHullContext;

    /// <summary>{0} is the fleet's index.</summary>
    public LocaleTextContext ShipManagementTitleContext => _shipManagementTitleContext;
    public LocaleTextContext ShipNameContext => _shipNameContext;
    public LocaleTextContext HullSkinTitleContext => _hullSkinTitleContext;
    public LocaleTextContext ProjectileSkinTitleContext => _projectileSkinTitleContext;
    public LocaleTextContext ResearchProjectNameSignatureContext => _researchProjectNameSignatureContext;

    /// <summary>{0} is how many looks it lists; each is a title and a name.</summary>
    public LocaleTextContext AppliedCosmeticsTooltipContext => _appliedCosmeticsTooltipContext;
    public LocaleTextContext ApplyCosmeticButtonLabelContext => _applyCosmeticButtonLabelContext;
    public LocaleTextContext CosmeticAppliedButtonLabelContext => _cosmeticAppliedButtonLabelContext;
    public LocaleTextContext UnlockedTooltipHeaderContext => _unlockedTooltipHeaderContext;
    public LocaleTextContext UnlockedTooltipDescriptionContext => _unlockedTooltipDescriptionContext;
    public LocaleTextContext UnlockedCloakingTooltipHeaderContext => _unlockedCloakingTooltipHeaderContext;
    public LocaleTextContext UnlockedCloakingTooltipDescriptionContext => _unlockedCloakingTooltipDescriptionContext;

    /// <summary>{0} is an ability, {1} what it does.</summary>
    public LocaleTextContext AbilityContext => _abilityContext;

    public LocaleTextContext GetAutoAssignTextContext(int tabIndex) => tabIndex == CloakingIndex ? _cloakingAutoAssignTextContext : _genericAutoAssignTextContext;

    protected sealed override bool GenerateIdsInternal(ref string message)
    {
        _cosmeticItemArtSignature = "cosmetic/item_{0}";
        _shipCosmeticsResearchInfoTitleContext = new("ship_cosmetics_research_info_title", Cosmetics);
        _shipCosmeticsResearchInfoBodyContext = new("ship_cosmetics_research_info_body", Cosmetics);
        _shipCosmeticsPreviewInfoTitleContext = new("ship_cosmetics_preview_info_title", Cosmetics);
        _shipCosmeticsPreviewInfoBodyContext = new("ship_cosmetics_preview_info_body", Cosmetics);
        _shipCosmeticsPreviewInfoBodyHasHullContext = new("ship_cosmetics_preview_hashull_body", Cosmetics);
        _shipCosmeticsPreviewInfoBodyNoHullContext = new("ship_cosmetics_preview_nohull_body", Cosmetics);
        _shipManagementTitleContext = new("ship_management_title_{0}", "ship_management");
        _shipNameContext = new("ship_name_{0}", "ships");
        _hullSkinTitleContext = new("ship_cosmetics_hull_skin_title", Cosmetics);
        _projectileSkinTitleContext = new("ship_cosmetics_projectile_skin_title", Cosmetics);
        _researchProjectNameSignatureContext = new("research_project_name_{0}", "research");
        _appliedCosmeticsTooltipContext = OfLabel("ship_cosmetic_tooltip_{0}");
        _applyCosmeticButtonLabelContext = OfLabel("ship_cosmetics_apply_button");
        _cosmeticAppliedButtonLabelContext = OfLabel("ship_cosmetics_applied_button");
        _cloakingAutoAssignTextContext = new("ship_cosmetic_cloak_explanation", Cosmetics);
        _genericAutoAssignTextContext = new("ship_cosmetic_generic_explanation", Cosmetics);
        message = "[ShipCosmeticsLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "[ShipCosmeticsLocaleSettings] ExportIdsInternal text generation is successful";
        return true;
    }

    static LocaleTextContext OfLabel(string identifier) => new(identifier, Cosmetics, true, false, true, false, 2);
}
