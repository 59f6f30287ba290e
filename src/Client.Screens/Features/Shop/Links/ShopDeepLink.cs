/*
 * Turns a link into a visit to one shelf, given as an index into a stored list. Validate has to
 * pass before Trigger or GetSectionData, as both read BundleConfig, which needs an index within
 * the list. Trigger leaves the move to the base class, or swaps the shelf in the shared context
 * when its section is already open.
 */
namespace Vantro.Client.DeepLinking;

/// <summary>Leads to one shelf of the shop.</summary>
public class ShopDeepLink : BaseDeepLink
{
    [Stored] BundleGroupConfigList _bundleGroupConfig = null!;

    /// <summary>The place of the shelf in that list.</summary>
    [Stored] int _bundleGroupConfigIndex = -1;

    public BundleGroupConfig BundleConfig => _bundleGroupConfig[_bundleGroupConfigIndex];

    public bool IsShopDeepLink => SectionID is SectionID.Shop or SectionID.Shop_List or SectionID.Shop_MainFactions or SectionID.Shop_Refining_List or SectionID.Shop_Summary
        or SectionID.Shop_Reveal or SectionID.Shop_AllianceChests or SectionID.Tournament_Group_Selection;

    public override ValidationResult Validate(object? parameter)
    {
        // The shelf is fixed by the stored data, so a link that declares a parameter is refused.
        if (!ValidateSerializedData() || ParameterType != ParameterType.None)
            return ValidationResult.SerializedDataInvalid;
        if (!IsShopDeepLink)
            return ValidationResult.SectionIDInvalid;
        // With three shelves 0 to 2 pass; the default of -1 fails.
        return _bundleGroupConfigIndex >= 0 && _bundleGroupConfigIndex < _bundleGroupConfig.Count ? ValidationResult.Ok : ValidationResult.SerializedDataInvalid;
    }

    /// <summary>Whoever is in the shop already only turns to the shelf.</summary>
    public override bool Trigger(object? parameter)
    {
        if (SectionManager.IsChanging || !SectionID.IsCurrent)
            return base.Trigger(parameter);
        // False, with the open shelf unchanged, when the section has no context, no shelves yet,
        // or not this one.
        if (ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID) is not { } shop || shop.SupportedBundleGroups == null || !shop.SupportedBundleGroups.Contains(BundleConfig))
            return false;

        shop.BundleGroup = BundleConfig;
        return true;
    }

    public override SectionData GetSectionData(object? parameter) => new() { Section = SectionID, Parameter = BundleConfig };

    public override string ToString() => $"Uri: {UriPath}, ParameterType: {ParameterType}, SectionID: {SectionID} BundleGroupConfig: {BundleConfig}";
}
