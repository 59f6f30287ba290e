using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Nobody is asked for a name.</summary>
public class AutoLoginDecisionActionTask : ActionTask
{
    public const string AutoLoginBBVar = BlackboardVariables.AutoLogin;

    protected override void OnExecute()
    {
        Blackboard.SetValue(AutoLoginBBVar, true);
        EndAction();
    }
}
