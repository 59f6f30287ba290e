using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Leads the fire by hand through which a ship comes and goes.</summary>
public sealed class ShipDamageTest : Behaviour
{
    [Stored] ShipPreviewLoader _ships;
    [Stored] BurnInTweener _fire;

    AssetLODStreaming? _burnt;
    BurnInTweener _burning = null!;

    /// <summary>How much of the ship is there, from 0 to 1.</summary>
    public float Val { get; set; } = 1;

    protected override void OnUpdate()
    {
        if (_ships.CurrentlyLoading is not { LoadingCompleted: true } ship)
            return;
        if (ship != _burnt)
            Take(ship);
        _burning.Tween(Val);
    }

    void Take(AssetLODStreaming ship)
    {
        var renderers = ship.GetComponentsInChildren<Renderer>();
        (_burnt, _burning) = (ship, Instantiate(_fire));
        _burning.OnTransitionStateChange(TransitionState.Transition);
        _burning.OnRendererAdded(_burning.TargetLod, new RendererCollection(ship.SceneObject, [.. renderers]));
        foreach (var material in renderers.SelectMany(static renderer => renderer.Materials))
            _burning.OnMaterialAdded(material!);
    }
}
