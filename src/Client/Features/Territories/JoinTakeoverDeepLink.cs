using Vantro.Client.Sections;
using Vantro.Orvex.TerritoryCapture;

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to where an alliance decides whether it fights for a territory.</summary>
public class JoinTakeoverDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object parameter) =>
        Check<long>(parameter, static id => TerritoryCaptureManager.Instance.TryGetTerritory(id, out _), SectionID.TerritoryCapture_JoinTakeover);
}
