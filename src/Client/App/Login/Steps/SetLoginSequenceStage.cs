using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login.ActionNodes;

public class SetLoginSequenceStage : ActionTask
{
    [Stored] BlackboardParameter<LoginStage> loginStage = new();

    public override string Info => $"LoginStage = {loginStage.Value}";

    protected override void OnExecute()
    {
        LoginSequence.Instance.CurrentLoginStage = loginStage.Value;
        EndAction();
    }
}
