/*
 * Works through the waiting ships: finds the asset of each, loads it, keeps one inactive template
 * per guid and copies that for the ship. A ship waits in the set until it is shown, turned away or
 * its load has failed. The record of shown ships holds the guid each of them uses, which is how
 * the unloading routine knows when a template has lost its last ship. Templates are counted in the
 * section's memory when they are made, and taken off that count when they are dropped.
 */
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Gives fleets the real models of their ships: each model is loaded once and copied, one ship a frame. Where memory is short only the player's
/// ships and the targets of armadas get one.
/// </summary>
public class SystemViewShipLoaderSystem : RuntimeSystem
{
    /// <summary>Stands for hulls without a model.</summary>
    const long FallbackShipId = 23;
    const int ShipMeshQuality = 1;
    const long NoSystem = -1;

    [Stored] SystemViewShipRuntimeSet _systemViewShipRuntimeSet = null!;
    [Stored] ShipSystemViewAssetUsage _shipAssetUsage = null!;

    /// <summary>Lets the engines burn by what a ship does.</summary>
    [Stored] AnimatorController _engines = null!;

    /// <summary>The models, by their ids.</summary>
    readonly Dictionary<string, Model> _models = new();
    readonly Dictionary<SystemViewShip, string> _loadedSystemShips = new();
    readonly List<SystemViewShip> _activeSystemShips = new();
    [AllowNull] SceneObject _loaderReference;

    /// <summary>Holds the originals asleep: what one gets when it wakes, its copies would have twice.</summary>
    [AllowNull] SceneObject _shelf;
    Routine? _unloading;
    long _activeSystemId = NoSystem;

    static ICoroutine Routines => Hub.Coroutine;
    static SystemSectionMemoryManager Memory => SystemSectionMemoryManager.Instance;

    public override void Initialize()
    {
        _loaderReference = AssetBundleResource.CreateTrackerObject();
        _loaderReference.Name = Name;
        _shelf = new SceneObject("shelf");
        _shelf.Transform.SetParent(_loaderReference.Transform);
        _shelf.SetActive(false);
        Hear(ref SystemEvents.ActiveSystemChangedEvent, SystemEventsOnActiveSystemChangedEvent);
        Hear(ref Memory.SectionMemoryThresholdReachedEvent, SectionMemoryThresholdReachedEventHandler);
    }

    public override void Update()
    {
        if (_systemViewShipRuntimeSet.Items.Count == 0)
            return;

        var isFull = Memory.IsSectionThresholdExceeded;
        // Backwards, so that RemoveAt moves only ships that have had their turn.
        for (var i = _systemViewShipRuntimeSet.Items.Count - 1; i >= 0; i--)
        {
            var ship = _systemViewShipRuntimeSet.Items[i];
            // Turned away are ships that have a model, have lost their parent, or are neither an
            // armada target nor the player's while memory is full. The asset is looked up last,
            // only for those that pass.
            if (ship == null || ship.Object != null || ship.Parent == null || isFull && !ship.IsArmadaAttackable && !ship.IsLocalPlayerShip ||
                !TryResolve(ship, out var scale, out var resource))
            {
                _systemViewShipRuntimeSet.RemoveAt(i);
                continue;
            }

            // The entry is made before anything has loaded, so that ships with the same guid share
            // one load and one template.
            if (!_models.TryGetValue(resource.Guid, out var model))
                _models.Add(resource.Guid, model = new Model(resource));
            if (model.Template != null)
            {
                // One copy ends the frame's work; ships further down keep their place and get
                // their turn in a later frame.
                _systemViewShipRuntimeSet.RemoveAt(i);
                Show(ship, model);
                return;
            }

            // Asked again in each frame until the template exists. The ship stays in the set even
            // when the load is done now, and is shown at a later pass.
            model.Resource.Load<SceneObject>(_loaderReference);
            if (model.Resource.LoadedResource is SceneObject loaded && loaded != null)
                AddShipToCache(model, loaded, scale, ship.IsArmadaAttackable);
            else if (model.Resource.HasFailed)
                _systemViewShipRuntimeSet.RemoveAt(i);
        }
    }

    public override void Destroy()
    {
        // Stopped first, as the routine works on the dictionaries that are emptied below.
        Routines.StopCoroutine(_unloading);
        _unloading = null;
        UnloadCache();
        _loadedSystemShips.Clear();
        if (_loaderReference != null)
            _loaderReference.DestroyWithAssets();
        _loaderReference = null;
    }

    /// <summary>The ships of the system on view that have their model. The list is filled anew at each call.</summary>
    public List<SystemViewShip> GetLoadedSystemShips()
    {
        _activeSystemShips.Clear();
        if (_activeSystemId >= 0)
        {
            foreach (var ship in _loadedSystemShips.Keys)
                if (ship.SystemId == _activeSystemId)
                    _activeSystemShips.Add(ship);
        }

        return _activeSystemShips;
    }

    /// <summary>The map is left: nothing more is loaded, and the originals go. Ships that are shown stay.</summary>
    public void UnloadCache()
    {
        _systemViewShipRuntimeSet.Clear();
        foreach (var model in _models.Values)
            Drop(model);
        _models.Clear();
    }

    static bool TryResolve(SystemViewShip ship, out float scale, [NotNullWhen(true)] out AssetBundleResource? resource)
    {
        (scale, resource) = (0.05f, null);
        // The ship's own asset may also change the scale. Without a usable one the fallback hull
        // is taken, its slim model before the full one; if that is missing too, the result is
        // false and Update turns the ship away.
        if (ship.TryGetShipAssetBundleResource(ref scale, ref resource) && resource is { IsEmpty: false })
            return true;

        var fallback = AssetDefinition.Find<ShipDefinition>(FallbackShipId);
        resource = fallback == null ? null : fallback.SlimShip is { IsEmpty: false } slim ? slim : fallback.Resource;
        return resource is { IsEmpty: false };
    }

    void Show(SystemViewShip ship, Model model)
    {
        var instance = Instantiate(model.Template, ship.Parent);
        // The template is inactive and so is its copy, which therefore has to be woken.
        instance.SetActive(true);
        GameObjectUtils.SetLayerRecursive(instance, ship.Parent.SceneObject.Layer);
        if (instance.GetComponent<AssetLODStreaming>() is { } streaming)
        {
            // The template has streaming switched off, so the quality is settled before the copy
            // starts to stream.
            streaming.LoadBehaviour = AssetLODStreaming.LoadBehaviourEnum.DeviceQualityOnly;
            streaming.OverrideDeviceQuality(ShipMeshQuality, true);
            streaming.Enabled = true;
        }

        ship.Object = instance;
        ship.FleetMeshSelector.SetLoadedObject(instance);
        ship.RefreshAppearance();
        _loadedSystemShips[ship] = model.Resource.Guid;
    }

    /// <summary>Keeps a resting copy, which all ships are copied from.</summary>
    void AddShipToCache(Model model, SceneObject loaded, float scale, bool isArmada)
    {
        var template = Instantiate(loaded, _shelf.Transform);
        template.SetActive(false);
        if (template.GetComponent<AssetLODStreaming>() is { } streaming)
            streaming.Enabled = false;
        // Copies inherit this scale. It comes from the ship in whose turn the load was found done.
        template.Transform.LocalScale = new Vector3(scale);
        template.AddComponent<ShipEngines>();
        template.AddComponent<Animator>().Controller = _engines;
        model.Template = template;
        // Kept with the model, so that Drop gives back exactly what was added here. A model that
        // never finished loading has 0 and changes nothing.
        model.Bytes = _shipAssetUsage.GetAssetUsageForGuid(model.Resource.Guid, isArmada);
        Memory.IncreaseRuntimeUsage(model.Bytes);
    }

    void Drop(Model model)
    {
        Destroy(model.Template);
        model.Resource.Release(true);
        Memory.DecreaseRuntimeUsage(model.Bytes);
    }

    /// <summary>Takes the models of all ships that can do without, some in each frame. A model goes with its last ship.</summary>
    IEnumerator Unload()
    {
        // Listed beforehand, because the loop below removes entries from the dictionary and pauses
        // between frames. Spared are armada targets and the player's ships, if they are in the
        // active system.
        var ships = new List<SystemViewShip>();
        foreach (var ship in _loadedSystemShips.Keys)
            if (ship.SystemId != _activeSystemId || !ship.IsArmadaAttackable && !ship.IsLocalPlayerShip)
                ships.Add(ship);

        var perFrame = QualityManager.PoolInstatiationCountPerFrame;
        for (var i = 0; i < ships.Count; i++)
        {
            // With 4 per frame it pauses before the fifth ship, the ninth and so on.
            if (i > 0 && i % perFrame == 0)
                yield return null;
            if (!_loadedSystemShips.Remove(ships[i], out var guid))
                continue;

            ships[i].ClearObject();
            // Asked after the ship's own entry is gone: of two ships with one guid, the first
            // leaves the model and the second takes it along. If UnloadCache has already dropped
            // the model, Remove finds nothing and it isn't released twice.
            if (!_loadedSystemShips.ContainsValue(guid) && _models.Remove(guid, out var model))
                Drop(model);
        }

        _unloading = null;
    }

    void SystemEventsOnActiveSystemChangedEvent(long id) => _activeSystemId = id;

    void SectionMemoryThresholdReachedEventHandler()
    {
        // A new alarm starts over with a fresh list; ships already cleared are no longer in the
        // dictionary.
        Routines.StopCoroutine(_unloading);
        _unloading = Routines.StartCoroutine(Unload());
    }

    sealed class Model(AssetBundleResource resource)
    {
        public readonly AssetBundleResource Resource = resource;

        /// <summary>Null until it has loaded.</summary>
        [AllowNull] public SceneObject Template;
        public long Bytes;
    }
}
