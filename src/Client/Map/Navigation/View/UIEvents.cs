namespace Vantro.Orvex.Navigation;

public static class UIEvents
{
    /// <summary>What the map's panel offers now, and for which point.</summary>
    public static SafeAction<POI?, InputInteractionType> OnInteractionUIStateChange { get; } = new(500);
}
