namespace Vantro.Orvex.Bookmarks;

/// <summary>Saved as a number.</summary>
public enum BookmarkPlanetType
{
    HousingPlanet, MissionPlanet, EmbassyPlanet
}
