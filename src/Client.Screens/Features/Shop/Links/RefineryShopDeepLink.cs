namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the refinery, once the station has one.</summary>
public class RefineryShopDeepLink : ShopDeepLink
{
    public override ValidationResult Validate(object? parameter) => StarbaseManager.Instance.HasRefinery ? base.Validate(parameter) : ValidationResult.NotAllowed;
}
