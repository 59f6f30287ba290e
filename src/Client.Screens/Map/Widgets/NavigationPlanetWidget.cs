using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A planet's name, in the colour and with the sign of what it is good for. It makes room while the panel tells about the planet.</summary>
public class NavigationPlanetWidget : PoiWidget<PlanetIconData>, INavigationPoolingState
{
    const string colorDatabaseString = "navigation_planet_color_{0}";
    const float FirstPause = 0.25f;
    const float LongestPause = 8;

    public enum PlanetTypes
    {
        Mission, Starbase, HomeStarbase, NonInteractive, Mining, TerritoryEmbassy, Relay
    }

    [Stored] SceneObject _planetRootObj;
    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] Label _planetNameUIText;
    [Stored] ColourDatabase _colorDatabase;
    [Stored] InteractionStateChangeComponent _interactionStateChanger;

    /// <summary>One for each type of planet.</summary>
    [Stored] SceneObject[] _icons = [];

    [Stored] NavigationFleetSettings _fleetSettings;
    [Stored] Image _miningSign;

    /// <summary>What a mine holds, so that nobody has to look at each.</summary>
    [Stored] ImageSelector _resource;

    /// <summary>Tells about the territory at its embassy; it has a <see cref="TerritoryNavigationEmbassyWidget"/>.</summary>
    [Stored] SceneObject _embassyTemplate;

    CachedService<StarbaseService> _starbaseService;
    PlanetTypes _planetType;
    Color _ownColour;
    bool _pauseUpdating;
    bool _hasMissions;
    Routine? _refreshingMissions;
    float _pause;
    SceneObject? _spawnedEmbassyObj;

    public void PoolingStateChanged(bool isActive)
    {
        var panel = NavigationManager.Current.NavigationInteractionUIViewController;
        var viewer = panel == null ? null : panel.ObjectViewerLoadAndShow;
        if (viewer == null)
            return;

        viewer.OnObjectViewerShow -= ObjectViewerShowHandler;
        viewer.OnObjectViewerHide -= ObjectViewerHideHandler;
        if (!isActive)
            return;

        viewer.OnObjectViewerShow += ObjectViewerShowHandler;
        viewer.OnObjectViewerHide += ObjectViewerHideHandler;
        _pauseUpdating = false;
    }

    protected override void OnDidBindContext()
    {
        _interactionStateChanger.Bind(Context.ID);
        (_hasMissions, _pause) = (false, FirstPause);
        Hear(ref MissionEvents.MissionOffersChangedEvent, OnOffersChanged);
        Hear(ref MiningEvents.SlotDataStateChangedEvent, OnSlotsChanged);
        Hear(ref MiningEvents.SystemMinesUpdatedEvent, ShowHolder);
        Hear(ref MiningEvents.UserProfileUpdatedEvent, ShowHolder);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, ShowHolder);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_pauseUpdating)
            return;

        _planetType = GetPlanetType();
        if (_planetType == PlanetTypes.Mission)
            AskForMissions();
        RefreshPlanetType();
        ShowResource();
        _nameTextLocalizer.SetIdentifierParams(Context.Name);
    }

    protected override void OnAboutToReleaseContext()
    {
        _interactionStateChanger.Release();
        StopRoutine(_refreshingMissions);
        _refreshingMissions = null;
        DestroyTerritoryEmbassyWidget();
    }

    PlanetTypes GetPlanetType() =>
        Context.Mineable ? PlanetTypes.Mining
        : Context.Capturable ? PlanetTypes.Relay
        : Context.Missions ? PlanetTypes.Mission
        : !Context.PlayerContainer ? Context.TerritoryEmbassy ? PlanetTypes.TerritoryEmbassy : PlanetTypes.NonInteractive
        : Context.ID == _starbaseService.Service?.GetStarbaseAddress().Planet ? PlanetTypes.HomeStarbase : PlanetTypes.Starbase;

    void RefreshPlanetType()
    {
        var isEmbassy = _planetType == PlanetTypes.TerritoryEmbassy;
        if (isEmbassy)
            SpawnTerritoryEmbassyWidget();
        else
            DestroyTerritoryEmbassyWidget();
        _planetRootObj.SetActive(!isEmbassy);

        // Nothing is left to do there.
        var shown = _planetType == PlanetTypes.Mission && !_hasMissions ? PlanetTypes.NonInteractive : _planetType;
        if (_colorDatabase.GetEntryForIdentifier(string.Format(CultureInfo.InvariantCulture, colorDatabaseString, (int)shown)) is { } entry)
            _ownColour = entry.Asset;
        ShowHolder();
        for (var i = 0; i < _icons.Length; i++)
            _icons[i].SetActive(i == (int)shown);
    }

    /// <summary>As the ring of the mine does.</summary>
    void ShowHolder() =>
        _planetNameUIText.Color = _miningSign.Color = _fleetSettings.ColourOf(MiningManager.Instance.GetCachedNodeData(Context.ID)) ?? _ownColour;

    void OnSlotsChanged(List<MiningSlotData> slots) => ShowHolder();

    void ShowResource()
    {
        var resource = Context.Mineable ? SpecManager.Instance.GetResourceSpec(Context.ResourceId) : null;
        _resource.SceneObject.SetActive(resource != null);
        if (resource != null)
            _resource.SetIdentifierParams(resource.IdRefs.ArtId);
    }

    void OnOffersChanged() => RefreshAppearance();

    void AskForMissions()
    {
        var planet = Context;
        MissionManager.Instance.GetMissionsForNode(planet.Address, new CallbackContainer<List<IMission>?>(missions =>
        {
            if (Context == planet)
                OnNodeMissionListSuccessful(missions);
        }, error =>
        {
            _hasMissions = false;
            Debug.LogErrorFormat("Unable to get missions: {0}", error);
        }, CallbackErrorHandling.HandleError));
    }

    void OnNodeMissionListSuccessful(List<IMission>? missions)
    {
        if (missions == null)
        {
            StopRoutine(_refreshingMissions);
            _refreshingMissions = StartRoutine(RefreshMissions());
        }

        _hasMissions = missions?.Any() == true;
        RefreshPlanetType();
    }

    /// <summary>The list isn't there yet.</summary>
    IEnumerator RefreshMissions()
    {
        yield return _pause;
        _pause = float.Min(_pause * 2, LongestPause);
        _refreshingMissions = null;
        RefreshAppearance();
    }

    void SpawnTerritoryEmbassyWidget()
    {
        if (_spawnedEmbassyObj == null)
            _spawnedEmbassyObj = Instantiate(_embassyTemplate, Transform);
        _spawnedEmbassyObj.Transform.LocalPosition = Vector3.Zero;
        var widget = _spawnedEmbassyObj.GetComponent<TerritoryNavigationEmbassyWidget>()!;
        widget.BindDataContext(null, Context.Address);
        widget.RefreshAppearance();
        _spawnedEmbassyObj.SetActive(true);
    }

    void DestroyTerritoryEmbassyWidget()
    {
        if (_spawnedEmbassyObj != null)
            Destroy(_spawnedEmbassyObj);
        _spawnedEmbassyObj = null;
    }

    void ObjectViewerShowHandler(NavigationInteractionUIContext context)
    {
        if (Context != null && context.Poi != null && context.Poi.ID == Context.ID)
        {
            _pauseUpdating = true;
            _planetRootObj.SetActive(false);
            return;
        }

        ObjectViewerHideHandler(context);
    }

    void ObjectViewerHideHandler(NavigationInteractionUIContext context)
    {
        if (!_pauseUpdating)
            return;

        _pauseUpdating = false;
        RefreshAppearance();
    }
}
