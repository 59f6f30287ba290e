using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The hidden fleets of the system on view, and the effect on their ships.</summary>
public class FleetCloakingDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet = null!;
    [Stored] SystemViewShipLoaderSystem _systemViewShipLoaderSystem = null!;
    /// <summary>The cloak of ships that don't wear one of their owner's choice.</summary>
    [Stored] AssetBundleResource _cloakingVFX = new();

    /// <summary>Seconds; a fleet of the player's that has hidden longer ago is shown hidden at once.</summary>
    [Stored] float _maxDiffTimeToCloak = 5;

    readonly SystemFleets _fleets;
    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly Dictionary<long, FleetDeployedData> _totalFleetIds = new();

    /// <summary>Fleets without their effect.</summary>
    readonly HashSet<long> _addedItemsId = new();
    readonly List<long> _done = new();
    readonly Dictionary<long, CloakEffectData> _shipEffects = new();
    bool _triggerClear;

    public FleetCloakingDataSystem() => _fleets = new SystemFleets(AddFleet, OnChanged, RemoveFleet);

    public override int Priority => 1;
    static VFXPool Effects => Hub.VfxPool;

    public override void Initialize()
    {
        base.Initialize();
        _fleets.Subscribe();
        Hear(ref StatusEffectEvents.StatusEffectRemovedEvent, OnStatusEffectRemoved);
    }

    public override void Update()
    {
        if (_triggerClear)
        {
            _triggerClear = false;
            _addedItemsId.Clear();
            foreach (var fleet in _totalFleetIds.Values)
                _removed.Add(fleet);
        }
        else if (_added.Count > 0 && !MapView.IsInSection)
            _added.Clear();

        if (_added.Count == 0 && _removed.Count == 0)
            return;

        if (!MapView.IsAt(NodeDepth.SolarSystem))
            _added.Clear();

        foreach (var record in _added)
        {
            if (!SystemFleets.IsOnView(record.Address) || !_totalFleetIds.TryAdd(record.ID, (FleetDeployedData)record))
                continue;

            _dataTotalSet.Add(record);
            _addedItemsId.Add(record.ID);
        }

        foreach (var record in _removed)
        {
            if (!_totalFleetIds.Remove(record.ID))
                continue;

            _dataTotalSet.Remove(record);
            _addedItemsId.Remove(record.ID);
            if (_shipEffects.Remove(record.ID, out var effect))
                GiveBack(effect);
        }

        _added.Clear();
        _removed.Clear();
    }

    public override void LateUpdate()
    {
        _dataTotalSet.ClearTracked();
        foreach (var (id, effect) in _shipEffects)
            if (!effect.IsSpawning && effect.CloakFetchAndExecute == null)
                _addedItemsId.Add(id);
        if (_addedItemsId.Count == 0)
            return;

        foreach (var id in _addedItemsId)
            if (FindShip(id) != null)
                _done.Add(id);
        foreach (var id in _done)
        {
            _addedItemsId.Remove(id);
            StartEffect(id);
        }

        _done.Clear();
    }

    public override void Destroy()
    {
        _fleets.Unsubscribe();
        foreach (var effect in _shipEffects.Values)
            GiveBack(effect);
        _shipEffects.Clear();
        _dataTotalSet.Clear();
        _added.Clear();
        _removed.Clear();
        _totalFleetIds.Clear();
        _addedItemsId.Clear();
        _triggerClear = false;
    }

    /// <summary>What comes from now on belongs to the next view.</summary>
    protected override void OnViewLeft()
    {
        _triggerClear = true;
        _added.Clear();
    }

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        foreach (var fleet in SystemFleets.In(address))
            AddFleet(fleet);
    }

    static bool IsHidden(FleetDeployedData fleet) => fleet.HasActiveStatusEffect(StatusEffectType.Cloaked) && !fleet.IsDetected;

    /// <summary>The fleet's ship, once its model is there.</summary>
    SceneObject? FindShip(long fleetId)
    {
        foreach (var entity in _fleetEntitySet.Span)
        {
            if (entity.ID != fleetId || entity is not NavigationFleetEntity { MeshSelector: { } selector } || selector.LoadedObject == null)
                continue;

            foreach (var ship in _systemViewShipLoaderSystem.GetLoadedSystemShips())
                if (ship.FleetMeshSelector == selector && ship.Object != null)
                    return selector.LoadedObject;
        }

        return null;
    }

    void StartEffect(long fleetId)
    {
        var effect = new CloakEffectData(fleetId);
        _shipEffects[fleetId] = effect;
        effect.Routine = Spawn(effect, IsHiddenForLong(_totalFleetIds[fleetId])).RunApart();
    }

    bool IsHiddenForLong(FleetDeployedData fleet)
    {
        if (!fleet.IsLocalPlayer)
            return true;

        var mine = LocalPlayer.FindFleet(fleet.ID);
        if (mine == null || !mine.TryGetStatusEffectData(StatusEffectType.Cloaked, out var status))
            return false;

        var abilities = ActivatedAbilityManager.Instance;
        var duration = abilities.GetAbilityDuration(mine, abilities.GetActivatedAbilityId(ActivatedAbilityType.Cloaking, mine));
        return duration - status.GetRemainingTimespan().TotalSeconds > _maxDiffTimeToCloak;
    }

    IEnumerator Spawn(CloakEffectData effect, bool isHiddenAlready)
    {
        effect.IsSpawning = true;
        var worn = CloakOf(_totalFleetIds[effect.FleetID]);
        yield return Effects.RequestAndWait(worn, VFXPool.VFXPoolType.Default);

        var instance = Effects.GetAsset(worn, VFXPool.VFXPoolType.Default);
        var ship = FindShip(effect.FleetID);
        if (instance == null)
            Debug.LogError("no instance found for " + worn.Guid);
        else if (ship == null)
        {
            Debug.LogError("Parent not found found for " + worn.Guid);
            GiveBack(instance);
        }
        else if (instance.GetComponent<CloakFetchAndExecute>() is not { } cloak)
        {
            Debug.LogError("Missing CloakFetchAndExecute in instance" + worn.Guid);
            GiveBack(instance);
        }
        else
        {
            instance.Transform.SetParent(ship.Transform, false);
            effect.CloakFetchAndExecute = cloak;
            instance.SetActive(true);
            if (isHiddenAlready)
                cloak.ActivateAtTheEnd();
            else
                cloak.Activate();
        }

        (effect.IsSpawning, effect.Routine) = (false, null);
    }

    AssetBundleResource CloakOf(FleetDeployedData fleet) =>
        fleet.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Cloaking, out var cloak) && ShipCosmeticsUtils.TryGetFitting(SpecManager.Instance.GetCosmetic(cloak), out var worn)
            ? worn
            : _cloakingVFX;

    static void GiveBack(CloakEffectData effect)
    {
        if (effect.IsSpawning)
            Hub.Coroutine.StopCoroutine(effect.Routine);
        (effect.IsSpawning, effect.Routine) = (false, null);
        if (effect.CloakFetchAndExecute == null)
            return;

        effect.CloakFetchAndExecute.Deactivate();
        GiveBack(effect.CloakFetchAndExecute.SceneObject);
        effect.CloakFetchAndExecute = null;
    }

    static void GiveBack(SceneObject instance)
    {
        if (!Effects.TryReturn(instance))
            instance.SetActive(false);
    }

    void AddFleet(FleetDeployedData fleet)
    {
        _removed.Remove(fleet);
        if (IsHidden(fleet) && !_totalFleetIds.ContainsKey(fleet.ID))
            _added.Add(fleet);
    }

    void RemoveFleet(FleetDeployedData fleet)
    {
        _added.Remove(fleet);
        if (_totalFleetIds.ContainsKey(fleet.ID))
            _removed.Add(fleet);
    }

    void OnChanged(FleetDeployedData fleet)
    {
        if (IsHidden(fleet))
            AddFleet(fleet);
        else
            RemoveFleet(fleet);
    }

    void OnStatusEffectRemoved(StatusEffect effect)
    {
        if (effect is { EntityType: EntityType.DeployedFleet, EffectType: StatusEffectType.Cloaked } && _totalFleetIds.TryGetValue(effect.EntityId, out var fleet))
            RemoveFleet(fleet);
    }

    sealed class CloakEffectData(long fleetId)
    {
        public readonly long FleetID = fleetId;

        /// <summary>Null until it has loaded.</summary>
        public CloakFetchAndExecute? CloakFetchAndExecute;
        public bool IsSpawning;
        public Routine? Routine;
    }
}
