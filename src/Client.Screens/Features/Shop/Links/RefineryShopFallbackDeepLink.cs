namespace Vantro.Client.DeepLinking;

/// <summary>Tells a player without a refinery to build one.</summary>
public class RefineryShopFallbackDeepLink : BaseDeepLink
{
    [Stored] MessageBoxContext _context = null!;

    public override ValidationResult Validate(object? parameter) => StarbaseManager.Instance.HasRefinery ? ValidationResult.NoFallbacks : ValidationResult.Ok;

    public override bool Trigger(object? parameter)
    {
        MessageBox.Show(_context);
        return true;
    }
}
