namespace Vantro.Orvex.Bookmarks;

/// <summary>What places are called until the player names them.</summary>
public partial class BookmarksManager
{
    const string Category = "bookmarks";

    public string GetDefaultBookmarkName(Bookmark bookmark) => bookmark.LocationTypeEnum switch
    {
        BookmarkLocationType.System => Name("bookmark_name_system", Entity(bookmark.SystemID)),
        BookmarkLocationType.SystemSpace => Name("bookmark_name_system_space", Entity(bookmark.SystemID)),
        BookmarkLocationType.PlayerStation when Owner(bookmark.UserProfileId) is { Length: > 0 } owner => owner,
        BookmarkLocationType.Planet => GetDefaultPlanetBookmarkName(bookmark),
        BookmarkLocationType.ResourceMine => Name("bookmark_name_mine", Resource(bookmark.ResourceLocaId)),
        BookmarkLocationType.MissionObject => Name("bookmark_name_mission", Entity(bookmark.MissionLocaId)),
        BookmarkLocationType.TakeoverNode => Name("bookmark_name_takeover"),
        BookmarkLocationType.CelestialObject when bookmark.ResourceLocaId > 0 => Name("bookmark_name_celestial", Resource(bookmark.ResourceLocaId)),
        BookmarkLocationType.AllianceStarbase when bookmark.AllianceProfile is { } alliance => Name("bookmark_name_alliance_starbase", alliance.Name),
        _ => Name("bookmark_name_system_space", Entity(bookmark.SystemID))
    };

    public string GetDefaultPlanetBookmarkName(Bookmark bookmark)
    {
        if ((BookmarkPlanetType)bookmark.PlanetType == BookmarkPlanetType.EmbassyPlanet && TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(bookmark.SystemID, out var territory))
            return Name("bookmark_name_embassy", Entity(territory.TerritoryId));

        var kind = Name($"bookmark_name_planet_{bookmark.PlanetType}");
        var title = new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [bookmark.PlanetLocaId] };
        return LocaleUtilities.HasTranslation(title) ? Name("bookmark_name_planet", kind, LocaleUtilities.Localize(title, false, false)) : kind;
    }

    static string Owner(string userId)
    {
        var owner = Hub.App.Services.GetService<OrvexServer.Services.UserProfileService>()?.GetUserProfile(userId);
        return owner is not { IsFetched: true } ? "" : owner.Alliance is { Id: not 0 } alliance ? $"[{alliance.Tag}] {owner.Name}" : owner.Name;
    }

    static string Entity(long id) => Localise("title_{0}", "entity", id);

    static string Resource(long id) => Localise("resource_name_{0}", "materials", id);

    static string Localise(string identifier, string category, long id) =>
        LocaleUtilities.Localize(new LocaleTextContext(identifier, category) { IdentifierParameters = [id] }, false, false);

    static new string Name(string identifier, params object[] parameters) => LocaleUtilities.LocalizeFormat(new LocaleTextContext(identifier, Category), parameters);
}
