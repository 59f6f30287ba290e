namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a screen about one territory, by its id.</summary>
public abstract class TerritoryDeepLink(SectionID section) : BaseDeepLink
{
    /// <summary>A link that starts the game comes before the territories.</summary>
    public override bool IsReady => !TerritoryCaptureManager.Instance.TerritoriesRequested;

    public override ValidationResult Validate(object? parameter) =>
        Check<long>(parameter, static id => TerritoryCaptureManager.Instance.TryGetTerritory(id, out _), section);
}
