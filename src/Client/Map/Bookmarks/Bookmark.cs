using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A place of the map that the player keeps, or may keep. Panels make one for what they show.</summary>
public sealed partial class Bookmark : IActionData
{
    static readonly ActionTypeMask Supported = new ActionTypeMask() + ActionType.Manage + ActionType.Share + ActionType.View;

    Location _location;

    /// <param name="location">Becomes the bookmark's own, and is changed: take a new one.</param>
    public Bookmark(Location location, BookmarkLocationType locationType) : this(location, locationType, null)
    {
    }

    /// <inheritdoc cref="Bookmark(Location, BookmarkLocationType)"/>
    public Bookmark(Location location, BookmarkLocationType locationType, AllianceProfile allianceProfile)
    {
        (LocationTypeEnum, _location, CategoryEnum, AllianceProfile) = (locationType, location, BookmarkCategory.Favourite, allianceProfile);
        ModifiedAt = DateTimeUtils.ToUnix(DateTimeUtils.UtcNow);
        TranslateSystemPosition();
        SystemID = location.Address.System;
        (XCoordinate, YCoordinate) = (location.SystemPosition.X, location.SystemPosition.Z);
    }

    /// <inheritdoc cref="Bookmark(Location, BookmarkLocationType)"/>
    public Bookmark(Location location, BookmarkLocationType locationType, BookmarkCategory category, BookmarkPlanetType planetType, long planetLocaId, long resourceLocaId, long missionLocaId)
        : this(location, locationType, null)
    {
        SetPlanet(planetLocaId, planetType);
        (CategoryEnum, ResourceLocaId, MissionLocaId) = (category, resourceLocaId, missionLocaId);
    }

    public BookmarkCategory CategoryEnum { get => (BookmarkCategory)Category; set => Category = (int)value; }
    public BookmarkLocationType LocationTypeEnum { get => (BookmarkLocationType)LocationType; set => LocationType = (int)value; }
    public BookmarkPlanetType PlanetTypeEnum { get => (BookmarkPlanetType)PlanetType; set => PlanetType = (int)value; }

    /// <summary>Whose alliance's station stands there. Isn't saved.</summary>
    public AllianceProfile AllianceProfile { get; }

    public long Id => _location?.ID ?? 0;
    public Domain Domain => Domain.Bookmarks;
    public ActionTypeMask SupportedActions => Supported;
    public ActionTypeMask EnabledActions => default;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public void SetPlanet(long planetLocaId, BookmarkPlanetType planetType) => (PlanetLocaId, PlanetTypeEnum) = (planetLocaId, planetType);

    /// <summary>Null when the galaxy has no such system. The very middle of a system stands for the system.</summary>
    public Location GetLocation()
    {
        if (_location != null)
            return _location;

        _location = XCoordinate == 0 && YCoordinate == 0 ? NavigationUtils.GetGalaxyLocation(SystemID) : NavigationUtils.GetSystemLocation(SystemID, XCoordinate, YCoordinate, 0);
        if (_location == null)
            Debug.LogErrorFormat("Failed to get Location for Bookmark S:{0} X:{1} Y:{2}", SystemID, XCoordinate, YCoordinate);
        return _location;
    }

    public ActionStatus GetActionStatus(ActionType type) => Supported.Contains(type) ? ActionStatus.Ready : ActionStatus.Unsupported;
    public int RemapReactiveFlag(int type) => type;

    /// <summary>On the map, places are told as the scene has them; what is kept counts from the middle of the system.</summary>
    void TranslateSystemPosition()
    {
        var isSystem = LocationTypeEnum == BookmarkLocationType.System;
        if (SectionSceneChangeController.IsNavigationSection(Hub.SectionManager.CurrentSection))
            _location.SystemPosition = NavigationSectionManager.Instance.NavigationTransitionAnimator
                .WorldToDepth(isSystem ? Vector3.Zero : _location.SystemPosition, isSystem ? NodeDepth.Galaxy : NodeDepth.SolarSystem);
    }
}
