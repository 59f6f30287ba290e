using Vantro.Client.Core;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>When the servers don't know the player, he says whether he has played before, and is signed in as he wishes.</summary>
public class AskHowToSignIn : LoginSystemStart
{
    protected override void Begin()
    {
        if (!Blackboard.GetValue<bool>(BlackboardVariables.RequiresDecision))
        {
            EndAction(false);
            return;
        }

        Hub.App.AccountSystem.Authentication.ResetLogin();
        LoginSequence.Instance.ShowHalvaneLogin(LoginSelectedHandler);
    }

    protected override void OnStop()
    {
        base.OnStop();
        if (LoginSequence.Instance != null)
            LoginSequence.Instance.HideHalvaneLogin();
    }
}
