/*
 * Chooses what stands for a fleet in a system view and switches the marks around it.
 * SetActiveFleetMesh is the main entry: it sets the marks, lets ActivateRealShip decide about the
 * real model, and then lets ShowPip pick the marker, whose height depends on that decision. Models
 * aren't loaded here; the one SystemViewShip that this object owns is put into a runtime set, and
 * SetLoadedObject takes a loaded object. Since the object is pooled, a model outlives its fleet
 * and is used again when the next one has the same hull and cosmetics. Reset switches off marker
 * and effects, while ClearMesh destroys the model.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// What a fleet looks like in a system: a marker by its strength or its hull, or the real model of its ship once that is loaded, and the marks
/// that tell whose it is and what happens to it.
/// </summary>
public partial class FleetMeshSelector : Behaviour, INavigationPoolingState
{
    const long NoShip = -1;

    [Stored] Transform _fleetRotationTransform;

    /// <summary>A mesh for each strength that a fleet can have.</summary>
    [Stored] FleetMesh[] _pipMeshes = [];

    /// <summary>Markers of certain hulls.</summary>
    [Stored] PipOverridePair[] _pipMeshOverride = [];
    [Stored] FleetMesh _realMeshParent = new();
    [Stored] SceneObject _pipOutlinePrefab;
    [Stored] SceneObject _pulseEffect;
    [Stored] SceneObject _pulseEffectSolo;
    [Stored] NavigationArmadaSettings _armadaColours;
    [Stored] SceneObject _disruptEffect;
    [Stored] FleetMesh _selectedMesh = new();
    [Stored] float _selectedHeight = 0.6f;
    [Stored] FleetMesh _armadaTargetMesh = new();
    [Stored] FleetMesh _rivalPlayerMesh = new();
    [Stored] FleetMesh _homePlayerMesh = new();
    [Stored] SystemViewShipRuntimeSet _systemViewShipRuntimeSet;
    [Stored] SceneObject _realMeshObject;
    [Stored] bool _realShipsEnabled = true;

    /// <summary>
    /// One instance for the whole life of the selector. Its ID and AppliedCosmetics tell what the
    /// model was last requested for, and they stay after the model is dropped.
    /// </summary>
    readonly SystemViewShip _systemViewShip = new();
    PipOutline? _pipOutline;
    /// <summary>
    /// The marker chosen last; null until ShowPip has found one. Reset only switches it off, so
    /// ShowPip can still compare it with the next.
    /// </summary>
    FleetMesh? _activeMeshObject;
    Vector3 _offsetVector;
    float _randomYOffset;
    /// <summary>
    /// The hull chosen for the present fleet, which can differ from _systemViewShip.ID: after
    /// ClearMesh this is NoShip while the ID still names the old hull.
    /// </summary>
    long _currentHullArtId = NoShip;

    /// <summary>The real model.</summary>
    public SceneObject? LoadedObject { get; private set; }

    /// <summary>The art id of the real ship that was chosen; -1 for none.</summary>
    public long CurrentHullArtId => _currentHullArtId;

    /// <summary>Carries the fleet's heading.</summary>
    public Transform FleetRotationTransform => _fleetRotationTransform;

    protected override void OnCreated()
    {
        _systemViewShip.Parent = _realMeshParent.Object.Transform;
        _systemViewShip.FleetMeshSelector = this;
        // Drawn once, so that a marker keeps its height in a crowd instead of jumping at each
        // update.
        _randomYOffset = SharedDice.Range(-2f, 2f);
    }

    protected override void OnDestroyed()
    {
        foreach (var pip in _pipMeshes)
            pip.CleanMaterial();
        // A pair may have no mesh, unlike the entries of _pipMeshes.
        foreach (var pair in _pipMeshOverride)
            pair.Mesh?.CleanMaterial();
        foreach (var mesh in (ReadOnlySpan<FleetMesh>)[_realMeshParent, _selectedMesh, _armadaTargetMesh, _rivalPlayerMesh, _homePlayerMesh])
            mesh.CleanMaterial();
        ClearMesh();
    }

    /// <summary>Keeps the ship for the next fleet of its hull. Until that one has chosen it, it is nobody's.</summary>
    public void PoolingStateChanged(bool isActive) => LoadedObject = null;

    /// <param name="strengthIndex">Chooses the marker, where the hull has none of its own.</param>
    public void SetActiveFleetMesh(FleetDeployedData data, Material? farMeshMat, Material? rarityMaterial, bool selected, int strengthIndex)
    {
        // The player's own cloaked fleet isn't hidden from the player; it keeps its marks.
        var isHidden = !data.IsLocalPlayer && data.HasActiveStatusEffect(StatusEffectType.Cloaked);
        UpdatePlayerSelectedEffect(selected);
        // The mark goes out as soon as the battle is being prepared, though the target is still
        // attackable then.
        UpdateFleetMesh(_armadaTargetMesh, rarityMaterial, data.IsArmadaAttackable && data.CurrentState is not (DeployedFleetState.PreBattle or DeployedFleetState.Battling));
        UpdateServerMarks(data, isHidden);
        // Must come before ShowPip. It settles _currentHullArtId, from which UpdateYOffset derives
        // the marker's height, and its call of ToggleNearShipLod may switch off the marker that
        // ShowPip then switches on.
        ActivateRealShip(data);
        ShowPip(data, farMeshMat, strengthIndex);

        // Without an armada the pulse keeps the colour of an earlier one, which doesn't show
        // because both pulses are switched off below.
        var armada = data.ActiveArmadaAttack;
        // Those who gather against the player aren't friends.
        if (armada != null)
            _pulseEffect.GetComponent<MeshRenderer>()!.Values.SetColor(Material.ColorId, (ArmadaDataContainer.IsThreat(armada.RelationType) ? _armadaColours.HostileArmadaColors : _armadaColours.AlliedArmadaColors).Pulse);
        // A missing list of eligible fleets counts as not eligible. An armada without a target is
        // treated as Regular.
        UpdateArmadaPulseEffect(armada != null && !isHidden && armada.CurrentEligibleFleets?.Contains(data) == true,
            armada?.Target?.Category ?? FleetArmadaCategory.Regular);
        // Here cloaking hides the effect for the player's own fleet too, so isHidden wouldn't do.
        UpdateDisruptEffect(data.HasActiveStatusEffect(StatusEffectType.Debuffed) && !data.HasActiveStatusEffect(StatusEffectType.Cloaked));
    }

    /// <summary>The chosen ship lies over its neighbours, which it may touch.</summary>
    public void UpdatePlayerSelectedEffect(bool selected)
    {
        UpdateFleetMesh(_selectedMesh, null, selected);
        _realMeshObject.Transform.LocalPosition = new Vector3(0, selected ? _selectedHeight : 0, 0);
    }

    public void UpdateArmadaPulseEffect(bool fleetIsEligibleInArmada, FleetArmadaCategory armadaCategory)
    {
        // At most one of the two pulses is on; a category other than Regular and Solo shows
        // neither.
        _pulseEffect.SetActiveWithNullCheck(fleetIsEligibleInArmada && armadaCategory == FleetArmadaCategory.Regular);
        _pulseEffectSolo.SetActiveWithNullCheck(fleetIsEligibleInArmada && armadaCategory == FleetArmadaCategory.Solo);
    }

    public void UpdateDisruptEffect(bool fleetDisrupted) => _disruptEffect.SetActiveWithNullCheck(fleetDisrupted);

    public void ToggleNeedsHostileHighlight(bool needsHighlight)
    {
        _systemViewShip.NeedsHostileHighlight = needsHighlight;
        _systemViewShip.RefreshAppearance();
        // The outline is made at the first request for a highlight. A request to end one that
        // never began creates nothing.
        if (needsHighlight && _pipOutline == null)
        {
            _pipOutline = SceneObject.AddComponent<PipOutline>();
            // Takes every possible marker, not just the active one, so the outline needn't be made
            // anew when ShowPip changes the marker. OfType leaves out pairs without a mesh.
            _pipOutline.Initialise([.. _pipMeshes, .. _pipMeshOverride.Select(static pair => pair.Mesh).OfType<FleetMesh>()], _pipOutlinePrefab);
        }

        if (_pipOutline != null)
            _pipOutline.OutlineEnabled = needsHighlight;
    }

    public void UpdateZoom(ZoomLevels level) => UpdateYOffset(level);

    /// <summary>Forgets the fleet, which has gone.</summary>
    public void Reset()
    {
        // The real model isn't touched here, so the next fleet from the pool can still use it.
        UpdatePlayerSelectedEffect(false);
        UpdateFleetMesh(_armadaTargetMesh, null, false);
        UpdateFleetMesh(_activeMeshObject, null, false);
        UpdateArmadaPulseEffect(false, FleetArmadaCategory.Regular);
        UpdateDisruptEffect(false);
        CleanupHostileHighlight();
    }

    public void CleanupHostileHighlight()
    {
        if (_pipOutline != null)
        {
            _pipOutline.CleanupHostileHighlight();
            Destroy(_pipOutline);
        }

        // Forgotten at once, so that the next highlight adds a new component instead of switching
        // on the destroyed one.
        _pipOutline = null;
        if (LoadedObject != null)
            LoadedObject.GetComponent<OutlineSpawner>()?.CleanupHostileHighlight();
    }

    /// <summary>Lets go of the real model.</summary>
    public void ClearMesh()
    {
        DropModel();
        _currentHullArtId = NoShip;
        // Needs the art id to be NoShip already: only a marker without a real ship is raised or
        // lowered in a crowd.
        UpdateYOffset(ZoomLevels.None);
    }

    public void SetLoadedObject(SceneObject loaded) => LoadedObject = loaded;

    /// <summary>The marker of the hull; one without a mesh where it has none of its own.</summary>
    public PipOverridePair GetPipOverridePair(long artId) => PipOverridePair.Find(_pipMeshOverride, artId);

    /// <summary>
    /// A null mesh is skipped, which Reset relies on before any marker was chosen. A null material
    /// means "leave it as it is", not "remove it".
    /// </summary>
    public void UpdateFleetMesh(FleetMesh? mesh, Material? m, bool active)
    {
        if (mesh == null)
            return;

        mesh.Object.SetActiveWithNullCheck(active);
        if (m != null)
            mesh.Material = m;
    }

    /// <summary>Changes between the real model and the marker.</summary>
    public void ToggleNearShipLod(bool activateHighQuality)
    {
        // Depends on the setting alone. The argument governs only the marker.
        _realMeshObject.SetActiveWithNullCheck(_realShipsEnabled);
        _activeMeshObject?.Object.SetActiveWithNullCheck(!activateHighQuality);
    }

    void UpdateServerMarks(FleetDeployedData data, bool isHidden)
    {
        var profiles = UserProfileManager.Instance;
        // A fleet without a user is no visitor and gets neither mark.
        var isVisitor = !isHidden && data.User != null && !profiles.IsUserAtHomeServer(data.User);
        var isAtHome = isVisitor && profiles.IsLocalUserAtHome();
        // The two marks exclude each other. For a visitor from another server, the rival mark
        // shows if the local player is at home, and the home mark if the local player is away as
        // well.
        UpdateFleetMesh(_rivalPlayerMesh, null, isAtHome);
        UpdateFleetMesh(_homePlayerMesh, null, isVisitor && !isAtHome);
    }

    void ShowPip(FleetDeployedData data, Material? material, int strengthIndex)
    {
        // A fleet without a hull id searches for NoShip and normally falls through to the
        // strength. A hull's own marker wins over any strength.
        var pip = GetPipOverridePair(data.Hulls.FirstOrDefault()?.IdRefs?.ArtId ?? NoShip).Mesh;
        // With three meshes, strengths 0 to 2 find one; -1 and 3 end in the error below.
        if (pip == null && strengthIndex >= 0 && strengthIndex < _pipMeshes.Length)
            pip = _pipMeshes[strengthIndex];
        if (pip == null)
        {
            Debug.LogErrorFormat("FleetMeshSelector:SetActiveFleetMesh() Failed to find any mesh at index {0} for FleetType {1}", strengthIndex, data.FleetType);
            return;
        }

        // The old marker goes out only when another takes its place, or two would lie over each
        // other.
        if (_activeMeshObject != pip)
            _activeMeshObject?.Object.SetActiveWithNullCheck(false);
        _activeMeshObject = pip;
        UpdateFleetMesh(pip, material, true);
        UpdateYOffset(ZoomLevels.None);
    }

    void ActivateRealShip(FleetDeployedData newData)
    {
        // Only the first hull counts. A null or empty list, or a first hull without ids, ends here
        // and leaves the earlier choice of ship standing.
        if (newData?.Hulls is not [{ IdRefs: { } refs }, ..])
        {
            Debug.LogErrorFormat("{0}::Hull data invalid", nameof(FleetMeshSelector));
            return;
        }

        // Written before any return below, so that a reused model also carries the facts of its
        // new fleet.
        _systemViewShip.IsArmadaAttackable = newData.IsArmadaAttackable;
        _systemViewShip.IsLocalPlayerShip = newData.IsLocalPlayer;
        _systemViewShip.SystemId = newData.Address?.System ?? NodeAddress.InvalidNodeIdValue;
        // Above the threshold only armada targets and the player's own ships keep a real model.
        if (SystemSectionMemoryManager.Instance.IsSectionThresholdExceeded && !newData.IsArmadaAttackable && !newData.IsLocalPlayer)
        {
            // The marker alone remains, also where the fleet before this one had a model.
            DropModel();
            // Makes the next call choose its ship afresh, and lets UpdateYOffset spread this
            // marker.
            _currentHullArtId = NoShip;
            return;
        }

        ToggleNearShipLod(_realShipsEnabled);
        var cosmetics = newData.DeployedFleet?.ShipCosmetics;
        var isUnchanged = HasSameEntries(_systemViewShip.AppliedCosmetics, cosmetics);
        // Same hull, same cosmetics: the model is handed back, since pooling had cleared
        // LoadedObject. It is null if no model has been set yet.
        if (isUnchanged && _currentHullArtId == refs.ArtId)
        {
            LoadedObject = _systemViewShip.Object;
            return;
        }

        _currentHullArtId = refs.ArtId;
        if (!_realShipsEnabled)
            return;

        // Tests the ship's own ID, not the field set above. Say hull 7 was cleared and comes
        // again: the field was -1, so the branch above didn't apply, but the ID is still 7, so
        // nothing is dropped and the ship just joins the set again.
        if (!isUnchanged || _systemViewShip.ID != _currentHullArtId)
        {
            DropModel();
            _systemViewShip.ID = _currentHullArtId;
            _systemViewShip.AppliedCosmetics = cosmetics;
        }

        _systemViewShipRuntimeSet.Add(_systemViewShip);
    }

    /// <summary>
    /// All three references go together; otherwise the reuse in ActivateRealShip could hand out a
    /// destroyed object.
    /// </summary>
    void DropModel()
    {
        if (_systemViewShip.Object != null)
            Destroy(_systemViewShip.Object);
        (_systemViewShip.Object, _systemViewShip.OutlineSpawner, LoadedObject) = (null, null, null);
    }

    void UpdateYOffset(ZoomLevels zoomLevel)
    {
        var pip = _activeMeshObject?.Object;
        if (pip == null)
            return;

        // None stands for "the level the map has now". If the map has none either, the marker
        // stays where it is.
        if (zoomLevel == ZoomLevels.None)
            zoomLevel = MapView.ZoomLevel;
        if (zoomLevel == ZoomLevels.None)
            return;

        // Markers in a crowd don't lie in one plane.
        var isCrowded = zoomLevel != ZoomLevels.Far && _currentHullArtId == NoShip && SystemSectionMemoryManager.Instance.IsSectionThresholdExceeded;
        // Goes back to 0 when the crowd thins out, the camera is far, or a real ship was chosen.
        _offsetVector.Y = isCrowded ? _randomYOffset : 0;
        pip.Transform.LocalPosition = _offsetVector;
    }

    /// <summary>
    /// Null equals an empty dictionary. As the counts are equal, looking up the entries of one side
    /// is enough: {1:10, 2:20} against {1:10, 3:20} fails at slot 2.
    /// </summary>
    static bool HasSameEntries(IDictionary<int, long>? a, IDictionary<int, long>? b)
    {
        if ((a?.Count ?? 0) != (b?.Count ?? 0))
            return false;
        if (a == null || b == null || ReferenceEquals(a, b))
            return true;

        foreach (var (slot, item) in a)
            if (!b.TryGetValue(slot, out var other) || other != item)
                return false;
        return true;
    }

    [Serializable]
    public class FleetMesh : AbstractEntityMesh<DeployedFleetType>
    {
        [Stored] float _zOffset;

        public float ZOffset => _zOffset;

        /// <summary>The mark of a hostile target, once there is one.</summary>
        public SceneObject? OutlineObject { get; set; }
    }

    /// <summary>The marker of all ships with one art id.</summary>
    [Serializable]
    public struct PipOverridePair
    {
        [Stored] public FleetMesh? Mesh;
        [Stored] public int ArtId;

        /// <summary>
        /// The first match wins. Without one the result has a null Mesh, which is what callers
        /// test.
        /// </summary>
        public static PipOverridePair Find(PipOverridePair[] pairs, long artId)
        {
            foreach (var pair in pairs)
                if (pair.ArtId == artId)
                    return pair;
            return new PipOverridePair { ArtId = -1 };
        }
    }
}
