using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// A battle on the map. The server has decided it: here both sides fly and fire until its time is over, and the loser explodes. A strike is a
/// single shot.
/// </summary>
public class NavigationBattleEntity : NavigationAbstractEntity<BattleInstanceData>
{
    const float StationAccuracy = 0.8f;
    const float StationRadius = 2;
    const double CombatLengthWithoutConfiguration = 5;

    /// <summary>Seconds that a battle is shown longer, for news that come late.</summary>
    const double Grace = 0.5;

    [Stored] float _battleBeginMoveDelay = 0.1f;
    [Stored] bool _overrideShotAccuracy;
    [Stored] float _overrideShotAccuracyValue = 0.5f;
    [Stored] bool _useBattlePosition;
    [Stored] CombatSpawner _spawner;
    [Stored] SceneObject _combatReticle;

    public NavigationFleetEntity? InjectedFleet;
    public NavigationFleetEntity? InjectedOtherFleet;
    public NavigationStarbaseEntity? InjectedOtherStarbase;
    public NavigationAllianceStarbaseEntity? InjectedOtherAllianceStarbase;

    Routine? _startCombatRoutine;
    StateMachineManager? _stationCombatStateMachineManager;
    FleetDeployedData? _attacker;
    BattleStationTarget? _besieged;

    /// <summary>Says on the map that it is attacked. Whoever leaves the map takes it from its place before the battle ends.</summary>
    AllianceStarbaseData? _marked;
    bool _hasAttackerFallen;

    public override long ID => Data?.ID ?? -1;

    /// <summary>Whether the battle has yet to begin here.</summary>
    public bool IsNew { get; private set; }

    public int AttackerTier => InjectedFleet != null && InjectedFleet.Data is { } fleet ? fleet.Tier : Data?.AttackerTier ?? 0;
    public bool OverrideShotAccuracy => _overrideShotAccuracy;
    public float OverrideShotAccuracyValue => _overrideShotAccuracyValue;
    public float BattleBeginMoveDelay => _battleBeginMoveDelay;

    /// <summary>Seconds until the battle ends.</summary>
    public double BattleTimeRemaining
    {
        get
        {
            var start = InjectedFleet != null ? InjectedFleet.Data?.DeployedFleet?.BattleStartDateTime : null;
            return (start is { } time ? (time - DateTimeUtils.UtcNow).TotalSeconds + Grace : 0) + CombatLength();
        }
    }

    /// <summary>How much of the battle is left: 1 at its beginning, and none at its end.</summary>
    public float ShareLeft => Data is { Duration: > 0 } battle ? (float)BattleTimeRemaining / battle.Duration : 0;

    /// <summary>Who won't outlast the battle; null while nobody knows.</summary>
    public NavigationFleetEntity? Loser => Data is not { IsStrike: false } ? null : InjectedFleet is { HasLostBattle: true } ? InjectedFleet
        : InjectedOtherFleet is { HasLostBattle: true } ? InjectedOtherFleet : null;

    /// <summary>A fleet or a station; null while it isn't on the map.</summary>
    public Transform? Opponent => InjectedOtherFleet != null ? InjectedOtherFleet.Transform
        : InjectedOtherAllianceStarbase != null ? InjectedOtherAllianceStarbase.Transform : InjectedOtherStarbase != null ? InjectedOtherStarbase.Transform : null;

    /// <summary>Others are firing at the player's station, or at that of their alliance.</summary>
    public bool IsSiegeOfOurs => InjectedFleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer } && InjectedOtherFleet == null
        && (InjectedOtherStarbase is { Data.UserData.IsLocalPlayer: true }
            || InjectedOtherAllianceStarbase is { Data.AllianceProfile.Id: var alliance } && alliance == LocalPlayer.AllianceId);

    bool IsOver => BattleTimeRemaining <= 0;

    /// <summary>Chooses any of the weapons of a fleet.</summary>
    public static WeaponTier? ChooseWeapon(NavigationFleetEntity? fleet) =>
        fleet != null && fleet.Data is { } data ? Any(fleet.FleetWeapons)?.GetWeaponForTier(data.Tier) : null;

    /// <summary>Stations always fire their first weapon.</summary>
    public static WeaponTier? WeaponOf(SteeringCombatConfiguration? station) =>
        station != null && station.SpawnableConfig is { Weapons: [{ WeaponTiers: [var weapon, ..] }, ..] } ? weapon : null;

    public override void UpdateShowingEntity() => Transform.LocalPosition = viewData.Place(Data);

    public NavigationFleetEntity? GetTargetFleetEntity() => InjectedOtherFleet;

    public void StartCombat()
    {
        IsNew = false;
        if (Data == null)
            Debug.LogError("StartCombat: There is no battle data specified.");
        else if (Data.IsStrike)
            StartStrike();
        else
            StartBattle();
    }

    /// <summary>The battle is over: whoever has lost explodes, as do the guns of a beaten station, and the others fly back.</summary>
    public void StopCombatSteering()
    {
        StopRoutine(_startCombatRoutine);
        _startCombatRoutine = null;
        if (_besieged != null && InjectedFleet != null && !InjectedFleet.HasLostBattle)
            _spawner.ExplodeShip(Data?.DefenderId ?? 0, _besieged.Position, _besieged.Rotation);
        if (_marked != null)
            (_marked.Attacker, _marked.AttackTime) = (null, null);
        (_besieged, _marked) = (null, null);
        EndCombatSteering(InjectedFleet, isAttacker: true);
        EndCombatSteering(InjectedOtherFleet, isAttacker: false);
        _stationCombatStateMachineManager?.ChangeState(null);
        _stationCombatStateMachineManager = null;
        if (MapView.Pan.OrNull() is { } pan && pan.GetTrackingPOI() is { InteractableType: InteractableType.Battle } poi && poi.ID == ID)
            pan.SetTrackingPOI(null);
        (InjectedFleet, InjectedOtherFleet) = (null, null);
        _spawner.Release();
    }

    /// <summary>A ship of an armada doesn't wait for the end of the battle.</summary>
    /// <param name="bursts">Not for who comes too late to see it.</param>
    public void FellAttacker(NavigationFleetEntity attacker, bool bursts)
    {
        _hasAttackerFallen = true;
        if (bursts)
            _spawner.ExplodeShip(Data.AttackerId, attacker.Transform.Position, attacker.MeshSelector.FleetRotationTransform.Rotation);
        attacker.Fall();
    }

    public void FleetShotFired(NavigationFleetEntity? source, IBattleTarget? target)
    {
        if (source == null || source.Data == null)
            Debug.LogError("NavigationBattleEntity: FleetShotFired - No fleet data assigned for shot");
        else if (source.FleetWeapons is not { Count: > 0 } weapons)
            Debug.LogErrorFormat("NavigationBattleEntity: FleetShotFired - No weapons found for fleet with id {0}", source.ID);
        else if (Any(weapons) is not { } set)
            Debug.LogErrorFormat("NavigationBattleEntity: FleetShotFired - No weapon set found for fleet with id {0}", source.ID);
        else
            FleetShotFired(source, target, set.GetWeaponForTier(source.Data.Tier));
    }

    public void FleetShotFired(NavigationFleetEntity? source, IBattleTarget? target, WeaponTier? weapon)
    {
        if (source == null || source.Data == null)
            Debug.LogError("NavigationBattleEntity: FleetShotFired - No fleet data assigned for shot");
        else if (target == null)
            Debug.LogError("NavigationBattleEntity: FleetShotFired - No target data assigned for shot by fleet");
        else if (weapon == null)
            Debug.LogErrorFormat("NavigationBattleEntity: FleetShotFired - No weapon tier found in weapon set for fleet with id {0} and tier {1} ", source.ID, source.Data.Tier);
        else
            _spawner.Fire(source.ID, weapon, source, target, source.ShotsAccuracy >= SharedDice.Value ? HitType.Hit : HitType.Miss, false);
    }

    public void StationShotFired(SteeringCombatConfiguration? station, IBattleTarget? source, IBattleTarget? target)
    {
        if (WeaponOf(station) is { } weapon)
            StationShotFired(station, source, target, weapon);
        else
            Debug.LogErrorFormat("NavigationBattleEntity: StationShotFired - No weapons found for station with id {0}", source?.ID);
    }

    public void StationShotFired(SteeringCombatConfiguration? station, IBattleTarget? source, IBattleTarget? target, WeaponTier? weapon)
    {
        if (station == null || source == null || target == null || weapon == null)
            Debug.LogErrorFormat("NavigationBattleEntity: StationShotFired - Nothing to fire with or at for station with id {0}", source?.ID);
        else
            _spawner.Fire(source.ID, weapon, source, target, SharedDice.Value <= StationAccuracy ? HitType.Hit : HitType.Miss, false);
    }

    public void ActivateStationWeapons(NavigationFleetEntity fleetEntity, IBattleTarget station)
    {
        _stationCombatStateMachineManager ??= new StateMachineManager(null);
        var config = Data.DefenderWeaponConfig;
        if (config == null || config.FleetBattleSettings == null)
            HalvanePlatform.LeaveErrorReportingBreadcrumb(station == null
                ? "NavigationBattleEntity::ActivateStationWeapons station is null."
                : $"NavigationBattleEntity::ActivateStationWeapons - Station {station.ID} has no battle settings.");
        _stationCombatStateMachineManager.ChangeState(new CombatStateWaitToFire(_stationCombatStateMachineManager)
        {
            BattleEntity = this, IsStationCombat = true, Station = station, Target = fleetEntity, StationCombatConfig = config,
            BattleSettings = config != null ? config.FleetBattleSettings : null
        });
    }

    /// <summary>Shows the side of whoever has lost.</summary>
    public void RotateLoserFleet()
    {
        var heading = Turns.ToDegrees(Transform.LocalRotation).Y;
        Transform.LocalRotation = Turns.FromDegrees(new Vector3(0, _attacker?.DeployedFleet?.ClientBattleWon == false ? heading + 180 : heading, 0));
    }

    /// <summary>Whoever follows one of the fighters, when one is the player's, follows the battle from now on.</summary>
    public void SetupPOI(NavigationFleetEntity fleetEntity, NavigationFleetEntity targetEntity)
    {
        if (MapView.Pan.OrNull() is not { } pan || pan.GetTrackingPOI() is not { } tracked || tracked.ID != fleetEntity.ID && tracked.ID != targetEntity.ID ||
            !fleetEntity.Data.IsLocalPlayer && !targetEntity.Data.IsLocalPlayer)
            return;
        if (POI.GetOfType(ID, InteractableType.Battle) is { } battle && battle != null)
            pan.SetTrackingPOI(battle);
    }

    /// <summary>Whoever fights on at once, with somebody else, has made an end here.</summary>
    protected override void AboutToBindData()
    {
        if (Data is { IsStrike: false })
            AboutToReleaseData();
    }

    protected override void DidBindData()
    {
        IsNew = true;
        _hasAttackerFallen = false;
        _attacker = Data.Attacker as FleetDeployedData;
        if (_attacker != null)
            _attacker.OnGameDataUpdated += UpdateData;
        _combatReticle.SetActive(!Data.IsStrike);
        UpdateData();
    }

    protected override void AboutToReleaseData()
    {
        if (_attacker != null)
            _attacker.OnGameDataUpdated -= UpdateData;
        _attacker = null;
        StopCombatSteering();
    }

    static WeaponSet? Any(IReadOnlyList<WeaponSet>? sets) => sets is { Count: > 0 } ? sets[SharedDice.Range(0, sets.Count)] : null;

    static double CombatLength()
    {
        if (SpecManager.Instance.GetBattleConfig() is { } config)
            return config.CombatLengthSeconds;

        HalvanePlatform.LeaveErrorReportingBreadcrumb("NavigationBattleEntity : battleConfig is null");
        return CombatLengthWithoutConfiguration;
    }

    void UpdateData()
    {
        Transform.LocalPosition = _useBattlePosition ? viewData.Place(Data.Position) : viewData.Place(Data);
        if (_poi != null)
            _poi.ID = ID;
    }

    void StartStrike()
    {
        if (!IsCombatDataValid())
            return;

        if (InjectedFleet == null || InjectedOtherFleet == null)
        {
            HalvanePlatform.LeaveErrorReportingBreadcrumb($"A strike of fleet {ID} can't be seen");
            return;
        }

        InjectedFleet.PrepareForCombat();
        InjectedOtherFleet.PrepareForCombat();
        SetupSpawner(AttackerTier);
        var weapons = Any(InjectedFleet.FleetStrikeWeapons);
        var weapon = weapons != null ? weapons.GetWeaponForTier(AttackerTier) : null;
        if (weapon != null)
            _spawner.Fire(ID, weapon, InjectedFleet, InjectedOtherFleet, HitType.Hit, Data.AttackerWeaponConfig.SpawnableConfig.StrikeWeaponsByPassShield);
    }

    void StartBattle()
    {
        if (_startCombatRoutine is not { IsDone: false })
            _startCombatRoutine = StartRoutine(BeginTogether());
        if (IsCombatDataValid())
            SetupSpawner(AttackerTier);
    }

    bool IsCombatDataValid()
    {
        if (Data == null)
            Debug.LogError("IsCombatDataValid: The fleet data for the battle entity is null");
        else if (Data.AttackerWeaponConfig == null || Data.DefenderWeaponConfig == null)
            Debug.LogErrorFormat("IsCombatDataValid: The weapon configuration for the battle entity with id {0} is invalid", ID);
        else
            return true;
        return false;
    }

    void SetupSpawner(int attackerTier)
    {
        _spawner.Initialize(ID);
        _spawner.SetupAttacker(Data.AttackerId, Data.AttackerWeaponConfig.SpawnableConfig, attackerTier);
        _spawner.SetupDefender(Data.DefenderId, Data.DefenderWeaponConfig.SpawnableConfig, Data.DefenderTier);
    }

    /// <summary>The other side may still be on its way onto the map.</summary>
    IEnumerator BeginTogether()
    {
        var start = DateTimeUtils.UtcNow;
        while (InjectedFleet == null || InjectedOtherFleet == null && InjectedFleet.Data?.DeployedFleet?.ClientBattleOpponentFleetId != null)
        {
            if (IsOver || (DateTimeUtils.UtcNow - start).TotalSeconds > Data.Duration)
                yield break;
            yield return null;
        }

        if (IsOver)
            yield break;

        InjectedFleet.FleetEntitySteeringState = NavigationFleetEntity.SteeringState.VehicleSteer;
        if (InjectedOtherFleet == null)
        {
            Besiege(InjectedFleet);
            yield break;
        }

        InjectedOtherFleet.FleetEntitySteeringState = NavigationFleetEntity.SteeringState.VehicleSteer;
        Fight(InjectedFleet, InjectedOtherFleet);
    }

    void Fight(NavigationFleetEntity fleet, NavigationFleetEntity target)
    {
        SetupPOI(fleet, target);
        // The ships of an armada leave the place at which they began.
        if (target.IsArmadaAttackable)
            _combatReticle.SetActive(false);
        fleet.PrepareForCombat();
        fleet.EnableSteeringForShipVersusShipCombat(target, Transform.Position);
        fleet.ActivateWeapons(this);
        target.EnableSteeringForShipVersusShipCombat(fleet, Transform.Position);
        target.ActivateWeapons(this);
    }

    void Besiege(NavigationFleetEntity fleet)
    {
        var place = Opponent.OrNull() ?? Transform;
        var isWave = InjectedOtherStarbase != null && WaveDefenseManager.Instance.IsActiveSystemWaveDefense();
        var radius = isWave ? InjectedOtherStarbase!.CombatAttackRadius : StationRadius;
        var station = _besieged = new BattleStationTarget(0, place.Position, place.Rotation, radius, place.Forward);
        // Each ship of an armada has a fight of its own.
        if (InjectedOtherAllianceStarbase is { Data: { AttackTime: null } common })
            (_marked, common.Attacker, common.AttackTime) = (common, fleet.Data, new TimerDataContext(DateTimeUtils.UtcNow.AddSeconds(BattleTimeRemaining)));
        fleet.EnableSteeringForShipVersusStationCombat(isWave ? SceneObject : place.SceneObject, station);
        fleet.ActivateWeapons(this);
        ActivateStationWeapons(fleet, station);
    }

    void EndCombatSteering(NavigationFleetEntity? fleetEntity, bool isAttacker)
    {
        if (fleetEntity == null)
            return;

        var isDestroyed = fleetEntity.HasLostBattle || !isAttacker && Data is { IsStrike: true, StrikeTargetDestroyed: true };
        if (!isDestroyed)
        {
            fleetEntity.StartEndOfCombatSteering();
            return;
        }

        var hasBurst = isAttacker && _hasAttackerFallen || Data is { IsStrike: false } && fleetEntity.HasBurst;
        var (position, rotation) = (fleetEntity.Transform.Position, fleetEntity.MeshSelector.FleetRotationTransform.Rotation);
        fleetEntity.DisableSteering();
        // The news that it is gone come a little later. A giant breaks up until then.
        if (!fleetEntity.IsArmadaAttackable)
            fleetEntity.Fall();
        fleetEntity.HasBurst = true;
        if (!hasBurst)
            _spawner.ExplodeShip(Data == null ? 0 : isAttacker ? Data.AttackerId : Data.DefenderId, position, rotation);
    }
}
