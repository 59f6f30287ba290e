/*
 * Gives an interstitial a left and a right button. Each has two keys, one for its text and one for
 * its action, which the base class looks up in the message: the text when the message is shown,
 * the action when the button is clicked.
 */
namespace Vantro.Orvex.Interstitial;

public class DualButtonInterstitialWidget : InterstitialBaseWidget
{
    const string LeftAction = "left_button_action";
    const string LeftText = "left_button_text_identifier";
    const string RightAction = "right_button_action";
    const string RightText = "right_button_text_identifier";

    [Stored] GenericButtonWidget _leftButton;
    [Stored] GenericButtonWidget _rightButton;

    protected override void OnCreated()
    {
        base.OnCreated();
        _leftButton.SubscribeToOnClick(() => HandleAction(LeftAction, LeftText));
        _rightButton.SubscribeToOnClick(() => HandleAction(RightAction, RightText));
    }

    protected override void ShowButtons()
    {
        SetButton(_leftButton, LeftText);
        SetButton(_rightButton, RightText);
    }
}
