namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to a hull, with its model on a stage. The way back leads to the same hull.</summary>
public class ShipConstructionDetailsSectionDirector : SceneAssetPreloadSectionDirector
{
    ShipConstructionDetailsInventoryItem? _casterContext;

    protected override void OnUpdate() => _casterContext?.DirtyFlagsObservable.TriggerReactiveEvent();

    protected override object? InitializeLocalContext(SectionStorage storage) => _casterContext = ShipConstructionDetailsInventoryItem.ForSection(storage, MySectionId);
}
