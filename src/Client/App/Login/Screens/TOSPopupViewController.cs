/*
 * Shows the terms in a notice and, on a click on the continue button, sends the player's agreement
 * and hides the canvas. Binding the data fills the notice, while the button is wired only from
 * AboutToShow to AboutToHide. A screen set up without the notice or the button leaves out that
 * part.
 */
#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

/// <summary>The terms as a screen of their own. What it shows is remembered for the settings screen.</summary>
public class TOSPopupViewController : ViewController<GDPRData>
{
    public const string ToSUrlKey = "_tos_url_";
    public const string PPUrlKey = "_pp_url_";

    [Stored(Optional = true)] GenericButtonContext _buttonContext;
    [Stored(Optional = true)] GenericButtonWidget _buttonWidget;
    [Stored(Optional = true)] GDPRHandler _gdprHandler;
    [Stored(Optional = true)] LocalizationLoginData _localizationLoginData;

    public LocalizationLoginData LocalizationData => _localizationLoginData;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        m_context.Remember();
        if (_gdprHandler != null)
            _gdprHandler.Show(_localizationLoginData.GDPRNotice, m_context);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (_buttonWidget == null)
            return;

        _buttonWidget.BindDataContext(null, _buttonContext);
        // Taken off again in AboutToHide, so that showing the screen once more doesn't leave two
        // handlers for one click.
        _buttonWidget.SubscribeToOnClick(OnContinueClick);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        if (_buttonWidget != null)
            _buttonWidget.UnsubscribeFromOnClick(OnContinueClick);
    }

    void OnContinueClick()
    {
        // Nothing waits for the answer: the screen closes at once, and a failure goes to the
        // login's ErrorHolder.
        TermsAcknowledgement.Send(null);
        canvasController.Hide();
    }
}
