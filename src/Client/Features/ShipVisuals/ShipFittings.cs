namespace Vantro.Orvex.Ships;

/// <summary>What a ship wears beside its colours: the part that a refit adds to the hull, or a cloak that is tried on.</summary>
public sealed class ShipFittings
{
    readonly ShipLoader _loader;
    SceneObject? _ship;
    SceneObject? _template;
    SceneObject? _worn;

    /// <param name="owner">Keeps the models loaded for as long as it is there.</param>
    public ShipFittings(SceneObject owner) => _loader = new ShipLoader(owner, Wear);

    /// <param name="look">None, or a look that is only colours, for nothing.</param>
    public void Request(Cosmetic? look) => _loader.Request(ShipCosmeticsUtils.TryGetFitting(look, out var model) ? model : null);

    /// <param name="ship">Null for an empty place. The ship before keeps what it wears.</param>
    public void MoveTo(SceneObject? ship)
    {
        (_ship, _worn) = (ship, null);
        Wear(_template);
    }

    public void Stop() => _loader.Stop();

    void Wear(SceneObject? template)
    {
        _template = template;
        EngineObject.Destroy(_worn);
        _worn = template == null || _ship == null ? null : EngineObject.Instantiate(template, _ship.Transform);
    }
}
