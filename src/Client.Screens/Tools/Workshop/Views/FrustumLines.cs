namespace Vantro.Client.Tools;

/// <summary>Draws what a camera would see.</summary>
public sealed class FrustumLines : Behaviour
{
    [Stored] Camera _camera;
    [Stored] Curve _strength = null!;
    [Stored] Color _colour = Color.White;
    [Stored] float _near = 1;
    [Stored] float _far = 40;
    [Stored] int _slices = 6;
    [Stored] LineRenderer _line;

    protected override void OnStarted()
    {
        foreach (var (line, colour) in GizmoExtensions.DrawFrustumGizmoWithGradient(_camera, _strength, _colour, _near, _far, _slices))
        {
            var made = Instantiate(_line, _camera.Transform);
            made.SetPoints(line);
            made.ColorOverLength = new Gradient(colour, colour);
            made.SceneObject.SetActive(true);
        }
    }
}
