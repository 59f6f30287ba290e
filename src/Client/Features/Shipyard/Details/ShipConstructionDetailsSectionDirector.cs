#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Inventories;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to a hull, with its model on a stage. Who comes back finds the hull that he left.</summary>
public class ShipConstructionDetailsSectionDirector : SceneAssetPreloadSectionDirector
{
    ShipConstructionDetailsInventoryItem? _casterContext;

    protected override void OnCreated()
    {
        base.OnCreated();
        OnSceneInstanceSet += PlaceScene;
    }

    protected override void OnDestroyed()
    {
        OnSceneInstanceSet -= PlaceScene;
        base.OnDestroyed();
    }

    protected override void OnUpdate() => _casterContext?.DirtyFlagsObservable.TriggerReactiveEvent();

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs switch
        {
            InventorySectionContext { CurrentInventoryItem: { } current } => new ShipConstructionDetailsInventoryItem(current),
            ShipConstructionDetailsInventoryItem details => details,
            InventoryItem item => new ShipConstructionDetailsInventoryItem(item),
            _ => _casterContext
        };
        if (context == null)
        {
            _casterContext = storage.GetState(MySectionId) as ShipConstructionDetailsInventoryItem;
            if (_casterContext == null)
                Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "ShipConstructionDetailsSectionDirector – Cannot change over to {0} as the data passed is null or not of type {1}! Returning null.",
                    MySectionId, nameof(InventoryItem));
            return _casterContext;
        }

        _casterContext = context;
        context.SetSyntheticFleet();
        storage.SetState(MySectionId, context);
        return context;
    }

    void PlaceScene() => _sceneInstance.Transform.Position = ShipStage.Place;
}
