namespace Vantro.Orvex.HUD;

public class MissionsHudDataContext
{
    /// <summary>The notice that the player sees; null for none.</summary>
    public MissionsNotificationPopoutDataContext? PopoutData { get; set; }
}
