namespace Vantro.Orvex.AssetViewer;

/// <summary>Stands beside the holder of ships: the scanner draws a ship before it is seen, and then it shows how it is and what it does.</summary>
public class ShipHolderProperties : Behaviour
{
    [Stored] public LODTransitionRunner LODTransitionRunner;

    /// <summary>In the measures of a hull.</summary>
    [Stored] ShipFxHandle _effects;

    SceneObject? _ship;
    FleetDeployedData? _fleet;

    /// <param name="fleet">Null for a ship that nobody flies.</param>
    public void Show(SceneObject ship, FleetDeployedData? fleet)
    {
        (_ship, _fleet) = (ship, fleet);
        LODTransitionRunner.InitTransition(ship, LODStateCallback);
    }

    /// <summary>The model goes back to where it is kept.</summary>
    public void Release()
    {
        LODTransitionRunner.Reset();
        (_ship, _fleet) = (null, null);
        _effects.Transform.SetParent(Transform, false);
        _effects.SetModel(null);
        _effects.SetupWithoutPlayerData();
    }

    public void LODStateCallback(TransitionState state)
    {
        if (state != TransitionState.Finished || _ship == null)
            return;

        _effects.Transform.SetParent(_ship.Transform, false);
        _effects.SetModel(_ship);
        if (_fleet != null)
            _effects.SetData(_fleet);
        else
            _effects.SetupWithoutPlayerData();
    }
}
