#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The portraits and the frames that there are, and how the player would look with what he has picked.</summary>
public class PlayerAvatarsSelectionContext : InventorySectionContext
{
    /// <summary>The first tab has the portraits, the second the frames.</summary>
    List<FrameAndAvatarContext>[] _selection = [[], []];

    public FrameAndAvatarContext CurrentPlayerAvatar { get; } = new(null, null, CosmeticType.Unknown);
    public List<FrameAndAvatarContext> Choices => _selection[SelectedTabIndex == 0 ? 0 : 1];

    public static bool IsWorn(FrameAndAvatarContext choice) =>
        UserProfileManager.Instance.GetLocalUserProfile() is { } player && choice.Offered?.Id == (choice.Type == CosmeticType.Frame ? player.FrameItem : player.AvatarItem)?.Id;

    public void Populate(IEnumerable<Cosmetic> avatars, IEnumerable<Cosmetic> frames)
    {
        _selection =
        [
            [.. avatars.Select(static avatar => new FrameAndAvatarContext(null, avatar, CosmeticType.Avatar))],
            [.. frames.Select(static frame => new FrameAndAvatarContext(frame, null, CosmeticType.Frame))]
        ];
        ResetSelectedPlayerAvatar();
    }

    /// <summary>As the player looks now. Each frame is shown around his portrait, each portrait in his frame.</summary>
    public void ResetSelectedPlayerAvatar()
    {
        var player = UserProfileManager.Instance.GetLocalUserProfile();
        CurrentPlayerAvatar.Change(player?.FrameItem, player?.AvatarItem);
        _selection[0].ForEach(choice => choice.Change(player?.FrameItem, choice.AvatarItem));
        _selection[1].ForEach(choice => choice.Change(choice.FrameItem, player?.AvatarItem));
    }

    public void Try(FrameAndAvatarContext choice)
    {
        if (choice.Type == CosmeticType.Frame)
            CurrentPlayerAvatar.Change(choice.FrameItem, CurrentPlayerAvatar.AvatarItem);
        else
            CurrentPlayerAvatar.Change(CurrentPlayerAvatar.FrameItem, choice.AvatarItem);
    }
}
