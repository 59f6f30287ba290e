namespace Vantro.Orvex.HUD;

public class MissionsHudUIShowAndLoad : HUDLoadAndShow<MissionsHudDataContext>
{
    protected override void InitializeContext() => Context = new MissionsHudDataContext();
}
