namespace Vantro.OrvexServer.Models;

/// <summary>A level, and the way to the next one.</summary>
public class LevelData
{
    public int CurrentLevel;
    public float CurrentXP;
    public float RequiredXP;
}
