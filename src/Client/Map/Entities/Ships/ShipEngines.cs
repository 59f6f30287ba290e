namespace Vantro.Orvex.Navigation;

/// <summary>How hard the engines of a ship on the map burn. An animator drives it.</summary>
public class ShipEngines : Behaviour
{
    /// <summary>0 for none, 1 for a ship on its way.</summary>
    [Stored] public float thrust = 1;

    DetailRenderer[] _hulls = [];
    float _shown = 1;

    /// <summary>By now its parts have their hulls, too.</summary>
    protected override void OnStarted() => _hulls = [.. GetComponentsInChildren<DetailRenderer>(includeInactive: true)];

    protected override void OnUpdate()
    {
        if (thrust == _shown)
            return;

        _shown = thrust;
        foreach (var hull in _hulls)
        {
            var material = hull == null ? null : hull.SharedMaterial;
            if (material == null)
                continue;

            // Flames take it from here: of all values only the colour lets ships of one kind be drawn together.
            hull!.Values.SetColor(Material.ColorId, material.Values.GetColor(Material.ColorId) with { A = thrust });
        }
    }
}
