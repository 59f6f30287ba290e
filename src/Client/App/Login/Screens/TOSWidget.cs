/// <summary>Asks the player to accept the terms. It stays until the server has the answer; then the login goes on.</summary>
public class TOSWidget : Widget<GDPRData>
{
    [Stored] GDPRHandler _gdprHandler;
    [Stored] VisibilityController _visibilityController;

    static LoginSequence Login => LoginSequence.Instance;

    public void OnContinueClick()
    {
        LoginSequence.PostLoginStage("TOS OnContinueClick");
        Hub.App.AccountSystem.Authentication.AcknowledgeTermsOfService(new CallbackContainer<int>(
            _ =>
            {
                Login.Blackboard.SetValue(BlackboardVariables.TOSAcceptanceFinished, true);
                _visibilityController.Hide();
            },
            error => Login.ErrorHolder.SetNetworkFailureError(error, LoginSequence.LoginStage.Login2_0)));
    }

    protected override void OnDidBindContext()
    {
        m_context.Remember();
        _gdprHandler.Show(Login.LocalizationData.GDPRNotice, m_context);
    }
}
