namespace Vantro.Client.Core.Systems;

/// <summary>The stars that the chosen view of the galaxy has something to tell about.</summary>
public class StarSignDataSystem : ChangingDataSystem
{
    bool _isOnView;
    bool _isStale;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref SystemEvents.VisitedSystemsUpdatedEvent, OnStarsChanged);
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Subscribe(OnGalaxyViewChanged);
    }

    public override void Update()
    {
        if (!_isStale)
            return;

        _isStale = false;
        var world = GameWorldManager.Instance;
        for (var i = 0; i < world.Galaxy?.NodesCount; i++)
        {
            var star = new GalaxyNode(i);
            if (!_isOnView || !world.IsSought(star))
                _dataTotalSet.Remove(star);
            else if (_dataTotalSet.Has(star.ID))
                _dataUpdatedSet.Add(star);
            else
                _dataTotalSet.Add(star);
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Unsubscribe(OnGalaxyViewChanged);
        (_isOnView, _isStale) = (false, false);
    }

    protected override void OnViewLeft() => (_isOnView, _isStale) = (false, true);

    protected override void OnViewShown(NodeAddress address) => (_isOnView, _isStale) = (address.NodeDepth == NodeDepth.Galaxy, true);

    void OnStarsChanged() => _isStale = true;

    void OnGalaxyViewChanged(HashedGameEvent gameEvent, object? data) => _isStale = true;
}
