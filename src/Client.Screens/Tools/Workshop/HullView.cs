/*
 * Shows the packaged hull named by its field on this object, and does nothing without a graphics
 * device.
 */
namespace Vantro.Client.Tools;

/// <summary>Shows one of the packaged hulls.</summary>
public sealed class HullView : Behaviour
{
    [Stored] private string hull = "courier";

    protected override void OnCreated()
    {
        if (GraphicsDevice.Current is not null)
            PackagedResources.Require<Hull>("hulls/" + hull).Show(SceneObject);
    }
}
