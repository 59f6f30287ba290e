using System;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>A ship made of a hull, in as much detail as its size on the screen needs.</summary>
public class HullModel : Behaviour
{
    const int Details = 3;

    [Stored] Hull hull;

    protected override void OnCreated()
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current is null)
            return;

        var renderer = SceneObject.AddComponent<DetailRenderer>();
        renderer.Meshes = [.. Array.ConvertAll([0, 1, Details - 1], hull.MeshOf)];
        renderer.SharedMaterial = new Material(Shader.Find("hull"));
    }
}
