namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>When the servers don't know the player, the player says whether there is an account, and is signed in accordingly.</summary>
public class AskHowToSignIn : LoginSystemStart
{
    /// <summary>What this device knows has just been refused, so somebody who has played before says who they are.</summary>
    const string ExistingPlayerConfiguration = "HalvaneIdAuthenticationConfiguration";

    protected override void Begin()
    {
        if (!Blackboard.GetValue<bool>(BlackboardVariables.RequiresDecision))
        {
            EndAction(false);
            return;
        }

        App.AccountSystem.Authentication.ResetLogin();
        Login.ShowHalvaneLogin(choice => LoginSelectedHandler(choice ?? ExistingPlayerConfiguration));
    }

    protected override void OnStop()
    {
        base.OnStop();
        if (Login != null)
            Login.HideHalvaneLogin();
    }
}
