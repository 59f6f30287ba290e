using System;

namespace Vantro.Orvex.Universe;

/// <summary>Makes what is seen of a mine: by its resource, and by how much of it comes in an hour.</summary>
public class MineSpawnHandler : Behaviour
{
    const string MineFallbackID = "Resource_Crovanite";
    const float SecondsPerHour = 3600;
    const float MinutesPerHour = 60;

    [Stored] MineSpawnRatesConfig _spawnRates;

    AssetLookupManager AssetLookup => Hub.AssetBundles.AssetLookup;

    /// <param name="callback">Gets a new object, later where the model isn't loaded yet. It never comes when that fails.</param>
    public void GetMineInstance(MiningSlotData slotData, Action<SceneObject>? callback)
    {
        if (callback == null)
        {
            Debug.LogError("MinePooler -> GetMineInstance was called with null callback");
            return;
        }

        var isMine = slotData.SlotData.DockPointType == DockPointType.MINING;
        var spec = slotData.SlotResourceData?.Spec;
        var definition = AssetLookup.FindDefinitionWithFallbackID<MiningNodesDefinition>(isMine && spec != null ? spec.IdStr : MineFallbackID, MineFallbackID);
        if (definition == null)
            return;

        var isRich = slotData.Rate * SecondsPerHour > Threshold(slotData, isMine, spec);
        var model = isRich && !definition.ResourceHighRate.IsEmpty ? definition.ResourceHighRate : definition.Resource;
        if (model.LoadedResource is SceneObject loaded)
        {
            callback(CreateObject(loaded));
            return;
        }

        model.PriorityOverride = ResourceLoadPriority.Required;
        model.GetLoadedResource<SceneObject>(this, template => callback(CreateObject(template)), null, SceneObject);
    }

    public SceneObject CreateObject(SceneObject template) => Instantiate(template);

    float Threshold(MiningSlotData slot, bool isMine, ResourceSpec? spec)
    {
        if (!isMine)
            return (slot.SlotData.PointData?.CaptureNodeBasePoints ?? 0) * MinutesPerHour;
        return _spawnRates.GetThresholdSpawnRate(spec?.Id ?? -1);
    }
}
