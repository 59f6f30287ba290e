using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>Gathers what happened to the modules of a station. While paused it keeps all of it.</summary>
public class StarbaseEventContainer
{
    readonly EventBatch<ModuleData> _moduleDataChanged = new();
    readonly EventBatch<ModuleData> _moduleDataUpgraded = new();
    readonly EventBatch<Harvest> _resourcesHarvested = new();

    public bool IsPaused;

    /// <summary>Modules that have risen, and of which nobody has been told yet.</summary>
    public IReadOnlyList<ModuleData> Upgraded => _moduleDataUpgraded.Waiting;

    public void AddModuleDataChanged(ModuleData moduleData)
    {
        if (moduleData != null)
            _moduleDataChanged.AddOnce(moduleData);
    }

    public void AddModuleDataUpgraded(ModuleData moduleData)
    {
        if (moduleData != null)
            _moduleDataUpgraded.AddOnce(moduleData);
    }

    /// <summary>Is announced at once, with all that waits.</summary>
    public void AddResourcesHarvested(ModuleData moduleData, ResourceData resourceData)
    {
        if (moduleData == null)
            return;

        _resourcesHarvested.AddOnce(new Harvest(moduleData, resourceData));
        FireEvents();
    }

    public void FireEvents()
    {
        if (IsPaused)
            return;

        if (_moduleDataChanged.TryTake(out var changed))
            changed.ForEach(static module => module.PublishChanges());
        if (_moduleDataUpgraded.TryTake(out var upgraded))
            upgraded.ForEach(static module => module.TriggerUpgrade());
        if (_resourcesHarvested.TryTake(out var harvested))
            harvested.ForEach(static harvest => StarbaseEvents.TriggerResourceHarvestedEvent(harvest.Module, harvest.Resource));
    }

    public void Clear()
    {
        _moduleDataChanged.Clear();
        _moduleDataUpgraded.Clear();
        _resourcesHarvested.Clear();
    }

    /// <summary>Only the first harvest of a module counts until it is announced.</summary>
    readonly record struct Harvest(ModuleData Module, ResourceData Resource)
    {
        public bool Equals(Harvest other) => Module.Equals(other.Module);
        public override int GetHashCode() => Module.GetHashCode();
    }
}
