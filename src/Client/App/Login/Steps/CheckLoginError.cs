namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Holds while the record of errors has something that keeps the player out.</summary>
public class CheckLoginError : ConditionTask
{
    protected override bool OnCheck()
    {
        if (Blackboard.GetValue<LoginError>(LoginError.BlackboardName) is { } error)
            return error.HasError;

        Blackboard.SetValue(LoginError.BlackboardName, new LoginError());
        return false;
    }
}
