using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Has the HUD show the scores while the player looks at a system whose territory is fought for.</summary>
public class TerritoryScoresPanel : Behaviour
{
    static readonly int ShownHash = NameHash.Of("Shown");

    [Stored] TerritoryScoresHudWidget _scores = null!;
    [Stored] Animator _animator = null!;

    long _system;

    protected override void OnEnabled()
    {
        _scores.DataStatusUpdatedEvent += OnStatus;
        NavigationCameraEvents.DidChangeViewEvent += OnViewShown;
        NavigationCameraEvents.AboutToChangeViewEvent += OnViewChanging;
        NavigationCameraEvents.LeaveNavigationViewEvent += OnViewLeft;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent += Follow;
        if (MapView.Address is { NodeDepth: NodeDepth.SolarSystem } address && MapView.IsInSection)
            OnViewShown(address);
        else
            OnViewLeft();
    }

    protected override void OnDisabled()
    {
        _scores.DataStatusUpdatedEvent -= OnStatus;
        NavigationCameraEvents.DidChangeViewEvent -= OnViewShown;
        NavigationCameraEvents.AboutToChangeViewEvent -= OnViewChanging;
        NavigationCameraEvents.LeaveNavigationViewEvent -= OnViewLeft;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent -= Follow;
        _scores.ReleaseDataContext();
    }

    void OnViewShown(NodeAddress address)
    {
        _system = address.NodeDepth == NodeDepth.SolarSystem ? address.System : 0;
        Follow();
    }

    void OnViewChanging(NodeAddress next) => OnViewLeft();

    void OnViewLeft()
    {
        _system = 0;
        Follow();
    }

    void Follow()
    {
        OnStatus(DataStatus.Error);
        if (_system != 0 && TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(_system, out var territory))
            _scores.BindDataContext(null, new TerritoryContext(territory));
        else
            _scores.ReleaseDataContext();
    }

    void OnStatus(DataStatus status) => _animator.SetBoolSafe(ShownHash, status == DataStatus.Done);
}
