namespace Vantro.Orvex.Combat;

public sealed class CombatTriangleViewControllerSample : ScreenSample
{
    public override object Make() => new BattleReportViewControllerSample().Make();
}
