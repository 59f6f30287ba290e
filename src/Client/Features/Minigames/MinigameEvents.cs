using System;

namespace Vantro.Orvex.Minigames;

/// <summary>What happens in a game of skill against another ship.</summary>
public static class MinigameEvents
{
    /// <summary>The ship, which of its targets, and how many are gone by now.</summary>
    public static event Action<long, int, int>? AimTargetDestroyedEvent;

    public static void TriggerAimTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount) =>
        AimTargetDestroyedEvent?.Invoke(shipId, aimTargetId, destroyedTargetsCount);
}
