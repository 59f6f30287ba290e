namespace Vantro.Orvex.ShipConstruction;

/// <summary>Shows a ship that was just built, from its first light to its name.</summary>
public class ShipConStoryboard : StoryboardBase<ShipConActorDefinition>
{
    static readonly int Skip = NameHash.Of("Skip");

    [Stored] ShipConActorDefinition _hullActor;

    /// <summary>The effects of the ship, whose lights and engines come on with the story.</summary>
    [Stored] ShipFxHandle _effects;

    /// <summary>What the largest of a ship's measures becomes.</summary>
    [Stored] float _size = 13;

    SceneObject? _unfitted;

    public ShipConstructionDetailsInventoryItem? ShipConContext { get; private set; }
    public InventoryItem? CurrentHull => ShipConContext?.InventoryItem;

    public override void SetDirector(CinematicDirector director)
    {
        base.SetDirector(director);
        ShipConContext = director.DataContext as ShipConstructionDetailsInventoryItem;
        AssetBundleResource? model = null;
        if (CurrentHull?.HullSpec?.IdRefs is { } refs)
            ShipCosmeticsUtils.TryGetShipResource(refs.ArtId, ShipCosmeticsUtils.DefaultNoSkinID, out model);
        _hullActor.SetResource(model);
    }

    public override void TrySkipSequence() => _animator.SetBoolSafe(Skip, true);

    protected override void ResetStoryboardInternal() => _animator.SetBoolSafe(Skip, false);

    protected override void SpawnInstance(SceneObject template, ShipConActorDefinition actorData)
    {
        base.SpawnInstance(template, actorData);
        if (actorData == _hullActor && _director!.TryGetActor(actorData.ActorId, out var hull))
            _effects.SetModel(_unfitted = hull.Instance);
    }

    protected override void OnUpdate()
    {
        if (_unfitted == null || !ShipFit.TryFit(_unfitted, _size))
            return;

        _effects.Transform.LocalScale = _unfitted!.Transform.LocalScale;
        _unfitted = null;
    }
}
