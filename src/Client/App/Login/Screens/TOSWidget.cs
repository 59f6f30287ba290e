#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Login;

/// <summary>Asks the player to accept the terms. It stays until the server has his answer.</summary>
public class TOSWidget : Widget<GDPRData>
{
    [Stored(Optional = true)] GDPRHandler _gdprHandler;
    [Stored(Optional = true)] VisibilityController _visibilityController;

    public void OnContinueClick() => TermsAcknowledgement.Send(() =>
    {
        if (_visibilityController != null)
            _visibilityController.Hide();
    });

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        m_context.Remember();
        if (_gdprHandler != null)
            _gdprHandler.Show(LoginSequence.Instance.LocalizationData.GDPRNotice, m_context);
    }
}
