/*
 * Checks that a touch in the middle of the screen reaches the right object, as a tap or as a hold.
 * The constructor sets up a camera with both event drivers, Place puts a ball at a given distance
 * in front of it, and the callbacks write to tapped what they received.
 */
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Vantro.Client.Tests.App;

public class TapTests : HubTest
{
    readonly List<string> tapped = new();
    static Vector2 Middle => Screen.Size / 2;

    public TapTests()
    {
        var camera = new SceneObject("camera");
        camera.AddComponent<Camera>();
        camera.AddComponent<TapEventDriver>();
        camera.AddComponent<TouchAndHoldEventDriver>();
        Step();
    }

    [Fact]
    public void ATapReachesOnlyTheNearestObjectThatWantsIt()
    {
        Place("far", 20);
        Place("near", 10);
        // It is the nearest, but its broadcaster is off, so the tap has to pass it and reach the
        // next one.
        Place("disabled", 5).Enabled = false;

        Tap();
        Assert.Equal(["near"], tapped);
    }

    [Fact]
    public void ALongPressIsHeldAndNoTap()
    {
        Place("ship", 10);
        InputQueue.Push(InputEvent.TouchDown(0, Middle));
        // Twenty frames are long enough for a hold, where Tap waits only two. The release
        // afterwards must not add a click.
        Step(20);
        InputQueue.Push(InputEvent.TouchUp(0));
        Step(2);
        Assert.Equal(["ship held"], tapped);
    }

    void Tap()
    {
        InputQueue.Push(InputEvent.TouchDown(0, Middle));
        Step(2);
        InputQueue.Push(InputEvent.TouchUp(0));
        Step(2);
    }

    ColliderEventBroadcaster Place(string name, float distance)
    {
        var target = new SceneObject(name);
        target.Transform.Position = new Vector3(0, 0, distance);
        target.AddComponent<SphereCollider>();
        var broadcaster = target.AddComponent<ColliderEventBroadcaster>();
        broadcaster.OnClick.Add(() => tapped.Add(name));
        broadcaster.OnButtonHeld.Add(() => tapped.Add(name + " held"));
        return broadcaster;
    }
}
