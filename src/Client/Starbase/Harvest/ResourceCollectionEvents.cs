/*
 * Posts the pickup sound that matches a collected resource's art id; ids 1 to 3 have one, and any
 * other id stays silent.
 */
namespace Vantro.Orvex.Starbase;

public static class ResourceCollectionEvents
{
    /// <summary>Three resources have a sound of their own.</summary>
    public static void FireResourceCollected(long artId)
    {
        GameEvents? sound = artId switch
        {
            1 => GameEvents.STARBASE_PICKUP_IRONVAR_MED,
            2 => GameEvents.STARBASE_PICKUP_CROVANITE_MED,
            3 => GameEvents.STARBASE_PICKUP_VETHRIUM_MED,
            _ => null,
        };
        if (sound is { } played)
            played.Post();
    }
}
