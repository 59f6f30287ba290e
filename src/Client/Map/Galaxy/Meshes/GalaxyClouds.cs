using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Lets the renderer beside it show the clouds among the stars of the galaxy.</summary>
public class GalaxyClouds : Behaviour
{
    [Stored] int _seed = 11;

    protected override void OnCreated()
    {
        // Without a window nobody sees them.
        if (GraphicsDevice.Current != null)
            CloudField.Paint(GetComponent<MeshRenderer>().Material, _seed);
    }
}
