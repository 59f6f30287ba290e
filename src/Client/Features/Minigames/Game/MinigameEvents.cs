
namespace Vantro.Orvex.Minigames.Game;

/// <summary>
/// What happens in a duel. All its parts talk by these alone. Whoever joins twice is told twice, so join and leave in hooks that belong together.
/// </summary>
public static class MinigameEvents
{
    public delegate void AimTargetDestroyedDelegate(long shipId, int aimTargetId, int destroyedTargetsCount);

    /// <summary>A part of the enemy is gone: which, and how many are gone by now.</summary>
    public static event AimTargetDestroyedDelegate? AimTargetDestroyedEvent;

    public static void TriggerAimTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount) => AimTargetDestroyedEvent?.Invoke(shipId, aimTargetId, destroyedTargetsCount);
}
