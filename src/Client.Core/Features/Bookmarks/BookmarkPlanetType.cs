namespace Vantro.Orvex.Bookmarks;

/// <summary>What makes a bookmarked planet worth a mark: stations, missions or an embassy. Saved as a number.</summary>
public enum BookmarkPlanetType
{
    HousingPlanet, MissionPlanet, EmbassyPlanet
}
