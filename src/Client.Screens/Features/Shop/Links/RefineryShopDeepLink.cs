namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the refinery, once the station has one.</summary>
public class RefineryShopDeepLink : ShopDeepLink
{
    internal static bool HasRefinery => StarbaseManager.Instance.GetRefineryModuleData() is { CurrentLevel: >= 1 };

    public override ValidationResult Validate(object? parameter) => HasRefinery ? base.Validate(parameter) : ValidationResult.NotAllowed;
}
