namespace Vantro.Orvex.Login;

/// <summary>What is to be done in one stage of the login.</summary>
public class LoginStageSteps : ResettingSequence
{
    [Stored] public LoginSequence.LoginStage Stage;
}
