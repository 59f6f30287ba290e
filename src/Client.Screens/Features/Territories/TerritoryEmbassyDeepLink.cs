namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the embassy of a territory.</summary>
public class TerritoryEmbassyDeepLink() : TerritoryDeepLink(SectionID.TerritoryCapture_Embassy);
