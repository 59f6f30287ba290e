namespace Vantro.Orvex.Chests;

/// <summary>Colours the light behind a crate, whichever object of the scene that is.</summary>
public class ChestBackdropColor : Behaviour
{
    const string Tag = "ChestBackdrop";

    [Stored] public Color Color = Color.White;

    Material? _backdropMaterial;

    protected override void OnUpdate()
    {
        if (_backdropMaterial == null)
            _backdropMaterial = Scenes.FindWithTag(Tag).OrNull()?.GetComponent<Renderer>().OrNull()?.SharedMaterial;
        if (_backdropMaterial != null)
            _backdropMaterial.Color = Color;
    }

    protected override void OnDestroyed() => _backdropMaterial = null;
}
