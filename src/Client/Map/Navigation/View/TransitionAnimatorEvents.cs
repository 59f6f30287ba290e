namespace Vantro.Orvex.Navigation;

/// <summary>The steps of a change between the galaxy and a system, with the depth at that moment.</summary>
public static class TransitionAnimatorEvents
{
    public static HubEvent<NodeDepth> OnMoveDownBegin;
    public static HubEvent<NodeDepth> OnMoveUpBegin;
    public static HubEvent<NodeDepth> OnViewChanged;
}
