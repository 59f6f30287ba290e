/*
 * Checks how the camera turns points in the world into points on the screen and back, what its
 * frustum and a culling group take to be in sight, and what a ray hits among colliders. Each test
 * starts with a fresh loop, a screen of 800 by 400 and a camera at (1, 2, -10) that looks along
 * positive Z, and the expected numbers rest on these. The screen's size is static and outlives a
 * test, so Dispose sets it to 1920 by 1080.
 */
using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Space;

[Collection("engine")]
public sealed class CameraTests : IDisposable
{
    private readonly Camera camera;

    public CameraTests()
    {
        Loop.Begin(new SteppedTime());
        Screen.SetSize(800, 400);
        camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(1, 2, -10);
    }

    public void Dispose()
    {
        Loop.End();
        Screen.SetSize(1920, 1080);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_come_back_from_the_screen(bool orthographic)
    {
        camera.Orthographic = orthographic;
        camera.Transform.Rotation = Turns.FromDegrees(new(10, 20, 5));
        var ahead = camera.Transform.Position + camera.Transform.Forward * 7;
        // A point straight ahead falls on the middle of the screen, and its Z is the distance from
        // the camera.
        Near(new(400, 200, 7), camera.WorldToScreen(ahead));

        var corner = camera.ScreenToWorld(new(100, 300, 12));
        Near(new(100, 300, 12), camera.WorldToScreen(corner));
        var ray = camera.ScreenRay(new(100, 300));
        // Measured from the ray's own origin and not from the camera, because in an orthographic
        // view the rays run side by side and start in different places.
        Near(Vector3.Normalize(corner - ray.Origin), ray.Direction);
    }

    /// <summary>
    /// The camera's own X and Y fall on 400 and 200, so one unit more must give more. Y grows
    /// upwards on the screen. A point at Z -20 is behind the camera and gets a negative depth.
    /// </summary>
    [Fact]
    public void Right_of_the_view_is_right_on_the_screen_and_up_is_up()
    {
        Assert.True(camera.WorldToScreen(new(2, 2, 0)).X > 400);
        Assert.True(camera.WorldToScreen(new(1, 3, 0)).Y > 200);
        Assert.True(camera.WorldToScreen(new(1, 2, -20)).Z < 0);
    }

    /// <summary>
    /// The screen's ratio goes from 2 to 1 and then to 0.5. Down to the Narrowest of 1 the left
    /// edge moves inwards; below it the width is held, so the edge stays where it was at 1.
    /// </summary>
    [Fact]
    public void A_narrow_view_keeps_its_width()
    {
        camera.Narrowest = 1;
        var point = camera.ViewportToWorld(new(0, 0.5f, 10));
        Screen.SetSize(400, 400);
        var edge = camera.ViewportToWorld(new(0, 0.5f, 10));
        Assert.True(edge.X > point.X);
        Screen.SetSize(200, 400);
        Near(edge, camera.ViewportToWorld(new(0, 0.5f, 10)));
    }

    /// <summary>
    /// The order is left, right, bottom, top, near, far. The normals point into the view, so the
    /// left plane's has a positive X and the far plane's a negative Z.
    /// </summary>
    [Fact]
    public void The_frustum_has_its_planes_in_order_and_looks_inwards()
    {
        var planes = new Plane[6];
        Frustum.FindPlanes(camera, planes);
        Near(Vector3.UnitZ, planes[4].Normal);
        Near(-Vector3.UnitZ, planes[5].Normal);
        Assert.True(planes[0].Normal.X > 0 && planes[1].Normal.X < 0 && planes[2].Normal.Y > 0 && planes[3].Normal.Y < 0);
        Assert.True(Frustum.Sees(planes, new Bounds(new(1, 2, 0), Vector3.One)));
        Assert.False(Frustum.Sees(planes, new Bounds(new(1, 2, -12), Vector3.One)));
        Assert.False(Frustum.Sees(planes, new Bounds(new(50, 2, 0), Vector3.One)));
    }

    [Fact]
    public void A_group_of_spheres_knows_after_a_frame_which_are_in_sight()
    {
        using var group = new CullingGroup { TargetCamera = camera };
        group.SetSpheres([new(new(1, 2, 0), 1), new(new(50, 2, 0), 1), new(new(1, 2, -12), 1)]);
        // Leaves out the third sphere, which then counts as not visible. Before a frame has
        // passed, even the one in full view does.
        group.SetCount(2);
        Assert.False(group.IsVisible(0));
        Loop.Step(0.1f);
        Assert.Equal((true, false, false), (group.IsVisible(0), group.IsVisible(1), group.IsVisible(2)));
    }

    /// <summary>
    /// The colliders are added out of order, so the hits must have been sorted by distance. "aside"
    /// is beside the ray, and "other" is in a layer outside the mask.
    /// </summary>
    [Fact]
    public void A_ray_finds_all_colliders_in_its_layers_nearest_first()
    {
        var ships = Layers.Mask("Ship");
        Add<SphereCollider>("ball", new(1, 2, 10)).Transform.LocalScale = new(2);
        Add<BoxCollider>("box", new(1, 2, 0)).Transform.Rotation = Turns.FromDegrees(new(0, 45, 0));
        Add<CapsuleCollider>("capsule", new(1, 2.9f, 5));
        Add<BoxCollider>("aside", new(4, 2, 0));
        // A box of size 9 in the ray's way, scaled to nothing. It must not be hit, nor upset the
        // search by a division by zero.
        var vanished = (BoxCollider)Add<BoxCollider>("vanished", new(1, 2, -8));
        (vanished.Size, vanished.Transform.LocalScale) = (new(9), default);
        Add<BoxCollider>("other", new(1, 2, -5)).SceneObject.Layer = 0;
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(-1, -1, 0), new(0, 2, 0), new(1, -1, 0)]);
        mesh.Triangles.AddRange([0, 1, 2]);
        mesh.Apply();
        ((MeshCollider)Add<MeshCollider>("mesh", new(1, 2, 20))).Mesh = mesh;

        var ray = new Ray(new(1, 2, -10), Vector3.UnitZ);
        var hits = Collider.CastAll(ray, 100, ships);
        Assert.Equal("box capsule ball mesh", string.Join(' ', hits.Select(static h => h.Collider.Name)));
        // Turned by 45 degrees, the unit box meets the ray with an edge, half a diagonal or √0.5
        // before its middle.
        Assert.Equal(10 - MathF.Sqrt(0.5f), hits[0].Distance, 1e-4f);
        // The capsule's lower cap has its middle at height 2.4 and a radius of 0.5. The ray passes
        // 0.4 below, so it hits √(0.25 - 0.16) = 0.3 early: 15 - 0.3 = 14.7. The ball, doubled to
        // radius 1, gives 20 - 1 = 19.
        Assert.Equal([14.7f, 19, 30], hits.Skip(1).Select(static h => MathF.Round(h.Distance, 3)));
        Assert.Equal("other", Collider.Cast(ray)!.Value.Collider.Name);
        // The nearest surface is that of "other" at 4.5, out of reach for a ray of length 3.
        Assert.Null(Collider.Cast(ray, 3));

        Collider Add<T>(string name, Vector3 place) where T : Collider, new()
        {
            var o = new SceneObject(name) { Layer = Layers.IndexOf("Ship") };
            o.Transform.Position = place;
            return o.AddComponent<T>();
        }
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 2e-3f, $"{actual} instead of {expected}");
}
