using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.WaveDefense;

/// <summary>
/// The place that is defended, on the map: it can be tapped, and hostiles that get through to it are seen fighting. What they do to it the server has
/// decided by then.
/// </summary>
public class WaveDefenseCentralEntityCombat : Behaviour
{
    [Stored] NavigationBattleEntity _battleEntityTemplate;
    [Stored] NavigationStarbaseEntity _centralEntity;
    [Stored] SteeringCombatConfiguration _centralEntityCombatConfig;

    /// <summary>Seconds for which the fight is shown.</summary>
    [Stored] float _fakeCombatDuration = 4;

    /// <summary>Whoever comes as near as this fights.</summary>
    [Stored] float _centralEntityCombatTriggerRadius = 50;
    [Stored] float _centralEntityCombatLocationRadius = 50;

    readonly List<NavigationBattleEntity> _activeBattleEntities = [];
    readonly Queue<NavigationBattleEntity> _inactiveBattleEntities = [];
    WaveDefenseManager? _waveDefenseManager;
    WaveDefenseCentralEntityData? _waveDefenseCentralEntityData;

    public WaveDefenseCentralEntityData WaveDefenseCentralEntityData
    {
        get
        {
            if (_waveDefenseCentralEntityData == null)
                SetWaveDefenseCentralEntityData();
            return _waveDefenseCentralEntityData!;
        }
    }

    static SectionManager Sections => Hub.SectionManager;

    protected override void OnCreated() => WaveDefenseManager.Instance.Combat = this;

    protected override void OnDestroyed()
    {
        while (_activeBattleEntities.Count > 0)
            ReleaseBattle(_activeBattleEntities[^1]);
        _inactiveBattleEntities.Clear();
        StopListening();
    }

    public void Setup(WaveDefenseManager manager)
    {
        _waveDefenseManager = manager;
        StopListening();
        Sections.OnEnterSection += OnEnterSection;
        WaveDefenseEvents.ChallengeAddedEvent += SetWaveDefenseCentralEntityData;
        WaveDefenseEvents.ChallengeUpdatedEvent += SetWaveDefenseCentralEntityData;
        _centralEntity.SetShieldActive(false);
    }

    public void SetWaveDefenseCentralEntityData()
    {
        _waveDefenseCentralEntityData ??= new WaveDefenseCentralEntityData();
        _waveDefenseCentralEntityData.SetData(_waveDefenseManager.OrNull()?.GetCurrentWaveDefense());
    }

    public bool IsFleetInCombat(FleetDeployedData fleet) => _activeBattleEntities.Exists(battle => battle.InjectedFleet != null && ReferenceEquals(battle.InjectedFleet.Data, fleet));

    /// <param name="skipUpdate">The fleet fights, and nobody else moves it.</param>
    /// <param name="onFinishCombat">When a fight that begins now is over.</param>
    public void CheckForWaveDefenseCentralEntityCombat(NavigationAbstractEntity entity, out bool skipUpdate, Action onFinishCombat)
    {
        var fleet = entity as NavigationFleetEntity;
        skipUpdate = IsFighting(fleet);
        if (skipUpdate || fleet == null || fleet.Data is not { FleetType: DeployedFleetType.Marauder, DeployedFleet.ClientBattleOpponentFleetId: null } data
            || !_waveDefenseManager!.IsActiveSystemWaveDefense()
            || data.SystemPosition.Length() >= _centralEntityCombatTriggerRadius)
            return;

        skipUpdate = true;
        if (fleet.SceneObject.ActiveInHierarchy)
            fleet.StartRoutine(Fight(fleet, data, onFinishCombat));
    }

    bool IsFighting(NavigationFleetEntity? fleet) => fleet != null && _activeBattleEntities.Exists(battle => battle.InjectedFleet == fleet);

    IEnumerator Fight(NavigationFleetEntity fleet, FleetDeployedData data, Action onFinishCombat)
    {
        if (!_inactiveBattleEntities.TryDequeue(out var marker))
            marker = Instantiate(_battleEntityTemplate, Transform);
        marker.SceneObject.SetActive(true);
        _activeBattleEntities.Add(marker);

        var direction = Vectors.Unit(fleet.Transform.Position - _centralEntity.Transform.Position);
        var battle = new BattleInstanceData(data, direction * _centralEntityCombatLocationRadius);
        var ship = data.Hull?.IdRefs is { } refs ? AssetDefinition.Find<ShipDefinition>(refs.ArtId) : null;
        battle.Initialise(data, ship != null ? ship.CombatConfiguration : null, _centralEntityCombatConfig, _fakeCombatDuration);
        marker.Bind(battle);
        data.SetBattlingWaveDefenseState(true);
        (marker.InjectedFleet, marker.InjectedOtherStarbase) = (fleet, _centralEntity);
        _centralEntity.SetShieldActive(true);
        marker.StartCombat();

        try
        {
            yield return _fakeCombatDuration;
        }
        finally
        {
            // Also for whoever leaves before the end: the ship is needed elsewhere then.
            ReleaseBattle(marker);
            if (_activeBattleEntities.Count == 0)
                _centralEntity.SetShieldActive(false);
            data.SetBattlingWaveDefenseState(false);
        }

        onFinishCombat();
    }

    void ReleaseBattle(NavigationBattleEntity? marker)
    {
        if (marker == null || !_activeBattleEntities.Remove(marker))
            return;

        // The end of the fight still needs to know who fought.
        var fleet = marker.InjectedFleet;
        marker.Release();
        (marker.InjectedFleet, marker.InjectedOtherStarbase) = (null, null);
        if (fleet != null)
            fleet.SceneObject.SetActive(false);
        marker.SceneObject.SetActive(false);
        if (!_inactiveBattleEntities.Contains(marker))
            _inactiveBattleEntities.Enqueue(marker);
    }

    void StopListening()
    {
        Sections.OnEnterSection -= OnEnterSection;
        WaveDefenseEvents.ChallengeAddedEvent -= SetWaveDefenseCentralEntityData;
        WaveDefenseEvents.ChallengeUpdatedEvent -= SetWaveDefenseCentralEntityData;
    }

    void Place()
    {
        var isThere = _waveDefenseManager != null && _waveDefenseManager.IsActiveSystemWaveDefense() && MapView.Data != null;
        if (isThere)
            _centralEntity.Transform.Position = MapView.Data.Place(Vector3.Zero);
        _centralEntity.SceneObject.SetActive(isThere);
        if (isThere)
            _centralEntity.SetRequiredLayer(true);
        if (_waveDefenseManager.OrNull()?.GetCurrentWaveDefense() is { } current && _centralEntity.Poi != null)
            _centralEntity.Poi.ID = current.GalaxyNode.ID;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (status.CurrentSection == SectionID.Navigation_System)
            Place();
        return CheckFeedback.Ignore;
    }
}
