#nullable enable
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The portrait of a player, and the frame around it.</summary>
public class FrameAndAvatarContext(Cosmetic? frame, Cosmetic? avatar, CosmeticType type) : IReactiveObservable
{
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The one of them that is offered; unknown for a whole portrait.</summary>
    public CosmeticType Type => type;
    public Cosmetic? Offered => type == CosmeticType.Frame ? FrameItem : AvatarItem;

    public Cosmetic? FrameItem { get; private set; } = frame;
    public Cosmetic? AvatarItem { get; private set; } = avatar;

    public void Change(Cosmetic? newFrame, Cosmetic? newAvatar)
    {
        (FrameItem, AvatarItem) = (newFrame, newAvatar);
        DirtyFlagsObservable.SetFlag(DirtyFlagsObservable.AllFlags);
    }
}
