/*
 * Gives its own object a mesh renderer with the packaged hull named in the field, using mesh 0 and
 * the "hull" shader.
 */
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Shows one of the packaged hulls at its finest.</summary>
public sealed class HullView : Behaviour
{
    [Stored] private string hull = "courier";

    protected override void OnCreated()
    {
        // Without a graphics device no mesh or material is made.
        if (GraphicsDevice.Current is null)
            return;

        var renderer = SceneObject.AddComponent<MeshRenderer>();
        renderer.Mesh = PackagedResources.Load<Hull>("hulls/" + hull).MeshOf(0);
        renderer.SharedMaterial = new Material(Shader.Find("hull"));
    }
}
