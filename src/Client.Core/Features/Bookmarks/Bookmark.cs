namespace Vantro.Orvex.Bookmarks;

/// <summary>A place of the map that the player keeps, or may keep. Panels make one for what they show.</summary>
public sealed partial class Bookmark : IActionData
{
    static readonly ActionTypeMask Supported = new ActionTypeMask() + ActionType.Manage + ActionType.Share + ActionType.View;

    /// <param name="location">Counts from the middle of its system, and becomes the bookmark's own: take a new one.</param>
    public Bookmark(Location location, BookmarkLocationType locationType) : this(location, locationType, null)
    {
    }

    /// <inheritdoc cref="Bookmark(Location, BookmarkLocationType)"/>
    public Bookmark(Location location, BookmarkLocationType locationType, AllianceProfile? allianceProfile)
    {
        (LocationTypeEnum, KnownLocation, CategoryEnum, AllianceProfile) = (locationType, location, BookmarkCategory.Favourite, allianceProfile);
        ModifiedAt = DateTimeUtils.ToUnix(DateTimeUtils.UtcNow);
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
    public AllianceProfile? AllianceProfile { get; }

    /// <summary>Null until somebody asks where a stored one lies.</summary>
    internal Location? KnownLocation { get; set; }

    public long Id => KnownLocation?.ID ?? 0;
    public Domain Domain => Domain.Bookmarks;
    public ActionTypeMask SupportedActions => Supported;
    public ActionTypeMask EnabledActions => default;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public void SetPlanet(long planetLocaId, BookmarkPlanetType planetType) => (PlanetLocaId, PlanetTypeEnum) = (planetLocaId, planetType);

    public ActionStatus GetActionStatus(ActionType type) => Supported.Contains(type) ? ActionStatus.Ready : ActionStatus.Unsupported;
}
