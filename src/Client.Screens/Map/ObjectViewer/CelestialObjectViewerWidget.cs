using Vantro.Orvex.SharedFeatures.UI;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>Where an alliance can have its station: whether the place is free, how far the chosen fleet has to fly, and the order to bring the player's alliance's station here.</summary>
public class CelestialObjectViewerWidget : PlaceViewerWidget
{
    const long NoAlliance = -1;
    const float RefreshInterval = 0.9f;

    [Stored] SceneObject _free;
    [Stored] SceneObject _taken;

    /// <summary>What can be dug there.</summary>
    [Stored] TextLocalizer _resource;

    /// <summary>How much more of that the hold of the common station takes.</summary>
    [Stored] TextLocalizer _room;
    [Stored] GenericButtonWidget _moveButton;
    [Stored] LocaleTextContext _withoutAlliance = new("place_for_alliances", "alliance_starbase");
    [Stored] LocaleTextContext _tooFar = new("place_too_far", "alliance_starbase");

    /// <summary>Gets the length of the longest lane.</summary>
    [Stored] LocaleTextContext _outOfRange = new("place_out_of_range", "alliance_starbase");
    [Stored] LocaleTextContext _onOtherServer = new("territory_error_8", "shared_common");
    [Stored] LocaleTextContext _starName = new("title_{0}", "entity");
    [Stored] LocaleTextContext _freeName = new("free_mooring", "alliance_starbase");

    float _timeSinceLastUpdate;

    long? Resource => Poi == null ? null : World.GetTreeNode(Poi.ID)?.ParsedAttributes.HarvestingResourceId;
    static AllianceStarbaseManager AllianceStation => AllianceStarbaseManager.Instance;

    public override void Show()
    {
        base.Show();
        OnClick(_moveButton, Move);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, ContextChanged);
    }

    /// <summary>The station's rigs go on filling its hold.</summary>
    protected override void OnUpdate()
    {
        _timeSinceLastUpdate += Clock.Delta;
        if (_timeSinceLastUpdate < RefreshInterval || m_context == null || Poi == null)
            return;

        _timeSinceLastUpdate = 0;
        AllianceStation.ShowRoomFor(Resource, _room);
    }

    protected override Bookmark CreateBookmark(Location place) => new(place, BookmarkLocationType.CelestialObject)
    {
        ResourceLocaId = Resource is { } resource ? Specs.GetResourceSpec(resource)?.IdRefs.LocaId ?? 0 : 0
    };

    /// <summary>A free mooring is called as on the map.</summary>
    protected override string FindName(POI poi) => IsFree(poi) ? LocaleUtilities.Localize(_freeName, false, false) : base.FindName(poi);

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Poi == null)
            return;

        var isFree = IsFree(Poi);
        _free.SetActive(isFree);
        _taken.SetActive(!isFree);
        _resource.SceneObject.SetActive(Resource != null);
        if (Resource is { } resource)
            _resource.SetTextParameters(LocaleUtilities.Localize(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [resource] }, false, false));
        AllianceStation.ShowRoomFor(Resource, _room);
        _moveButton.SceneObject.SetActive(isFree);
        if (isFree)
            Offer();
    }

    static bool IsFree(POI poi) => AllianceContainerManager.Instance.GetAllianceIdForContainer(poi.ID) == NoAlliance;

    /// <summary>Whoever has a station hears first whether it can be towed so far.</summary>
    void Offer()
    {
        var station = AllianceStation;
        var hasAlliance = LocalPlayer.Alliance != null;
        var isAtHome = LocalPlayer.IsAtHome;
        _moveButton.OverrideInteractable(hasAlliance && isAtHome);
        _moveButton.SetOffReason(hasAlliance ? _onOtherServer : _withoutAlliance);
        if (!hasAlliance || !isAtHome || !station.HasAllianceStarbase())
            return;

        var place = Poi!.ID;
        _moveButton.OverrideInteractable(false);
        _moveButton.SetOffReason(_tooFar);
        station.CalculateRelocationPath(Poi.Address, (way, longestLane) =>
        {
            if (this == null || Poi == null || Poi.ID != place)
                return;

            var (isInReach, isAttacked) = (way is { Valid: true, Result: PathFindResult.Ok }, station.IsAllianceStarbaseUnderAttack);
            _moveButton.OverrideInteractable(isInReach && !isAttacked && !station.IsAllianceAssaulting);
            if (isInReach)
                _moveButton.SetOffReason(station.Texts.WhyNoRecall(isAttacked).Description);
            else if (longestLane > 0)
                _moveButton.SetOffReason(new LocaleTextContext(_outOfRange) { TextParameters = [longestLane] });
        });
    }

    void Move()
    {
        if (Poi == null || LocalPlayer.Alliance is not { } alliance || RelocationPopUpViewController.TellThatItRests())
            return;

        var (station, star) = (AllianceStation, Poi.Address.System);
        var move = new RelocationContext
        {
            SelectedSystemId = star,
            POI = Poi,
            AllianceProfile = alliance,
            IsRelocatingAllianceStarbase = true,
            HasAllianceStarbase = station.HasAllianceStarbase(),
            SystemNameContext = new LocaleTextContext(_starName) { IdentifierParameters = [World.GetGalaxyNode(star).TranslationId] }
        };
        if (station.GetAllianceStarbaseRelocationCost() is { } cost)
            move.UpdateResourceCostData(false, cost);
        Popups.ShowRelocationPopUp(move);
    }
}
