#nullable enable
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The picture of a player, and the frame around it.</summary>
public class FrameAndAvatarContext(Cosmetic? frame, Cosmetic? avatar, CosmeticType cosmeticType)
{
    public Cosmetic? Frame => frame;
    public Cosmetic? Avatar => avatar;

    /// <summary>The one of them that is being chosen.</summary>
    public CosmeticType CosmeticType => cosmeticType;
}
