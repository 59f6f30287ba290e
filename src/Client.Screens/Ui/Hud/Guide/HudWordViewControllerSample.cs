namespace Vantro.Orvex.HUD;

/// <summary>About the missions, where those are now.</summary>
public sealed class HudWordViewControllerSample : ScreenSample
{
    public override object Make() => new HudWord(Hub.HudManager.FindBody(HUDElements.Missions), new LocaleTextContext("new_missions", "hud"));
}
