namespace Vantro.Orvex.ServerClash;

public sealed class ServerClashReturnHomeViewControllerSample : ScreenSample
{
    public override object Make() => new ServerClashReturnHomeContext(11, false);
}
