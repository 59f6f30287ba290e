using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>A ship made of a hull, in as much detail as its size on the screen needs.</summary>
public class HullModel : Behaviour
{
    [Stored] Hull hull;

    public Hull Hull => hull;

    protected override void OnCreated()
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current is not null)
            hull.Show(SceneObject);
    }
}
