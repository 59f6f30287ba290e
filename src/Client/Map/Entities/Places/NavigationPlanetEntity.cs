using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A planet in its system: what can be tapped, and the marks of missions, mines and stations. Its body is drawn by the universe.</summary>
public class NavigationPlanetEntity : NavigationAbstractEntity<PlanetIconData>
{
    const long NoPlanet = -1;

    const float TakenAlpha = 0.6f;
    static readonly int _gapsId = NameHash.Of("_Gaps");

    /// <summary>Of all bodies, below the plane of the fleets.</summary>
    const float Depth = -36;

    [Stored] NavigationPlanetSettings _sharedSettings;
    [Stored] NavigationFleetSettings _fleetSettings;
    [Stored] SceneObject _meshLODGroup;
    [Stored] SceneObject _mission;
    [Stored] SceneObject _mining;
    [Stored] SceneObject _playerContainer;
    [Stored] Tutorial3dComponent _tutorial3DComponent;

    MiningNodeData? _miningNodeData;

    public override long ID => Data?.ID ?? NoPlanet;
    public NavigationPlanetSettings SharedSettings => _sharedSettings;

    /// <summary>Where the body is, and as large: it lies below the plane of the fleets.</summary>
    public Transform Body => _meshLODGroup.Transform;

    [MemberNotNullWhen(true, nameof(_miningNodeData))] bool HasMiningSlots => _miningNodeData is { MiningSlots.Count: > 0 };

    protected override void OnEnabled()
    {
        Hear(ref MissionEvents.MissionOffersChangedEvent, ShowMissions);
        Hear(ref MiningEvents.UserProfileUpdatedEvent, ShowHolder);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, ShowHolder);
    }

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            UpdateLODGroupScale(CurrentScale);
    }

    public void UpdateLODGroupScale(float scale) => _meshLODGroup.Transform.LocalScale = new Vector3(scale * _sharedSettings.PlanetScaleMultiplier);

    public void RefreshMine()
    {
        if (_miningNodeData != null && _poi != null)
            _poi.Enabled = HasMiningSlots;
        _mining.SetActiveWithNullCheck(HasMiningSlots && (Data.Mineable || _miningNodeData.MiningSlots[0].SlotData.DockPointType == DockPointType.CAPTURING));
        ShowHolder();
    }

    protected override void DidBindData()
    {
        MiningEvents.SystemMinesUpdatedEvent += SystemMinesUpdatedEventHandler;
        SystemMinesUpdatedEventHandler();
    }

    protected override void DidReleaseData()
    {
        MiningEvents.SystemMinesUpdatedEvent -= SystemMinesUpdatedEventHandler;
        ForgetMines();
    }

    void SystemMinesUpdatedEventHandler()
    {
        _tutorial3DComponent.TutorialId = TutorialManager.Instance.GetPlanetTutorialID(Data);

        ForgetMines();
        _miningNodeData = MiningManager.Instance.GetCachedNodeData(Data.ID);
        if (_miningNodeData != null)
            _miningNodeData.OnNodesUpdatedEvent += NodesUpdatedEventHandler;
        if (_poi != null)
        {
            if (_miningNodeData == null)
                _poi.Enabled = !Data.NonInteractive;
            _poi.ID = Data.ID;
        }

        Transform.LocalPosition = viewData.Place(Data);
        Transform.LocalScale = new Vector3(Data.PlanetScale);
        Body.LocalPosition = new Vector3(0, Depth / Data.PlanetScale, 0);
        UpdateLODGroupScale(CurrentScale);
        ShowMissions();
        _playerContainer.SetActiveWithNullCheck(Data.PlayerContainer);
        RefreshMine();
    }

    void ShowMissions() => _mission.SetActiveWithNullCheck(Data is { Missions: true });

    void NodesUpdatedEventHandler() => RefreshMine();

    /// <summary>The ring of a free mine is open.</summary>
    void ShowHolder()
    {
        var ring = _mining.GetComponent<MeshRenderer>()!.Values;
        ring.ClearValues();
        if (_fleetSettings.ColourOf(_miningNodeData) is not { } colour)
            return;

        ring.SetColor(Material.ColorId, colour with { A = TakenAlpha });
        ring.SetFloat(_gapsId, 0);
    }

    void ForgetMines()
    {
        if (_miningNodeData != null)
            _miningNodeData.OnNodesUpdatedEvent -= NodesUpdatedEventHandler;
        _miningNodeData = null;
    }
}
