#nullable disable
using Vantro.Orvex.HUD;

namespace Vantro.Client.Core;

public static partial class Hub
{
    /// <summary>Null before the first scene has it.</summary>
    public static HUDManager HudManager { get; set; }
}
