using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

public class SetLogicErrorActionTask : ActionTask
{
    [Stored] public BlackboardParameter<LoginError.LogicErrorTypes> LogicError = new();

    public override string Info => $"SetLogicError {LogicError.Value}";

    protected override void OnExecute()
    {
        LoginSequence.Instance.ErrorHolder.SetLogicError(LogicError.Value);
        EndAction();
    }
}
