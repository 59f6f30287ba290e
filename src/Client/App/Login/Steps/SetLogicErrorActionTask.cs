namespace Vantro.Orvex.Login.ActionNodes;

public class SetLogicErrorActionTask : LoginStep
{
    [Stored] public BlackboardParameter<LoginError.LogicErrorTypes> LogicError = new();

    public override string Info => $"SetLogicError {LogicError.Value}";

    protected override void OnExecute()
    {
        Login.ErrorHolder.SetLogicError(LogicError.Value);
        EndAction();
    }
}
