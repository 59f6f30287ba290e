namespace Vantro.Client.DeepLinking;

/// <summary>Leads to where an alliance decides whether it fights for a territory.</summary>
public class JoinTakeoverDeepLink() : TerritoryDeepLink(SectionID.TerritoryCapture_JoinTakeover);
