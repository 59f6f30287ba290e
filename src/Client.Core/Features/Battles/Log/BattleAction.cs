namespace Vantro.OrvexServer.Models;

/// <summary>A line of a battle's log, as the report shows it.</summary>
public interface BattleLogEntry;

public enum BattleActionType
{
    Invalid, Attack, ShieldDepleted, OfficerAbility, CombatantDestroyed, ChargingWeapons, RoundTitle, ForbiddenTechAbility
}

public readonly struct BattleAction(BattleActionType actionType, IBattleActionData actionData, bool playerAction) : BattleLogEntry
{
    public readonly BattleActionType ActionType = actionType;
    public readonly IBattleActionData ActionData = actionData;

    /// <summary>Whether the action belongs to the local player's side.</summary>
    public readonly bool IsPlayerAction = playerAction;
}
