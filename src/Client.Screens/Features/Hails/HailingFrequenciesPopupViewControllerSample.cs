/*
 * Makes a popup context from the local player's first fleet, which must exist.
 */
namespace Vantro.Orvex.HailingFrequencies;

public sealed class HailingFrequenciesPopupViewControllerSample : ScreenSample
{
    public override object Make() => new HailingFrequenciesPopupContext(LocalPlayer.Fleets[0], null);
}
