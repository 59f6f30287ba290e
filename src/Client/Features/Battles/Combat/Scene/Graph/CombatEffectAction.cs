namespace Vantro.Client.VFX;

/// <summary>Shows something of the attack that the graph has just heard of. It ends at once, whatever happened.</summary>
public abstract class CombatEffectAction : ActionTask
{
    protected const int Copies = 10;

    VFXManager? Manager => field != null ? field : field = Agent.GetComponent<VFXManager>();
    protected AttackData? Attack => Blackboard.GetValue<AttackData>(BattleBehaviourTreeConsts.LastAttackData);

    protected sealed override void OnExecute()
    {
        if (Attack is { } attack && Manager.OrNull() is { } effects)
            Show(attack, effects);
        EndAction();
    }

    protected abstract void Show(AttackData attack, VFXManager effects);
}
