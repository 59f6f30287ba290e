namespace Vantro.Client.Utils;

/// <summary>A ship made of a hull, in as much detail as its size on the screen needs.</summary>
public class HullModel : Behaviour
{
    [Stored] Hull hull;

    /// <summary>Other colours for its paints, as "plate=#7A3B2E dark=#1C1418".</summary>
    [Stored] string _livery = "";

    public Hull Hull => hull;

    protected override void OnCreated()
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current is not null)
            (_livery.Length == 0 ? hull : hull.Painted(_livery)).Show(SceneObject);
    }
}
