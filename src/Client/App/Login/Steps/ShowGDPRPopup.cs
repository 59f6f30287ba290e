using System.Collections;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Shows the notice about privacy for a moment. The login doesn't wait for it.</summary>
public class ShowGDPRPopup : LoginStep
{
    [Stored] BlackboardParameter<float> _timeoutTime = 4;

    protected override void OnExecute()
    {
        LoginSequence.PostLoginStage("LoginSequence ShowGDPRPopup");
        Login.ShowGDPRToast();
        HideLater(Login, _timeoutTime.Value).RunApart();
        EndAction();
    }

    static IEnumerator HideLater(LoginSequence login, float seconds)
    {
        yield return seconds;
        if (login != null)
            login.HideGDPRToast();
    }
}
