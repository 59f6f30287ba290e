using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>The portraits and the frames that there are, and how the player would look with the picked ones.</summary>
public sealed class PlayerAvatarsSelectionContext : InventorySectionContext, IDisposable
{
    public enum Tabs
    {
        Avatars, Frames, Max
    }

    UserProfile? _playerProfile;
    Cosmetic? _defaultFrame;

    /// <summary>What can be chosen on each tab.</summary>
    public List<FrameAndAvatarContext>[] Selection { get; private set; } = [[], []];

    /// <summary>What the player wears, with what was picked in its place.</summary>
    public FrameAndAvatarContext CurrentPlayerAvatar { get; } = new(true, null, null, CosmeticType.Unknown);

    /// <summary>Empty for a tab that doesn't exist.</summary>
    public List<FrameAndAvatarContext> Choices => SelectedTabIndex is >= 0 and < (int)Tabs.Max ? Selection[SelectedTabIndex] : [];

    Cosmetic? FrameOfChoices => _defaultFrame ?? _playerProfile?.FrameItem;

    /// <summary>What the player wears of this tab; -1 for nothing that can be chosen.</summary>
    public int CurrentlyEquippedIndex => Choices.FindIndex(static choice => choice.Equipped);

    /// <summary>Shows each frame around the player's portrait, and each portrait in the frame that everybody has.</summary>
    /// <param name="defaultFrame">Null where there is none: then the player's own takes its place.</param>
    public void Populate(IList<InventoryItem> avatars, IList<InventoryItem> frames, Cosmetic? defaultFrame, UserProfile? userProfile)
    {
        Dispose();
        (_playerProfile, _defaultFrame) = (userProfile, defaultFrame);
        Selection =
        [
            [.. avatars.Select(item => new FrameAndAvatarContext(FrameOfChoices, item.Cosmetic, CosmeticType.Avatar))],
            [.. frames.Select(item => new FrameAndAvatarContext(item.Cosmetic, userProfile?.AvatarItem, CosmeticType.Frame))]
        ];
        ResetSelectedPlayerAvatar();
    }

    /// <summary>Chooses the picture that the player has now.</summary>
    public void ResetSelectedPlayerAvatar()
    {
        (CurrentPlayerAvatar.FrameItem, CurrentPlayerAvatar.AvatarItem) = (_playerProfile?.FrameItem, _playerProfile?.AvatarItem);
        Selection[(int)Tabs.Avatars].ForEach(choice => choice.FrameItem = FrameOfChoices);
        Selection[(int)Tabs.Frames].ForEach(choice => choice.AvatarItem = _playerProfile?.AvatarItem);
    }

    public void Try(FrameAndAvatarContext choice)
    {
        if (choice.Type == CosmeticType.Frame)
            CurrentPlayerAvatar.FrameItem = choice.FrameItem;
        else
            CurrentPlayerAvatar.AvatarItem = choice.AvatarItem;
    }

    /// <summary>The choices follow the player until then.</summary>
    public void Dispose() => Array.ForEach(Selection, static choices => choices.ForEach(static choice => choice.Dispose()));
}
