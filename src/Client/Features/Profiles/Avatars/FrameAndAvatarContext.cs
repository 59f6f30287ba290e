using System;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>A portrait and the frame around it: somebody's own, or one that the player can choose. Whoever shows it hears of each change at once.</summary>
public sealed class FrameAndAvatarContext : IReactiveObservable, INewFlaggable, IDisposable
{
    public static class DirtyFlagConsts
    {
        public const int NEW_FRAME = 2;
        public const int NEW_AVATAR = 4;

        /// <summary>The player wears something else.</summary>
        public const int DIRTY_FRAME = 8;
        public const int DIRTY_AVATAR = 16;
    }

    const long None = -1;

    readonly UserProfile? _localUserProfile;
    Cosmetic? _frameItem;
    Cosmetic? _avatarItem;

    public FrameAndAvatarContext(InventoryItem? frameItem, InventoryItem? avatarItem) : this(frameItem?.Cosmetic, avatarItem?.Cosmetic, CosmeticType.Unknown)
    {
    }

    /// <summary>Follows what the player wears, until it is disposed of.</summary>
    public FrameAndAvatarContext(Cosmetic? frame, Cosmetic? avatar, CosmeticType type) : this(false, frame, avatar, type)
    {
        _localUserProfile = LocalPlayer.Profile;
        _localUserProfile?.DirtyFlagsObservable.Subscribe(OnProfileChanged, UserProfile.DirtyFlagsConsts.AVATAR);
    }

    /// <param name="synthetic">Only tells this form from the other: it has nothing to do with the player.</param>
    public FrameAndAvatarContext(bool synthetic, Cosmetic? frame, Cosmetic? avatar, CosmeticType type)
    {
        (_frameItem, _avatarItem, Type) = (frame, avatar, type);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.NEW_FRAME | DirtyFlagConsts.NEW_AVATAR);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>Which of both can be chosen; unknown for a whole portrait.</summary>
    public CosmeticType Type { get; set; }

    public Cosmetic? FrameItem { get => _frameItem; set => Set(ref _frameItem, value, DirtyFlagConsts.NEW_FRAME); }
    public Cosmetic? AvatarItem { get => _avatarItem; set => Set(ref _avatarItem, value, DirtyFlagConsts.NEW_AVATAR); }

    /// <summary>The player wears it.</summary>
    public bool Equipped => Type switch
    {
        CosmeticType.Frame => IsFrameEquipped(),
        CosmeticType.Avatar => IsAvatarEquipped(),
        _ => IsFrameEquipped() || IsAvatarEquipped()
    };

    /// <summary>The player has to win it first.</summary>
    public bool Locked => Type switch
    {
        CosmeticType.Frame => IsLocked(_frameItem),
        CosmeticType.Avatar => IsLocked(_avatarItem),
        _ => IsLocked(_frameItem) || IsLocked(_avatarItem)
    };

    public long NewFlagID => (Type == CosmeticType.Frame ? _frameItem ?? _avatarItem : _avatarItem ?? _frameItem)?.Id ?? None;

    public bool IsFrameEquipped() => _frameItem != null && _localUserProfile?.FrameItem?.Id == _frameItem.Id;
    public bool IsAvatarEquipped() => _avatarItem != null && _localUserProfile?.AvatarItem?.Id == _avatarItem.Id;

    public void Dispose() => _localUserProfile?.DirtyFlagsObservable.Unsubscribe(OnProfileChanged);

    static bool IsLocked(Cosmetic? cosmetic) => InventoryManager.Instance.IsCosmeticLocked(cosmetic);

    void Set(ref Cosmetic? field, Cosmetic? value, int flag)
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag);
    }

    void OnProfileChanged(int flags) => DirtyFlagsObservable.SetFlag(DirtyFlagConsts.DIRTY_FRAME | DirtyFlagConsts.DIRTY_AVATAR);
}
