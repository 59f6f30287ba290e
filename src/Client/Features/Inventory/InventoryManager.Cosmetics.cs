using System;

namespace Vantro.Orvex.Inventories;

/// <summary>How the player looks.</summary>
public partial class InventoryManager
{
    /// <summary>Puts on the frame or the portrait of the pair; everybody who shows the player hears of it.</summary>
    public void ChangeUserProfileAvatar(FrameAndAvatarContext? avatarContext, CosmeticType type, CallbackContainer<long> callbacks)
    {
        if (avatarContext is not { FrameItem: { } frame, AvatarItem: { } avatar })
        {
            Debug.LogErrorFormat("Cannot set player avatar or frame because the passed context is {0}.", avatarContext == null ? "null" : "invalid");
            return;
        }

        var chosen = type switch { CosmeticType.Frame => frame, CosmeticType.Avatar => avatar, _ => throw new ArgumentOutOfRangeException(nameof(type), type, null) };
        UserProfileManager.Instance.EquipCosmetic(chosen, new SemaphoreCallbackContainer<long>(id =>
        {
            if (LocalPlayer.Profile is { } player)
            {
                player.SetAvatarAndFrame(type == CosmeticType.Avatar ? avatar : player.AvatarItem, type == CosmeticType.Frame ? frame : player.FrameItem);
                player.DirtyFlagsObservable.TriggerReactiveEvent();
                UserProfileEvents.TriggerUserProfileUpdatedEvent([player]);
            }

            callbacks.OnSuccess?.Invoke(id);
        }, callbacks.OnError, (int)SectionID.AvatarSelection, (int)GameEvents.UI_AVATARS_EQUIP));
    }
}
