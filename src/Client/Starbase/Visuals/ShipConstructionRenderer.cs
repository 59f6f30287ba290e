/*
 * Keeps the hull of the first ship construction job standing at _shipLocation, or shows _frames
 * when there is none. Enabling and each job update run UpdateShipRender, which shows the standing
 * hull again if its art id is unchanged and otherwise loads another. SpawnShip then ends the load
 * and puts the hull in place, either at once or when the resource reports completion. Disabling
 * only cancels a load; a hull already standing is kept for the next time.
 */
using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows the hull that is being built in the station's shipyard.</summary>
public class ShipConstructionRenderer : Behaviour
{
    const long NoShip = -1;

    [Stored] Transform _shipLocation;

    /// <summary>What lies in the yard as long as no ship is ordered.</summary>
    [Stored] SceneObject _frames;

    /// <summary>
    /// Set only while a load is pending. SpawnShip and StopLoading clear it, so null doesn't mean
    /// that the yard is empty.
    /// </summary>
    AssetBundleResource? _activeShipResource;
    SceneObject? _activeShipInstance;
    long _activeArtId = NoShip;

    protected override void OnEnabled()
    {
        Hear(ref JobEvents.UserJobsUpdatedEvent, UpdateShipRender);
        UpdateShipRender();
    }

    protected override void OnDisabled()
    {
        // _activeArtId stays, but without an instance it doesn't count as a match, so the next
        // enabling starts the load again.
        StopLoading();
    }

    protected override void OnDestroyed() => DestroyActiveShip();

    void UpdateShipRender()
    {
        var ordered = Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).FirstOrDefault()?.ShipConstructionParams;
        _frames.SetActive(ordered == null);
        if (ordered is not { } construction)
        {
            SetShipActive(false);
            return;
        }

        var artId = SpecManager.Instance.GetArtId(construction.ReferenceId);
        if (artId == _activeArtId && _activeShipInstance != null)
        {
            SetShipActive(true);
            return;
        }

        _activeArtId = artId;
        DestroyActiveShip();
        if (FindShip(artId) is not { } definition)
            return;

        var resource = definition.StarbaseInteriorOverride.IsEmpty ? definition.Resource : definition.StarbaseInteriorOverride;
        // The same hull is already on its way, so its load and subscription are left as they are.
        if (resource == _activeShipResource)
            return;

        StopLoading();
        _activeShipResource = resource;
        // Read before Load, so that both checks below agree: either the event spawns the hull or
        // the direct call does, not both.
        var wasLoaded = resource.IsLoaded;
        if (!wasLoaded)
            resource.DidCompleteLoadEvent += SpawnShip;
        resource.Load(null, SceneObject, false);
        if (wasLoaded)
            SpawnShip(resource);
    }

    static ShipDefinition? FindShip(long artId)
    {
        var ships = Hub.AssetBundles.AssetLookup;
        if (ships.FindDefinition<ShipDefinition>(artId) is { } found)
            return found;

        Debug.LogErrorFormat("Missing ship definition in catalogue for id: {0}", artId);
        return ships.FindDefinition<ShipDefinition>(ShipsIndex.FallbackKey);
    }

    void SpawnShip(AssetBundleResource shipResource)
    {
        StopLoading();
        if (!IsActiveAndEnabled || shipResource.LoadedResource is not SceneObject template)
            return;

        DestroyActiveShip();
        _activeShipInstance = Instantiate(template, _shipLocation);
    }

    void StopLoading()
    {
        if (_activeShipResource != null)
            _activeShipResource.DidCompleteLoadEvent -= SpawnShip;
        _activeShipResource = null;
    }

    void SetShipActive(bool active)
    {
        if (_activeShipInstance != null)
            _activeShipInstance!.SetActive(active);
    }

    void DestroyActiveShip()
    {
        if (_activeShipInstance != null)
            Destroy(_activeShipInstance);
        _activeShipInstance = null;
    }
}
