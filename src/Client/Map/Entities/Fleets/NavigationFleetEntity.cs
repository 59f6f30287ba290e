/*
 * Shows one fleet in a system and keeps its ship, label, effects and steering in step with its
 * FleetDeployedData. Entities are pooled: binding subscribes to the record, applies it once and
 * runs Begin if the fleet is new to the entity; releasing undoes this for the next one. In
 * between, events of the record lead to OnFleetDeployedDataUpdated, which refreshes what is shown,
 * while UpdateShowingEntity only adjusts the scale. Meshes are set only while _inViewRect is true,
 * and each call of EnableAdditionalMeshes discards the measured culling radius.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A fleet in a system: the player's, somebody else's or a hostile one. The movement system steers it, battles borrow it.</summary>
public partial class NavigationFleetEntity : NavigationAbstractEntity<FleetDeployedData>, INavigationZoom, INavigationPoolingState, INavigationVisibility,
    IAnimateOnRemoval, IBattleTarget
{
    /// <summary>
    /// Stands for missing data in ID and _previousDataID, and for a missing hull in MeasureShips.
    /// </summary>
    const long NoFleet = -1;

    [Stored] NavigationFleetSettings _sharedSettings;
    [Stored] FleetMeshSelector _meshSelector;
    [Stored] Animator _animator;
    [Stored] ClientSideFleetSteeringSettings _steeringSettings;
    [Stored] Tutorial3dComponent _tutorial3DComponent;
    [Stored] Vector3 _npcShipScale = new(2);
    [Stored] Vector3 _defaultShipScale = Vector3.One;

    /// <summary>How much larger the chosen one of the player's ships is than its neighbours.</summary>
    [Stored] float _chosenScale = 1.5f;

    /// <summary>A giant is never smaller than this, however near the camera is.</summary>
    [Stored] float _leastGiantScale = 4.5f;

    /// <summary>The same for a ship that waits in the wide circle of an armada.</summary>
    [Stored] float _leastWaitingScale = 3;

    readonly SteeringMemory _steeringMemory = new();
    readonly SteeringFleetInputs _steeringInputs = new();
    readonly FleetSteeringBrain _steeringEngine = new();
    /// <summary>
    /// True from leaving the pool until Begin has run, so that DidBindData runs it whatever record
    /// comes.
    /// </summary>
    bool _justSpawned = true;
    int _strengthIndex;
    /// <summary>
    /// Kept apart from Data, so that ForgetArmada unsubscribes from the very attack that was
    /// subscribed to, whatever Data names by then.
    /// </summary>
    ArmadaAttack? _cachedActiveArmada;
    bool _inViewRect;
    /// <summary>
    /// This and the next keep the last definitions found, so that MeasureShips looks one up only
    /// when the art has changed.
    /// </summary>
    ShipDefinition? _targetShipDefinition;
    ShipDefinition? _loadedShipDefinition;
    Transform? _overrideTransform;
    /// <summary>
    /// The fleet bound last. If it is still set at release while Data is gone, the subscriptions
    /// can't be undone, and an error is logged.
    /// </summary>
    long _previousDataID = NoFleet;
    bool _attackingRingActive;

    /// <summary>Where the name of a ship stands that doesn't fight.</summary>
    Vector3? _edge;

    /// <summary>How far it has grown or shrunk since it began to wait in an armada, or set off: from 0 to 1.</summary>
    float _waiting;

    /// <summary>Negative until the ships are measured.</summary>
    float _cullingRadius = -1;

    public override long ID => Data?.ID ?? NoFleet;
    /// <summary>
    /// Not culled while anything but the usual steering moves it, as in a fight.
    /// </summary>
    public override bool CanBeFrustumCulled => FleetEntitySteeringState == SteeringState.ORVEXSteering;

    public NavigationFleetSettings SharedSettings => _sharedSettings;
    public FleetMeshSelector MeshSelector => _meshSelector;
    public ClientSideFleetSteeringSettings SteeringSettings => _steeringSettings;
    public SteeringFleetInputs SteeringInputs => _steeringInputs;
    public SteeringMemory SteeringMemory => _steeringMemory;
    public FleetSteeringBrain SteeringEngine => _steeringEngine;
    static FleetsManager Fleets => FleetsManager.Instance;

    bool IsWaitingInArmada => Data is { ActiveArmadaAttack: not null, CurrentState: DeployedFleetState.Idle };

    /// <summary>Whether the player's next order is for this fleet. In a fight it looks like all others.</summary>
    bool IsChosen => Data is { IsLocalPlayer: true, CurrentState: not (DeployedFleetState.PreBattle or DeployedFleetState.Battling) } && Data.ID == Fleets.GetSelectedFleetID();

    /// <summary>Leads the fleet in place of the server while it is set.</summary>
    public Transform? OverrideTransform
    {
        get => _overrideTransform;
        set
        {
            _overrideTransform = value;
            // What the memory holds of the old course no longer fits once somebody else leads, or
            // stops leading. Fleets of players keep theirs.
            if (Data != null && Data.FleetType != DeployedFleetType.Player)
                _steeringMemory.Reset();
            _steeringMemory.CourseSteeringSystemSituation.OverrideServerPositionAndGoToTransform = value;
            // Builds the rotation anew from the forward direction alone, so that no tilt from the
            // lead remains.
            if (value == null)
                _meshSelector.FleetRotationTransform.Rotation = Turns.Look(_meshSelector.FleetRotationTransform.Forward);
        }
    }

    /// <summary>Runs once a frame.</summary>
    public override void UpdateShowingEntity()
    {
        // Moves by the frame's time, so growing or shrinking takes one second. Half a second into
        // the wait it is 0.5, and ApplyShipScale takes at least 3 * 0.5 = 1.5 with the default
        // _leastWaitingScale. Clamping lets the way back begin at once, however long the fleet has
        // waited.
        _waiting = Math.Clamp(_waiting + (IsWaitingInArmada ? Clock.Delta : -Clock.Delta), 0, 1);
        ApplyShipScale();
    }

    /// <summary>Hostile ones that belong to a story are larger, and all are the larger the farther the camera is. So giants tower above the others from near.</summary>
    public void ApplyShipScale() => Transform.LocalScale = (Data?.FleetType is DeployedFleetType.NpcInstantiated or DeployedFleetType.Challenge ? _npcShipScale : _defaultShipScale)
        * Math.Max(IsChosen ? CurrentScale * _chosenScale : CurrentScale, IsArmadaAttackable ? _leastGiantScale : _leastWaitingScale * _waiting);

    public void PoolingStateChanged(bool isActive)
    {
        _justSpawned = isActive;
        if (isActive)
            return;

        // The next fleet may come from a dock, without a warp that would bring its ship into view.
        _animator.ResetTrigger(AnimatorWarpStartTriggerHash);
        _animator.ResetTrigger(AnimatorInstantWarpStartTriggerHash);
        _animator.SetTrigger(AnimatorIdleTriggerHash);
        // Takes the ring away along with the flag below. If only the flag were cleared,
        // CheckForAttackingPlayerHighlight would see no change for the next fleet and leave the
        // ring on.
        _animator.SetTrigger(AttackEndTriggerStateHash);

        (_attackingRingActive, _waiting) = (false, 0);
        // Lifts a pin set by PinTo, which belonged to the fleet that has gone.
        if (_lod != null)
            _lod.IgnoreChanges = false;
        // Until OnVisibilityChanged reports the next fleet in view, EnableAdditionalMeshes sets no
        // meshes.
        _inViewRect = false;
    }

    public void OnVisibilityChanged(bool isVisible)
    {
        _inViewRect = isVisible;
        // Catches up on the meshes, which updates of the data leave alone while the fleet is out
        // of view.
        EnableAdditionalMeshes();
    }

    public void OnZoomChanged(ZoomLevels level)
    {
        _meshSelector.UpdateZoom(level);
    }

    /// <summary>The larger of the ship that is shown and the one that will be.</summary>
    public override bool TryGetCullingRadius(ref float radius)
    {
        // Measured only when asked for, and again after EnableAdditionalMeshes has set -1. If
        // neither ship is known it stays -1: the result is false, and the next call tries again.
        if (_cullingRadius < 0)
            _cullingRadius = MeasureShips();
        radius = _cullingRadius;
        return radius >= 0;
    }

    float MeasureShips()
    {
        var target = Data?.Hull?.IdRefs is { } refs ? Find(ref _targetShipDefinition, refs.ArtId) : null;
        var shown = _meshSelector.CurrentHullArtId;
        // Three cases: no hull is loaded, the loaded one is the wanted one and needs no second
        // lookup, or another is still shown while the new one is on its way. In the last, radii of
        // 12 and 30 give 30, so that neither ship is culled too early.
        var loaded = shown == NoFleet ? null : target != null && target.LongKey == shown ? target : Find(ref _loadedShipDefinition, shown);
        return target == null && loaded == null ? -1 : Math.Max(target != null ? target.CullingRadius : 0, loaded != null ? loaded.CullingRadius : 0);

        static ShipDefinition? Find(ref ShipDefinition? known, long artId)
        {
            if (known == null || known.LongKey != artId)
                known = AssetDefinition.Find<ShipDefinition>(artId);
            return known;
        }
    }

    protected override void AboutToBindData()
    {
        // Must happen while Data is still the former record, as the handlers hang on that one.
        if (Data != null)
            UnsubscribeEvents();
        // Cleared before DidBindData, whose first update checks for a lost battle again.
        _hasLostBattle = false;
    }

    protected override void DidBindData()
    {
        SetTutorialId();
        _previousDataID = Data.ID;
        SubscribeEvents();
        // No event has come yet for this record, so its present state is applied by hand.
        OnFleetDeployedDataUpdated();
        // The server's news may have made another record for a fleet that was about to go.
        if (_justSpawned || _isLeaving || !ReferenceEquals(_steeringInputs.DeploymentData, Data))
            Begin();
        NavigationZoom.AddZoomListener(this);
    }

    protected override void AboutToReleaseData()
    {
        // Undoes what Begin and the subscriptions have set up, so that the next fleet from the
        // pool inherits no steering, exit or fight.
        _steeringInputs.ReleaseAllReferences();
        _steeringMemory.Reset();
        Rise();
        RecoverAfterSnappingCounter = 0;
        _entityCombatConfig = null;
        _warpTime = 0;
        _isLeaving = false;
        if (Data != null)
        {
            // The record may outlive this entity's use of it, and must not point to transforms
            // that will soon show another fleet.
            Data.ClientSidePositionTransform = null;
            Data.ClientSideRotationTransform = null;
            UnsubscribeEvents();
        }
        else if (_previousDataID != NoFleet)
            Debug.LogErrorFormat("Data failed to unsubscribe from the fleet updated of fleet {0}. Check what the craic is!", _previousDataID);

        _previousDataID = NoFleet;
        NavigationZoom.RemoveZoomListener(this);
        // Only a fleet that has been in a fight has these state machines to shut down.
        if (_combatMovementStateMachineManager != null || _combatWeaponsStateMachineManager != null)
            DisableSteering();
        // The usual state again, without which the next Begin wouldn't put its fleet where the
        // server has it.
        FleetEntitySteeringState = SteeringState.ORVEXSteering;
        _meshSelector.Reset();
        // Goes through the setter, so the steering memory forgets the lead as well.
        OverrideTransform = null;
    }

    void Begin()
    {
        // Begin can follow an earlier one without a release between, when a fleet gets a new
        // record. So it clears the fall and the exit itself.
        Rise();
        _warpTime = 0;
        _isLeaving = false;
        // The order counts: the inputs are filled first, then handed to the engine, and only then
        // can it teleport. DidBindData later compares the record given here with Data to notice a
        // new one.
        _steeringInputs.Set(Transform, _meshSelector.FleetRotationTransform, Data, viewData);
        _steeringEngine.Set(_steeringMemory, _steeringInputs, NodeDepth.SolarSystem);
        Data.ClientSidePositionTransform = Transform;
        Data.ClientSideRotationTransform = _meshSelector.FleetRotationTransform;
        if (Data.IsLocalPlayer && Data.FleetType == DeployedFleetType.Player)
            _steeringMemory.Reset();
        // In a fight other steering holds the ship, and a jump to the server's position would tear
        // it out of its place.
        if (FleetEntitySteeringState == SteeringState.ORVEXSteering)
            _steeringEngine.TeleportToServerSideSystemPosition(_steeringInputs, _steeringMemory);
        _justSpawned = false;
        Data.PlayedScanFlash = true;
        TriggerAddAnimation();
    }

    void SetTutorialId()
    {
        if (Data.FleetType is DeployedFleetType.Challenge or DeployedFleetType.NpcInstantiated)
            _tutorial3DComponent.TutorialId = TutorialManager.Instance.GetNPCTutorialID(Data.RefId);
        else if (Data.FleetType == DeployedFleetType.Player)
            _tutorial3DComponent.TutorialId = TutorialManager.Instance.GetFleetTutorialID(Fleets.GetPlayerFleetIndex(Data.ID));
    }

    void SubscribeEvents()
    {
        // Drops a former armada first, so that the handler never hangs on two.
        ForgetArmada();
        if (Data != null)
        {
            Data.OnGameDataUpdated += OnFleetDeployedDataUpdated;
            Data.OnQuickScanDataUpdated += OnFleetDeployedDataUpdated;
            _cachedActiveArmada = Data.ActiveArmadaAttack;
            _cachedActiveArmada?.DirtyFlagsObservable.Subscribe(ArmadaReactiveEventHandler);
            // This event belongs to the class and not to the record, so it would hold on to the
            // entity until UnsubscribeEvents removes the handler. Both methods ask the same
            // IsLocalPlayer.
            if (Data.IsLocalPlayer)
                FleetsManager.DidSelectPlayerFleetEvent += DidSelectPlayerFleetEventHandler;
        }
    }

    void UnsubscribeEvents()
    {
        ForgetArmada();
        if (Data != null)
        {
            Data.OnGameDataUpdated -= OnFleetDeployedDataUpdated;
            Data.OnQuickScanDataUpdated -= OnFleetDeployedDataUpdated;
            if (Data.IsLocalPlayer)
                FleetsManager.DidSelectPlayerFleetEvent -= DidSelectPlayerFleetEventHandler;
        }
    }

    void ForgetArmada()
    {
        _cachedActiveArmada?.DirtyFlagsObservable.Unsubscribe(ArmadaReactiveEventHandler);
        _cachedActiveArmada = null;
    }

    void OnFleetDeployedDataUpdated()
    {
        if (Data == null)
            return;

        // Found before EnableAdditionalMeshes, which hands it to the mesh selector.
        _strengthIndex = NavigationFleetStrengthParameters.IndexOf(_sharedSettings.ThresholdList, Data.Strength, 0);
        if (_poi != null)
            _poi.ID = Data.ID;
        EnableAdditionalMeshes();
        PlaceLabel();
        CheckForAttackingPlayerHighlight();
        CheckForLostBattle();
        CheckForOrderAfterCombat();
        CheckForDestructionOutOfCombat();
        UpdateLOD();
    }

    void PlaceLabel()
    {
        // Here the anchor is the fleet itself, and moving it would move the ship.
        if (UiAnchor == Transform)
            return;

        // Remembered once, before the first move. Each later place is reckoned from it and not
        // from the last one, so repeated updates don't push the label ever farther, and a factor
        // of 1 brings it back exactly.
        _edge ??= UiAnchor.LocalPosition;
        UiAnchor.LocalPosition = Data != null && LabelSide.IsWaitingGiant(Data) ? new Vector3(0, 0, LabelSide.IsBelow(Data) ? -GiantEdge : GiantEdge)
            : _edge.Value * (FleetEntitySteeringState != SteeringState.VehicleSteer ? 1 : IsArmadaAttackable ? GiantLabelRise : LabelRise);
    }

    void EnableAdditionalMeshes()
    {
        // Comes before the return, so that a fleet out of view is measured again too when its ship
        // may have changed.
        _cullingRadius = -1;
        if (!_inViewRect || Data == null)
            return;

        _meshSelector.SetActiveFleetMesh(Data, GetFarFleetMaterial(), _sharedSettings.RarityMaterials.Of(Data.Hull?.Rarity ?? default), IsChosen, _strengthIndex);
        _meshSelector.ToggleNeedsHostileHighlight(Data.NeedsHostileHighlight);
    }

    /// <summary>
    /// The cloak goes before kind and owner, but only while the fleet is undetected. Null is
    /// possible, as PipMaterialOf has no marker for some kinds. Data must be set.
    /// </summary>
    Material? GetFarFleetMaterial() =>
        Data.HasActiveStatusEffect(StatusEffectType.Cloaked) && !Data.IsDetected ? _sharedSettings.CloakedMaterial : _sharedSettings.PipMaterialOf(Data);

    /// <summary>Takes the marker in place of the ship where there is no room for more ships. The player's own are ships also from afar.</summary>
    public void UpdateLOD()
    {
        if (_lod == null)
        {
            Debug.LogErrorFormat("{0}::OnFleetDeployedDataUpdated() - No NavigationLOD component!", GetType().Name);
            return;
        }

        // The first match wins. Giants and the player's ships stay ships even in a crowded
        // section; there, others become markers even if they wait in an armada. Waiting ones are
        // pinned as ships only where there is room. The last branch acts only if a pin is left to
        // lift, and returns to the camera's level.
        if (Data.IsArmadaAttackable || Data.IsLocalPlayer)
            PinTo(_lod, ZoomLevels.Middle);
        else if (SystemSectionMemoryManager.Instance.IsSectionThresholdExceeded && !Data.IsLocalPlayer)
            PinTo(_lod, ZoomLevels.Far);
        else if (IsWaitingInArmada)
            PinTo(_lod, ZoomLevels.Middle);
        else if (_lod.IgnoreChanges)
        {
            _lod.IgnoreChanges = false;
            _lod.TargetCameraLOD();
            _lod.ForceUpdate();
        }
    }

    static void PinTo(NavigationLOD lod, ZoomLevels level)
    {
        lod.OnZoomChanged(level);
        lod.ForceUpdate();
        // Marks the pin, which holds until UpdateLOD finds no more reason for it or the entity
        // goes back to the pool.
        lod.IgnoreChanges = true;
    }

    /// <summary>
    /// Asks IsChosen instead of the fleet it is given, so the ship chosen before loses its effect
    /// in the same round.
    /// </summary>
    void DidSelectPlayerFleetEventHandler(FleetPlayerData fleet) => _meshSelector.UpdatePlayerSelectedEffect(IsChosen);

    void ArmadaReactiveEventHandler(int flags)
    {
        const int fleetsRefreshed = 2;
        // Tests one bit, as several changes can come in one call: flags of 3 pass, since 3 & 2 is
        // 2, but flags of 5 give 0 and are ignored.
        if ((flags & fleetsRefreshed) == 0 || _cachedActiveArmada?.Target is not { } target)
            return;

        // A missing list counts as not eligible and turns the pulse off. Cloaked fleets of others
        // get no pulse even if they are on the list.
        var isEligible = _cachedActiveArmada.CurrentEligibleFleets?.Contains(Data) == true &&
            (Data.IsLocalPlayer || !Data.HasActiveStatusEffect(StatusEffectType.Cloaked));
        _meshSelector.UpdateArmadaPulseEffect(isEligible, target.Category);
    }
}
