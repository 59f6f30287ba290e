namespace Vantro.Orvex.HUD;

public sealed class HudFrameViewControllerSample : ScreenSample
{
    public override object Make() => new HudFrameContext(HudFrameContext.State.ChallengeActive, new TimerDataContext(DateTimeUtils.UtcNow.AddMinutes(5)));
}
