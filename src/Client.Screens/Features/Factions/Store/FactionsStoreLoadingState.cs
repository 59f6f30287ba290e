namespace Vantro.Orvex.Factions;

/// <summary>Templates know the numbers.</summary>
public enum FactionsStoreLoadingState
{
    Loading, Loaded, LoadingFailed
}
