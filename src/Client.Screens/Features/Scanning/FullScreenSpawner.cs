using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Shows the model of a target, always as large, but for a giant in a report. A ship is drawn by the scanner before it is seen.</summary>
public class FullScreenSpawner : Behaviour
{
    const long PlaceholderShip = 23;
    const long NoSkin = -1;

    /// <summary>How much larger than any ship a giant is that takes an armada.</summary>
    const float GiantSize = 1.7f;

    /// <summary>Where the middle of a giant or a station is at most in a report, as words stand above.</summary>
    const float HighestOfTall = 2.5f;

    /// <summary>A station is broad: in a report both sides step so far apart, and it is a bit smaller.</summary>
    const float AsideOfStation = 1.3f;
    const float StationSize = 0.9f;
    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    [Stored] LODTransitionRunner _transitionRunner;

    /// <summary>Gets what is seen of the ship, for its light.</summary>
    [Stored] RendererRuntimeSet _shipRendererRuntimeSet;
    [Stored] AssetBundleResource _starbaseResource = new();
    [Stored] AssetBundleResource _allianceStarbaseResource = new();

    /// <summary>What shows on a ship how it is, in the measures of its hull.</summary>
    [Stored] ShipFxHandle _damage;

    /// <summary>How a ship looks to whoever has scanned it deeply.</summary>
    [Stored(Optional = true)] XRayRenderer? _deepScan;

    /// <summary>What the largest of its measures becomes.</summary>
    [Stored] float _size = 10;

    AssetBundleResource? _resource;
    SceneObject? _gameObject;
    TargetData? _shown;
    bool _isFitted;
    bool _isSeenThrough;
    bool _isWhole;

    protected override void OnUpdate()
    {
        if (_gameObject == null || _isFitted)
            return;

        var isStation = _shown is { IsStarbase: true } or { IsAllianceStarbase: true };
        var isGiant = !isStation && _shown is { BattleFleetData: not null, HullType: HullType.ArmadaTarget };
        var isReport = _shown is { IsBattle: true };
        _isFitted = ShipFit.TryFitAny(_gameObject, _size * (isGiant ? GiantSize : isReport && isStation ? StationSize : 1));
        if (_isFitted && isReport && _shown!.ParentData is { IsStarbase: true } or { IsAllianceStarbase: true })
            _gameObject.Transform.Position += Vector3.UnitX * MathF.CopySign(AsideOfStation, Transform.Parent!.LocalPosition.X);
        if (_isFitted && (isGiant || isStation && isReport))
            _gameObject.Transform.Position -= Vector3.UnitY * Math.Max(_gameObject.Transform.Position.Y - HighestOfTall, 0);
    }

    protected override void OnDestroyed() => ReleaseResources();

    public void Load(TargetData? data)
    {
        if (data != null && data == _shown && _gameObject != null)
            return;

        ReleaseResources();
        if (data is { TargetLost: true })
            return;

        _shown = data;
        _resource = Choose(data);
        if (_resource == null)
            return;

        _resource.DidCompleteLoadEvent += OnLoaded;
        _resource.Load<SceneObject>(this);
        if (_resource is { IsLoaded: true } && _gameObject == null)
            OnLoaded(_resource);
    }

    /// <summary>Called as soon as the scanner has drawn it.</summary>
    public void SeeThrough()
    {
        _isSeenThrough = true;
        if (_isWhole && _deepScan != null)
            _deepScan.Refresh(true);
    }

    public void ReleaseResources()
    {
        if (_deepScan != null)
            _deepScan.Refresh(false);
        _isSeenThrough = _isWhole = false;
        _transitionRunner.Reset();
        _shipRendererRuntimeSet.Clear();
        if (_gameObject != null && _damage.Transform.Parent == _gameObject.Transform)
        {
            _damage.Transform.SetParent(Transform, false);
            _damage.SetModel(null);
            _damage.SetupWithoutPlayerData();
        }

        if (_gameObject != null)
            Destroy(_gameObject);
        if (_resource != null)
            _resource.DidCompleteLoadEvent -= OnLoaded;
        (_gameObject, _resource, _shown) = (null, null, null);
    }

    AssetBundleResource? Choose(TargetData? data)
    {
        if (data is { IsStarbase: true })
            return _starbaseResource;
        if (data is { IsAllianceStarbase: true })
            return _allianceStarbaseResource;

        AssetBundleResource? resource = null;
        if (data?.FleetDeployedData is { } fleet ? ShipCosmeticsUtils.TryGetShipResource(fleet, out resource)
            : data?.PlayerFleetData?.Ship is Ship own ? ShipCosmeticsUtils.TryGetShipResource(own, out resource)
            : data?.Hull?.IdRefs is { } refs && ShipCosmeticsUtils.TryGetShipResource(refs.ArtId, NoSkin, out resource))
            return resource;
        return AssetDefinition.Find<ShipDefinition>(PlaceholderShip)?.Resource;
    }

    void OnLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnLoaded;
        if (_gameObject != null || resource != _resource)
            return;

        _isFitted = false;
        if (_shown is { IsStarbase: true } or { IsAllianceStarbase: true })
        {
            _gameObject = Instantiate((SceneObject)resource.LoadedResource!, Transform);
            StationModel.Show(_gameObject, _shown.DrydockCount, _shown.IsShielded);
            if (_shown.FleetState == FleetState.Destroyed)
                ShowWreck();
            return;
        }

        _gameObject = AssetLODStreaming.Wrap(resource, Transform);
        if (_shown?.BattleFleetData is { } ships)
            _damage.Expect(ships.ShipLayout?.FirstOrDefault() ?? 0);
        _transitionRunner.InitTransition(_gameObject, StateCallback);
    }

    void StateCallback(TransitionState state)
    {
        if (state == TransitionState.Transition)
            _shipRendererRuntimeSet.AddRenderers([.. _gameObject!.GetComponentsInChildren<Renderer>()]);
        // A ship that was lost burns as soon as its first lines are drawn.
        if (state < TransitionState.Finished && _shown is { IsBattle: true, FleetState: FleetState.Destroyed } and not { HullType: HullType.ArmadaTarget })
            ShowState();
        if (state != TransitionState.Finished)
            return;

        _isWhole = true;
        if (_isSeenThrough)
            SeeThrough();
        ShowState();
    }

    /// <summary>Shows it as it came out of a battle, or as it is now.</summary>
    void ShowState()
    {
        _damage.Transform.SetParent(_gameObject!.Transform, false);
        _damage.SetModel(_gameObject);
        if (_shown?.BattleFleetData is { } ships)
        {
            _damage.SetupWithoutPlayerData(health: ships.StatsAfterBattle.GetStat(StatType.CurrentHullHP).NormalizedValue, shipId: ships.ShipLayout?.FirstOrDefault() ?? 0);
            if (_shown.FleetState == FleetState.Destroyed)
                ShowWreck();
        }
        else if (_shown?.PlayerFleetData is { } own)
            _damage.SetData(own);
        else if (_shown?.FleetDeployedData is { } fleet)
            _damage.SetData(fleet);
        else
            _damage.SetupWithoutPlayerData();
    }

    /// <summary>The lights are out, a station burns, and a giant is torn.</summary>
    void ShowWreck()
    {
        foreach (var hull in _gameObject!.GetComponentsInChildren<DetailRenderer>())
            hull.Values.SetFloat(BrightnessId, 0);
        _gameObject.Find("hull/model/fires").OrNull()?.SetActive(true);
        foreach (var wounds in _gameObject.GetComponentsInChildren<GiantWounds>(includeInactive: true))
        {
            if (wounds.Transform.Parent!.SceneObject.ActiveInHierarchy)
                wounds.ShowWreck();
        }
    }
}
