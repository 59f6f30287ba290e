using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>The sky around the map.</summary>
public class DeepSpace : Behaviour
{
    [Stored] int _seed = 7;
    [Stored] Color _ambient = new(0.10f, 0.13f, 0.20f);

    protected override void OnCreated()
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current != null)
            StarField.Create(_seed).Transform.SetParent(Transform, false);
    }

    protected override void OnEnabled() => Surroundings.AmbientLight = _ambient;
}
