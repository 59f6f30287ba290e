namespace Vantro.Client.VFX;

/// <summary>Asks something about the attack that the graph has just heard of.</summary>
public abstract class AttackCondition : ConditionTask
{
    protected sealed override bool OnCheck() => Blackboard.GetValue<AttackData>(BattleBehaviourTreeConsts.LastAttackData) is { } attack && Holds(attack);

    protected abstract bool Holds(AttackData attack);
}
