namespace Vantro.Client.DeepLinking;

/// <summary>Tells the player that a link leads nowhere, and leads home.</summary>
public class ExteriorFallbackDeepLink : BaseDeepLink
{
    [Stored] MessageBoxContext _context = null!;

    public override ValidationResult Validate(object? parameter) => ValidationResult.Ok;

    public override SectionData GetSectionData(object? parameter) => new() { Section = SectionID.Starbase_Exterior };

    public override bool Trigger(object? parameter)
    {
        _context.OnSelection = _ => Hub.SectionManager.TriggerSectionChange(GetSectionData(parameter));
        MessageBox.Show(_context);
        return true;
    }
}
