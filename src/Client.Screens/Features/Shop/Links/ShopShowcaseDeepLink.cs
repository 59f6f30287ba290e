/*
 * Finds an offer by the number in the link and hands it on with the shelf of its category.
 * Validate makes the same lookup first, so an unknown id ends there.
 */
namespace Vantro.Client.DeepLinking;

/// <summary>Leads to one offer.</summary>
public class ShopShowcaseDeepLink : BaseDeepLink
{
    [Stored] BundleGroupConfigList _bundleGroupConfig = null!;

    /// <summary>A link that starts the game comes before the offers.</summary>
    public override bool IsReady => !ShopSceneManager.Instance.IsFetchingOffers;

    public override ValidationResult Validate(object? parameter) =>
        !ValidateSerializedData() || ParameterType != ParameterType.Long || parameter is not long id ? ValidationResult.SerializedDataInvalid
        : ShopSceneManager.Instance.GetBundleWithId(id) == null ? ValidationResult.DataDoesNotExist : ValidationResult.Ok;

    public override SectionData GetSectionData(object? parameter)
    {
        // The cast needs the long that Validate has checked. The offer is looked up anew and may
        // be gone by now, so its category is read with a null test.
        var offer = ShopSceneManager.Instance.GetBundleWithId((long)parameter!);
        return new SectionData
        {
            Section = SectionID,
            Parameter = new ShopDeeplinkParams { BundleId = (long)parameter!, Bundle = offer, Config = _bundleGroupConfig.GetBundleGroupForCategory(offer?.Category ?? "") }
        };
    }
}
