namespace Vantro.Orvex.Alliances;

public sealed class HudAllianceAndNewsViewControllerSample : ScreenSample
{
    public override object Make() => new HudAllianceAndNewsViewControllerContext();
}
