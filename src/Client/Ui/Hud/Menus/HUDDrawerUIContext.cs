using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>Who the player is, and where he can go from anywhere.</summary>
public class HUDDrawerUIContext
{
    public ThumbMenuContext DrawerContext { get; } = new();
    public UserProfile? UserData { get; set; }

    /// <summary>While the player's station is protected.</summary>
    public StarbaseShieldData? ShieldData { get; set; }
    public ModuleData? RefineryData { get; set; }
    public ModuleData? CommandData { get; set; }
}
