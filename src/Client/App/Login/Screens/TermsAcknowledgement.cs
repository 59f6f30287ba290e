using System;
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.Orvex.Login;

/// <summary>The player agrees to the terms, and the login goes on as soon as the server knows.</summary>
static class TermsAcknowledgement
{
    public static void Send(Action onSuccess)
    {
        LoginSequence.PostLoginStage("TOS OnContinueClick");
        Hub.App.AccountSystem.Authentication.AcknowledgeTermsOfService(new CallbackContainer<int>(
            _ =>
            {
                LoginSequence.Instance.Blackboard.SetValue(BlackboardVariables.TOSAcceptanceFinished, true);
                onSuccess?.Invoke();
            },
            error => LoginSequence.Instance.ErrorHolder.SetNetworkFailureError(error, LoginSequence.LoginStage.Login2_0)));
    }
}
