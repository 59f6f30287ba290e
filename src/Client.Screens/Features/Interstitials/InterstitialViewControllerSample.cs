/*
 * Makes a context with a message from InterstitialCheats, as sample data for the screen.
 */
namespace Vantro.Orvex.Interstitial;

public sealed class InterstitialViewControllerSample : ScreenSample
{
    public override object Make() => new InterstitialContext { Interstitial = new InterstitialMessage("", InterstitialCheats.MakeMessage("")) };
}
