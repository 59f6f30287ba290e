#nullable enable
using Vantro.Client.Core;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.PlayerAvatars;

namespace Vantro.Orvex.Notifications;

/// <summary>Portraits and frames that the player has won and not looked at yet.</summary>
public class PlayerAvatarAndFramesPipManager : IPipTypeManager
{
    public void Initialize()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += Count;
        NewFlagsManager.Instance.NewFlagSetEvent += OnFlagChanged;
        NewFlagsManager.Instance.NewFlagClearedEvent += OnFlagChanged;
    }

    public void Clear()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Count;
        // Nobody needs it any more if the game ends here.
        if (!NewFlagsManager.Initialized)
            return;
        NewFlagsManager.Instance.NewFlagSetEvent -= OnFlagChanged;
        NewFlagsManager.Instance.NewFlagClearedEvent -= OnFlagChanged;
    }

    static void OnFlagChanged(NewFlagType type, long id)
    {
        if (type == NewFlagType.InventoryItemCosmetics)
            Count();
    }

    static void Count()
    {
        Hub.PipManager.SetPipCount(PipType.PlayerAvatars, FrameAndAvatarsManager.Instance.AvatarPipsAmount, PipNotificationIconType.Number);
        Hub.PipManager.SetPipCount(PipType.AvatarFrames, FrameAndAvatarsManager.Instance.FramesPipsAmount, PipNotificationIconType.Number);
    }
}
