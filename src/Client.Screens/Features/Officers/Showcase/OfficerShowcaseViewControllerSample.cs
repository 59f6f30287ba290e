namespace Vantro.Orvex.Officers;

public sealed class OfficerShowcaseViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var officers = OfficerManager.Instance.GetOfficerSectionContext(true);
        officers.Sort();
        officers.CurrentIndex = 0;
        return officers;
    }
}
