namespace Vantro.Orvex.Officers;

public sealed class OfficerRosterSample : ScreenSample
{
    public override object Make() => OfficerManager.Instance.GetOfficerSectionContext(true);
}
