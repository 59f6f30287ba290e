namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Decides that the login goes on by itself, without asking for a name.</summary>
public class AutoLoginDecisionActionTask : ActionTask
{
    public const string AutoLoginBBVar = BlackboardVariables.AutoLogin;

    protected override void OnExecute()
    {
        Blackboard.SetValue(AutoLoginBBVar, true);
        EndAction();
    }
}
