namespace Vantro.Orvex.Login;

public sealed class ConflictPanelViewControllerSample : ScreenSample
{
    public override object Make() => new ConflictPanelContext();
}
