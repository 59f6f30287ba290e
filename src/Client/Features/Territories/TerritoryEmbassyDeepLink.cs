using Vantro.Client.Sections;
using Vantro.Orvex.TerritoryCapture;

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the embassy of a territory, by its id.</summary>
public class TerritoryEmbassyDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object parameter) =>
        Check<long>(parameter, static id => TerritoryCaptureManager.Instance.TryGetTerritory(id, out _), SectionID.TerritoryCapture_Embassy);
}
