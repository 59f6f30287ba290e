using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// What the player owns of each resource. There is one object for each, made when somebody first asks for it, whose amount changes: hold on to
/// it, and listen to its <see cref="ResourceData.OnUpdateEvent"/>.
/// </summary>
public partial class ResourcesService(ServerContext ctx) : GSService(ctx)
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    readonly Dictionary<long, HudResourceData> _resourceCaps = new();
    readonly Dictionary<long, MutableResourceData> _clientPlayerResourcesIndex = new();
    readonly List<ResourceData> _hardCurrencies = new();

    SpecService? SpecService => field ??= Services?.GetService<SpecService>();

    public IDictionary<long, ResourceSpec> GetResourceSpecs() => SpecService?.GetResourceSpecs() ?? new Dictionary<long, ResourceSpec>();
    public ResourceSpec? GetResourceSpec(long resourceId) => SpecService?.GetResourceSpec(resourceId);
    public ResourceConfig? GetResourcesConfig() => SpecService?.GetResourceConfig();

    /// <summary>False for a resource that the game doesn't know. One that the player never had counts 0.</summary>
    public bool TryGetResourceByID(long resourceId, [NotNullWhen(true)] out ResourceData? resourceData)
    {
        resourceData = GetOrCreate(resourceId);
        if (resourceData is null)
            Debug.LogErrorFormat("Unable to find resource with ID {0}! (count {1}) ", resourceId, _clientPlayerResourcesIndex.Count);
        return resourceData is not null;
    }

    /// <summary>False, and 0, for a resource without a limit.</summary>
    public bool TryGetResourceCap(long resourceId, out long maxAmount)
    {
        maxAmount = _resourceCaps.TryGetValue(resourceId, out var capped) ? capped.MaxAmount : 0;
        return capped != null;
    }

    public IEnumerable<ResourceData> GetAllPlayerResources() => _clientPlayerResourcesIndex.Values;

    /// <summary>Throws for a resource that nobody has heard of yet.</summary>
    public List<ResourceData> GetResourcesByID(IList<long> resourceIds) => resourceIds.Select(id => _clientPlayerResourcesIndex.TryGetValue(id, out var resource)
        ? (ResourceData)resource
        : throw new KeyNotFoundException($"Unable to find resource with ID {id}!")).ToList();

    public List<ResourceData> GetResourcesByType(ResourceSubtype type) =>
        _clientPlayerResourcesIndex.Values.Where(resource => resource.ResourceType == type).ToList<ResourceData>();

    /// <summary>The money that buys everything; null before the static tables have come.</summary>
    public ResourceData? GetMainHardCurrency() => GetHardCurrencyResources().FirstOrDefault();

    public IList<ResourceData> GetHardCurrencyResources()
    {
        if (_hardCurrencies.Count > 0)
            return _hardCurrencies;

        if (GetResourcesConfig() is not { } config)
            Debug.LogErrorFormat(LogGroup, "[RESOURCE SERVICE] Cannot build hard currencies due to missing resource configuration");
        else if (GetOrCreate(config.HardCurrencyId) is { } currency)
            _hardCurrencies.Add(currency);
        else
            Debug.LogErrorFormat(LogGroup, "[RESOURCE SERVICE] Cannot build hard currencies due to missing hard resource spec");
        return _hardCurrencies;
    }

    /// <summary>What the bar at the top shows, of what the player has.</summary>
    /// <param name="softOnly">Leaves out what is no money.</param>
    public List<ResourceData> GetDefaultHUDResources(bool softOnly, int generation, bool ignoreGeneration)
    {
        if (GetResourcesConfig() is { } config)
            return config.PrimaryResources
                .Select(id => _clientPlayerResourcesIndex.GetValueOrDefault(id)).OfType<ResourceData>()
                .Where(resource => IsResourceValid(resource, softOnly, generation, ignoreGeneration))
                .ToList();

        Debug.LogErrorFormat(LogGroup, "[RESOURCE SERVICE] Cannot build hud currencies due to missing resource configuration");
        return [];
    }

    /// <inheritdoc cref="GetDefaultHUDResources"/>
    public List<HudResourceData> GetDefaultHUDResourcesWithCaps(bool softOnly, int generation, bool ignoreGeneration)
    {
        var capped = new List<HudResourceData>();
        foreach (var resource in GetDefaultHUDResources(softOnly, generation, ignoreGeneration))
        {
            if (_resourceCaps.TryGetValue(resource.ID, out var hudResource))
                capped.Add(hudResource);
            else
                Debug.LogErrorFormat(LogGroup, "[RESOURCES SERVICE] Cannot find capped hud currency with id {0} ", resource.ID);
        }

        return capped;
    }

    /// <summary>Leaves out what the game doesn't know.</summary>
    public List<HudResourceData> GetHudResourceData(List<long> resourceIds) => resourceIds
        .Select(id => TryGetResourceByID(id, out var resource) ? new HudResourceData(resource) : null)
        .OfType<HudResourceData>()
        .ToList();

    public bool IsResourceValid(ResourceData? resourceData, bool softOnly, int generation, bool ignoreGeneration) => resourceData is not null
        && (!softOnly || resourceData.ResourceType == ResourceSubtype.Soft)
        && (ignoreGeneration || resourceData.Generation == generation);

    protected override void RegisterEvents(ServerContext ctx) => Models.RegisterModelListener<PlayerResources>(OnResourcesUpdated);

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<PlayerResources>(OnResourcesUpdated);

    /// <summary>What a message doesn't name stays as it is.</summary>
    void OnResourcesUpdated(GSModel model)
    {
        if (GetResourceSpecs().Count == 0)
            return;

        var update = (PlayerResources)model;
        ErrorReporter?.LeaveBreadcrumb($"[ResourcesService] ResourcesUpdate begin - num {update.Resources.Count}");
        foreach (var (id, amount) in update.Resources)
        {
            // A server that is newer than our tables may know more.
            if (GetOrCreate(id) is not { } resource)
                continue;

            resource.UpdateAmount(amount);
            if (!update.ResourceCaps.TryGetValue(id, out var cap))
                continue;
            if (!_resourceCaps.TryGetValue(id, out var capped))
                _resourceCaps.Add(id, capped = new HudResourceData(resource, cap));
            capped.RefreshProgressData(cap);
        }

        ErrorReporter?.LeaveBreadcrumb("[ResourcesService] TriggerChangedEvent");
        ResourcesEvents.TriggerResourcesChangedEvent(update);
        ErrorReporter?.LeaveBreadcrumb("[ResourcesService] ResourcesUpdate end");
    }

    MutableResourceData? GetOrCreate(long resourceId)
    {
        if (!_clientPlayerResourcesIndex.TryGetValue(resourceId, out var resource) && GetResourceSpec(resourceId) is { } spec)
            _clientPlayerResourcesIndex.Add(resourceId, resource = new MutableResourceData(spec, 0));
        return resource;
    }
}
