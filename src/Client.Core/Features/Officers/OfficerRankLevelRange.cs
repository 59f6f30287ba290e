namespace Vantro.OrvexServer.Models;

/// <summary>The levels that a rank opens.</summary>
public class OfficerRankLevelRange(int startLevel, int endLevel)
{
    public int StartLevel { get; set; } = startLevel;
    public int EndLevel { get; set; } = endLevel;
    public int NumLevels => EndLevel - StartLevel + 1;
}
