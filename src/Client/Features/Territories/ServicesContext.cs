namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A service of a territory, and whose that is.</summary>
/// <param name="owner">Null as long as nothing is known of it. One that nobody holds has an owner, too, who is nobody.</param>
/// <param name="takeover">Null when nobody fights for it.</param>
public class ServicesContext(TerritoryOwner? owner, TerritoryTakeover? takeover, TerritoryCaptureServiceData service) : IReactiveObservable
{
    public TerritoryOwner? TerritoryOwner => owner;
    public TerritoryTakeover? TerritoryTakeover => takeover;
    public TerritoryCaptureServiceData TerritoryCaptureServiceData => service;

    /// <summary>What changes of the service.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable => service.DirtyFlagsObservable;
}
