namespace Vantro.Orvex.HUD;

/// <summary>A mission that waits to be paid.</summary>
public sealed class MissionsHudViewControllerSample : ScreenSample
{
    public override object Make() => new MissionsHudDataContext
    {
        PopoutData = new MissionsNotificationPopoutDataContext(MissionNotificationPriority.MissionComplete, new SpokenWords().Played(), null)
    };
}
