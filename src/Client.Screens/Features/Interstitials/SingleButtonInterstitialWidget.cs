/*
 * Adds one button to the base widget: OnCreated subscribes its click to HandleAction, and
 * ShowButtons sets it up with the same text key.
 */
namespace Vantro.Orvex.Interstitial;

public class SingleButtonInterstitialWidget : InterstitialBaseWidget
{
    const string Action = "button_action";
    const string Text = "button_text_identifier";

    [Stored] GenericButtonWidget _button;

    protected override void OnCreated()
    {
        base.OnCreated();
        _button.SubscribeToOnClick(() => HandleAction(Action, Text));
    }

    protected override void ShowButtons() => SetButton(_button, Text);
}
