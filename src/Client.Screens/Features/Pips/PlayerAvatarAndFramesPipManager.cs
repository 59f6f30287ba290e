/*
 * Keeps the badges for avatars and frames in step with FrameAndAvatarsManager. Both counts are
 * read afresh when a game session starts and when a cosmetics flag is set or cleared; flags of
 * other types are ignored.
 */
namespace Vantro.Orvex.Notifications;

/// <summary>Portraits and frames that the player has won and not looked at yet.</summary>
public class PlayerAvatarAndFramesPipManager : PipTypeManager
{
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public override void Initialize()
    {
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, Count);
        Hear(ref NewFlags.NewFlagSetEvent, OnFlagChanged);
        Hear(ref NewFlags.NewFlagClearedEvent, OnFlagChanged);
    }

    static void OnFlagChanged(NewFlagType type, long id)
    {
        if (type == NewFlagType.InventoryItemCosmetics)
            Count();
    }

    static void Count()
    {
        PipType.PlayerAvatars.SetCount(FrameAndAvatarsManager.Instance.AvatarPipsAmount);
        PipType.AvatarFrames.SetCount(FrameAndAvatarsManager.Instance.FramesPipsAmount);
    }
}
