namespace Vantro.Orvex.Factions;

public enum FactionsStoreLoadingState
{
    Loading, Loaded, LoadingFailed
}
