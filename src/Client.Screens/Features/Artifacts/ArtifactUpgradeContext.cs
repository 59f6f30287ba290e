namespace Vantro.Orvex.ArtifactHall;

/// <summary>What a level of an artifact brings.</summary>
public class ArtifactUpgradeContext(int level, long militaryMight, bool hasBuffs, double bonus, bool isDustingLevel, bool isCurrentLevel)
{
    public int Level => level;
    public long MilitaryMight => militaryMight;
    public bool HasBuffs => hasBuffs;
    public double Bonus => bonus;
    public bool IsDustingLevel => isDustingLevel;
    public bool IsCurrentLevel => isCurrentLevel;
}
