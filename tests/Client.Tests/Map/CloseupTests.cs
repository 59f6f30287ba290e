/*
 * Simulates a close-up view: dragging it past its limits, and flying its camera to another place.
 * Limits, orbit and, in the second test, the manager sit on one scene object and share its
 * transform, so the heading read from the orbit also shows what the manager did. Touches are
 * queued and take effect in the next Step.
 */
using System.Numerics;
using Vantro.Client.CameraController;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class CloseupTests : EngineTest
{
    [Fact]
    public void ACloseUpGivesWayBeyondItsLimitsAndReturns()
    {
        var orbit = View(Limits(-30, 30));
        Step(2);
        var farthest = 0f;
        // One finger goes down at 100 and moves on in steps of 40 without being lifted. The
        // largest heading is kept along the way, because the view may yield a little beyond 30
        // during the drag.
        for (var x = 100; x <= 700; x += 40)
        {
            InputQueue.Push(x == 100 ? InputEvent.TouchDown(0, new Vector2(x, 300)) : InputEvent.TouchMove(0, new Vector2(x, 300)));
            Step();
            farthest = float.Max(farthest, Heading(orbit));
        }

        Assert.InRange(farthest, 31, 35.01f);
        InputQueue.Push(InputEvent.TouchUp(0));
        Step(100);
        // Once released, the view springs back to the limit it crossed, not to its start; that
        // takes the explicit call below.
        Assert.Equal(30, Heading(orbit), 0.01f);

        orbit.InteractionAllowed = false;
        orbit.LerpBackToOriginalPosition();
        Step(25);
        Assert.Equal(0, Heading(orbit), 0.01f);
    }

    [Fact]
    public void ACameraFliesToAnotherAndTakesItsLimits()
    {
        var orbit = View(Limits(0, 0));
        var manager = orbit.SceneObject.AddComponent<CameraManager>();
        (manager.MainCamera, manager.OriginalCameraPosition, manager.lerpSpeed) = (Camera(new Vector3(0, 0, -10), orbit.Transform), Camera(Vector3.Zero, null), 1);
        var arrivals = 0;
        manager.OnComplete += () => arrivals++;
        var wanted = Camera(new Vector3(6, 0, 5), null);
        Step();

        // The new limits leave 12 degrees as the only heading allowed, which forces a turn on
        // arrival. With updateOrigCam the stored original position moves from the origin to where
        // the main camera stood, at Z -10.
        manager.SetTarget(wanted, new Vector3(6, 0, 9), Limits(12, 12), updateOrigCam: true);
        manager.StartLerp(reverse: false, goingBackLerp: false);
        Step(22);
        // The steps continue after the arrival, so this also shows that the event comes once and
        // not in each frame.
        Assert.Equal(1, arrivals);
        Assert.Equal(new Vector3(0, 0, -10), manager.OriginalCameraPosition.Transform.Position);
        Assert.Equal(new Vector3(6, 0, 9), manager.Transform.Position);

        // Turned by the new limits, it still looks at the same point from as far away.
        Assert.Equal(12, Heading(orbit), 0.01f);
        var way = manager.Transform.Position - manager.MainCamera.Transform.Position;
        // The wanted camera at Z 5 is 4 away from the point at Z 9, and the turn must keep that
        // distance.
        Assert.Equal(4, way.Length(), 0.01f);
        Assert.Equal(1, Vector3.Dot(Vector3.Normalize(way), manager.MainCamera.Transform.Forward), 0.001f);
    }

    static OrbitalCamera View(CameraConstraints limits)
    {
        var orbit = limits.SceneObject.AddComponent<OrbitalCamera>();
        // The orbit circles its own transform, so a drag turns it without moving it.
        orbit.Target = orbit.Transform;
        return orbit;
    }

    static CameraConstraints Limits(float min, float max)
    {
        var limits = new SceneObject("view").AddComponent<CameraConstraints>();
        (limits.RestrictX, limits.MinLimitX, limits.MaxLimitX) = (true, min, max);
        return limits;
    }

    static Camera Camera(Vector3 position, Transform? parent)
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.SetParent(parent);
        // Set after the parent, so that attaching the camera cannot change the position asked for.
        camera.Transform.Position = position;
        return camera;
    }

    static float Heading(OrbitalCamera orbit) => Turns.ToDegrees(orbit.Transform.Rotation).Y;
}
