namespace Vantro.Orvex.Navigation;

/// <summary>Shows a <see cref="MarkerShape"/> through the renderer beside it.</summary>
public class MarkerView : Behaviour
{
    [Stored] MarkerShape _shape;

    protected override void OnCreated() => GetComponent<MeshRenderer>()!.Mesh = _shape.Mesh;
}
