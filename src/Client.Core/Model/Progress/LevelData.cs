namespace Vantro.OrvexServer.Models;

public class LevelData
{
    public int CurrentLevel;
    public float CurrentXP;
    public float RequiredXP;
}
