using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>Tells the effects of a ship whose it is, how it is now and what it does. Its engines burn by that.</summary>
public class ShipFxHandle : Behaviour
{
    const float SecondsToBurn = 0.35f;

    /// <summary>Seconds from the start of a leap in which it still shows.</summary>
    const float LeapTime = 2;

    static readonly int Thrust = NameHash.Of("_Thrust");

    [Stored] ShipSubAssetSpawner _shipSubSpawner;

    /// <summary>All that shows on the ship hangs below it.</summary>
    [Stored] ShipVFXHolder _vfxHolder;

    /// <summary>The distance from the camera in the measures of the hull: from farther away nobody would see the effects of a ship in its dock.</summary>
    [Stored] float _vfxDisableDistance = 180;

    /// <summary>Where effects come softly. Elsewhere they are there at once.</summary>
    [Stored]
    SectionID[] _vfxFadeSections =
    [
        SectionID.ShipConstruction_Details, SectionID.ShipManagement_Details, SectionID.ShipManagement_Selection, SectionID.Navigation_System,
        SectionID.ShipCosmetics_Preview, SectionID.ShipCosmetics_Management
    ];

    readonly List<Renderer> _engines = [];
    SceneObject? _model;
    float _thrust = 1;
    float _thrustVelocity;
    bool _isWreck;
    SectionID? _section;

    /// <summary>None for a ship that nobody flies, which is whole.</summary>
    public FleetPlayerData? FleetPlayerData { get; private set; }

    /// <summary>Somebody's fleet on the map. The player's own comes first.</summary>
    public FleetDeployedData? FleetDeployedData { get; private set; }

    public ShipActivity Activity { get; private set; }

    /// <summary>Where the ship is shown: in the section that the player is in, unless somebody says otherwise.</summary>
    public SectionID Section
    {
        get => _section ?? SectionManager.Current;
        set => _section = value;
    }

    /// <summary>The ship lies in a dock of the station, which can be seen from far away.</summary>
    public bool EnableUpdateLoop { get; set; }

    public void SetData(FleetPlayerData? data)
    {
        Unbind();
        (FleetPlayerData, FleetDeployedData) = (data is { HasShip: true } ? data : null, null);
        if (FleetPlayerData != null)
            FleetPlayerData.OnStateChangedEvent += RebuildSubAssets;
        RebuildSubAssets();
    }

    public void SetData(FleetDeployedData? data)
    {
        Unbind();
        (FleetPlayerData, FleetDeployedData) = (null, data);
        if (FleetDeployedData != null)
            FleetDeployedData.OnGameDataUpdated += RebuildSubAssets;
        RebuildSubAssets();
    }

    /// <summary>A ship that nobody flies.</summary>
    /// <param name="health">From 0 to 1.</param>
    /// <param name="shipId">What happens to it is told with its id.</param>
    public void SetupWithoutPlayerData(ShipActivity activity = ShipActivity.None, double health = 1, long shipId = 0)
    {
        Unbind();
        ChooseFade();
        (FleetPlayerData, FleetDeployedData, Activity, _isWreck) = (null, null, activity, health <= 0);
        _shipSubSpawner.Setup(shipId, health);
    }

    /// <inheritdoc cref="ShipSubAssetSpawner.Expect"/>
    public void Expect(long shipId) => _shipSubSpawner.Expect(shipId);

    /// <summary>What the effects lie on. Null while there is no ship.</summary>
    public void SetModel(SceneObject? model)
    {
        _model = model;
        _engines.Clear();
        _vfxHolder.SetModel(model);
    }

    public void SetVfxActive(bool active) => _vfxHolder.SceneObject.SetActive(active);

    public void RebuildSubAssets()
    {
        ChooseFade();
        _isWreck = false;
        if (FleetDeployedData is { } deployed)
        {
            Activity = Of(deployed);
            _shipSubSpawner.Setup(deployed.ShipLayout.FirstOrDefault(), deployed.GetStat(StatType.CurrentHullHP).NormalizedValue);
            return;
        }

        Activity = FleetPlayerData == null ? ShipActivity.None : Of(FleetPlayerData);
        _shipSubSpawner.Setup(FleetPlayerData?.Ship?.ID ?? 0, FleetPlayerData?.GetStat(StatType.CurrentHullHP).NormalizedValue ?? 1);
    }

    protected override void OnUpdate()
    {
        if (EnableUpdateLoop)
            HideWhatIsFar();
        var wanted = Activity switch
        {
            _ when _isWreck || Activity.HasFlag(ShipActivity.Defeated) => 0,
            _ when Activity.HasFlag(ShipActivity.Docked) => 0.12f,
            _ when Activity.HasFlag(ShipActivity.Warping) => 3.4f,
            _ when Activity.HasFlag(ShipActivity.Moving) => 1.9f,
            _ => 0.7f
        };
        var isNew = _engines.Count == 0 || _engines.Exists(static engine => engine == null || !engine.SceneObject.ActiveInHierarchy);
        if (_model == null || !isNew && Vectors.AreClose(_thrust, wanted))
            return;

        // A model that comes in by steps brings new engines with each of them.
        if (isNew)
        {
            _engines.Clear();
            _engines.AddRange(_model.GetComponentsInChildren<DetailRenderer>());
        }

        _thrust = Vectors.SmoothDamp(_thrust, wanted, ref _thrustVelocity, SecondsToBurn, Clock.Delta);
        foreach (var engine in _engines)
            engine.Values.SetFloat(Thrust, _thrust);
    }

    protected override void OnDestroyed() => Unbind();

    void ChooseFade()
    {
        if (GetComponent<VFXAlphaTransition>() is { } fade)
            fade.Enabled = Array.IndexOf(_vfxFadeSections, Section) >= 0;
    }

    /// <summary>Leaves the ship as it is in other sections.</summary>
    void HideWhatIsFar()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        var isShown = Section switch
        {
            SectionID.ShipManagement_Details => true,
            SectionID.Starbase_Exterior => camera == null || Vector3.Distance(camera.Transform.Position, Transform.Position) < _vfxDisableDistance * Transform.WorldScale.X,
            _ => _vfxHolder.SceneObject.ActiveSelf
        };
        if (isShown != _vfxHolder.SceneObject.ActiveSelf)
            SetVfxActive(isShown);
    }

    static ShipActivity Of(FleetPlayerData fleet)
    {
        var activity = fleet.CurrentState switch
        {
            FleetState.Warping => ShipActivity.Warping,
            FleetState.Impulsing => ShipActivity.Moving,
            FleetState.Destroyed => ShipActivity.Defeated,
            _ => fleet.IsHome ? ShipActivity.Docked : ShipActivity.None
        };
        if (fleet.ActiveCourse is { IsInstantWarp: true } course && (fleet.CurrentState == FleetState.WarpCharging
                || fleet.CurrentState == FleetState.Impulsing && course.CurrentSection is { TimeElapsed: <= LeapTime }))
            activity |= ShipActivity.InstantWarping;
        if (fleet.IsMining)
            activity |= ShipActivity.Mining;
        if (fleet.HasAttribute(FleetStateAttributes.IsCloaking))
            activity |= ShipActivity.Cloaked | (fleet.CurrentState is FleetState.IdleInSpace or FleetState.Impulsing ? ShipActivity.Cloaking : 0);
        return activity;
    }

    static ShipActivity Of(FleetDeployedData fleet)
    {
        var activity = fleet.CurrentState switch
        {
            DeployedFleetState.Warping => ShipActivity.Warping,
            DeployedFleetState.Moving => ShipActivity.Moving,
            _ => ShipActivity.None
        };
        if (fleet.GetStat(StatType.CurrentHullHP).CurrentValue == 0)
            activity |= ShipActivity.Defeated;
        if (fleet.IsDigging)
            activity |= ShipActivity.Mining;
        if (fleet.HasActiveStatusEffect(StatusEffectType.Cloaked))
            activity |= ShipActivity.Cloaked | (fleet.CurrentState is DeployedFleetState.Idle or DeployedFleetState.Warping ? ShipActivity.Cloaking : 0);
        return activity;
    }

    void Unbind()
    {
        if (FleetPlayerData != null)
            FleetPlayerData.OnStateChangedEvent -= RebuildSubAssets;
        if (FleetDeployedData != null)
            FleetDeployedData.OnGameDataUpdated -= RebuildSubAssets;
    }
}
