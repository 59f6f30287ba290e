using Vantro.Client.Core;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.PlayerAvatars;

namespace Vantro.Orvex.Notifications;

/// <summary>Portraits and frames that the player has won and not looked at yet.</summary>
public class PlayerAvatarAndFramesPipManager : IPipTypeManager
{
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public void Initialize()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += Count;
        NewFlags.NewFlagSetEvent += OnFlagChanged;
        NewFlags.NewFlagClearedEvent += OnFlagChanged;
    }

    public void Clear()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Count;
        // Nobody needs it any more if the game ends here.
        if (!NewFlagsManager.Initialized)
            return;
        NewFlags.NewFlagSetEvent -= OnFlagChanged;
        NewFlags.NewFlagClearedEvent -= OnFlagChanged;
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
