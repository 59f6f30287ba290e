using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The name plate of a player's station. That of the chosen one stands out, while the panel tells the rest.</summary>
public class NavigationStarbaseWidget : PoiWidget<StarbaseData>, INavigationZoom
{
    const float ChosenSize = 1.2f;

    /// <summary>Units of the canvas that it stands further away, as the mark of the chosen station lies between them.</summary>
    const float RoomOfMark = 12;

    const float OthersAlpha = 0.45f;
    const string homeStarbaseColorString = "home_starbase";
    const string otherStarbaseColorString = "other_starbase";
    const string _allianceStarbaseLabelColorString = "same_alliance";
    const string _ownAllianceTagStarbaseColorString = "other_starbase_same_alliance";

    [Stored] RectTransform _words;

    /// <summary>A plate without words would be a black spot.</summary>
    [Stored] CanvasGroup _look;
    [Stored] TextLocalizer _playerName;
    [Stored] Label _playerNameUIText;
    [Stored] TextLocalizer _allianceName;
    [Stored] Label _allianceUIText;
    [Stored] TextLocalizer _starbaseLevel;
    [Stored] Label _starbaseLevelUIText;
    [Stored] TextLocalizer _server;
    [Stored] ColourDatabase _colorDatabase;
    [Stored] InteractionStateChangeComponent _interactionStateChanger;

    readonly LocaleTextContext homeLabelContext = new("navigation_starbase_home_tag", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext otherPlayerLabelAndDiplomacyStatusContext = new("alliances_main_tag_diplomacy_{0}", "alliances") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerNameTextContext = new("shared_single_value", "shared_common") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerLevelOnlyTextContext = new("map_level", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerLevelAndDiplomacyStatusTextContext = new("shared_x_then_y", "shared_common") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly LocaleTextContext _diplomacySymbolTextContext = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };

    StarbaseData? _subscribed;
    float _alpha = 1;
    float _height;
    bool _isChosen;

    public void OnZoomChanged(ZoomLevels level)
    {
        if (Context?.UserData is { } owner)
            ShowLevel(owner, level);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _height = _words.AnchoredPosition.Y;
    }

    protected override void OnDidBindContext()
    {
        // Each change of the station binds it anew.
        if (Context != _subscribed)
        {
            _interactionStateChanger.Bind(Context.ID);
            ShowChoice(MapView.Pan.OrNull()?.GetTrackingPOI());
        }

        Subscribe(Context);
    }

    protected override void OnAboutToReleaseContext()
    {
        Subscribe(null);
        _interactionStateChanger.Release();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _look.Alpha = Context.UserData is { IsLocalPlayer: true } or { Name.Length: > 0 } ? _alpha : 0;
        if (Context.UserData is not { } owner)
            return;

        _words.Pivot = _words.Pivot with { X = (1 - LabelSide.Of(Context)) / 2f };
        PlaceWords();
        var alliance = owner.Alliance is { Id: not 0 } own ? own : null;
        var isAllied = alliance?.OwnAlliance == true;
        var colour = ColourOf(owner.IsLocalPlayer ? homeStarbaseColorString : isAllied ? _allianceStarbaseLabelColorString : otherStarbaseColorString);
        _playerNameUIText.Color = _allianceUIText.Color = _starbaseLevelUIText.Color = colour;
        if (isAllied && !owner.IsLocalPlayer)
            _allianceUIText.Color = ColourOf(_ownAllianceTagStarbaseColorString);

        // The short name of an alliance comes a moment after its members.
        _allianceName.SceneObject.SetActive(owner.IsLocalPlayer || alliance is { Tag.Length: > 0 });
        if (owner.IsLocalPlayer)
            _allianceName.SetContext(homeLabelContext);
        else if (alliance != null)
        {
            otherPlayerLabelAndDiplomacyStatusContext.IdentifierParameters = [(int)StatusOf(owner)];
            otherPlayerLabelAndDiplomacyStatusContext.TextParameters = [alliance.Tag];
            _allianceName.SetContext(otherPlayerLabelAndDiplomacyStatusContext);
        }

        _playerName.SceneObject.SetActive(!owner.IsLocalPlayer);
        _playerNameTextContext.TextParameters = [owner.Name];
        _playerName.SetContext(_playerNameTextContext);
        ServerRivalWidget.Mark(_server, owner);

        ShowLevel(owner, MapView.ZoomLevel);
    }

    /// <summary>Has the names of the other stations step back.</summary>
    void ShowChoice(POI? poi)
    {
        var isStationChosen = poi != null && poi.InteractableType == InteractableType.Starbase;
        _isChosen = isStationChosen && poi!.ID == Context?.ID;
        _words.LocalScale = new Vector3(_isChosen ? ChosenSize : 1);
        PlaceWords();
        _alpha = isStationChosen && !_isChosen ? OthersAlpha : 1;
        if (_look.Alpha > 0)
            _look.Alpha = _alpha;
    }

    void OnChoice(POI? poi, InputInteractionType type) => ShowChoice(type == InputInteractionType.HideAll ? null : poi);

    void PlaceWords()
    {
        if (Context != null)
            _words.AnchoredPosition = _words.AnchoredPosition with { Y = (_height + (_isChosen ? RoomOfMark : 0)) * (LabelSide.IsBelow(Context) ? -1 : 1) };
    }

    /// <summary>Shows the level; from afar a sign beside it tells where friends are.</summary>
    void ShowLevel(UserProfile owner, ZoomLevels zoom)
    {
        _starbaseLevel.SceneObject.SetActive(owner.Level > 0);
        var status = StatusOf(owner);
        _playerLevelOnlyTextContext.TextParameters = [owner.Level];
        if (zoom == ZoomLevels.Near || status == AllianceDiplomacyStatus.Neutral)
        {
            _starbaseLevel.SetContext(_playerLevelOnlyTextContext);
            return;
        }

        _diplomacySymbolTextContext.IdentifierParameters = [(int)status];
        _playerLevelAndDiplomacyStatusTextContext.TextParameters = [$"{LocaleUtilities.Localize(_playerLevelOnlyTextContext, false, false)} ", _diplomacySymbolTextContext];
        _starbaseLevel.SetContext(_playerLevelAndDiplomacyStatusTextContext);
    }

    static AllianceDiplomacyStatus StatusOf(UserProfile owner) =>
        owner.Alliance is { Id: not 0 } alliance && AllianceManager.Instance.TryGetAllianceDiplomacyStatus(alliance.Id, out var known) ? known.DiplomacyStatus : AllianceDiplomacyStatus.Neutral;

    void Subscribe(StarbaseData? station)
    {
        if (_subscribed is { } former)
        {
            former.OnUpdate -= RefreshAppearance;
            if (former.UserData != null)
                former.UserData.OnUpdatedEvent -= UpdateUserProfile;
        }

        _subscribed = station;
        UIEvents.OnInteractionUIStateChange.RemoveCallback(OnChoice);
        if (station == null)
            return;

        UIEvents.OnInteractionUIStateChange.Callback += OnChoice;

        station.OnUpdate += RefreshAppearance;
        if (station.UserData != null)
            station.UserData.OnUpdatedEvent += UpdateUserProfile;
    }

    void UpdateUserProfile(UserProfile profile) => RefreshAppearance();

    Color ColourOf(string name) => _colorDatabase.GetEntryForIdentifier(name)?.Asset ?? Color.White;
}
