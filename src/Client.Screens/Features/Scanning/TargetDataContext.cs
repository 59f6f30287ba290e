namespace Vantro.Orvex.Combat;

/// <summary>One fleet of a fight, for the panel that shows it.</summary>
public class TargetDataContext(TargetData targetData, BattleType battleType, bool isPlayerInitiator)
{
    public readonly TargetData TargetData = targetData;
    public readonly BattleType BattleType = battleType;
    public readonly bool IsPlayerInitiator = isPlayerInitiator;
}
