namespace Vantro.Orvex.HUD;

/// <summary>Who the player is, and where the menu leads from anywhere.</summary>
public class HUDDrawerUIContext
{
    public ThumbMenuContext DrawerContext { get; } = new();
    public UserProfile? UserData { get; set; }

    /// <summary>Null while nothing protects the player's station.</summary>
    public StarbaseShieldData? ShieldData { get; set; }
}
