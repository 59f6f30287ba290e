/*
 * Plays a room to the AR manager and follows a ship from the search for a surface to its height
 * above it. Room answers the manager's hit tests from Table, where null means that no surface is
 * found. MakeViewer wires a manager with bare objects, and Tap sends touches through the input
 * queue. The events of the bound context are collected in order, so the test sees what was
 * reported as well as where the ship stands.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Reflection;
using Vantro.Client.AR;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Vantro.Client.Tests.App;

/// <summary>The edge of a phone's sense for the room, which the test plays.</summary>
public sealed class ArTests : HubTest
{
    readonly Room room = new();

    /// <summary>
    /// The base constructor has made the hub by now. The session is static, so Dispose takes it
    /// away before the next test.
    /// </summary>
    public ArTests() => ArManager.Session = room;

    public override void Dispose()
    {
        ArManager.Session = null;
        base.Dispose();
    }

    [Fact]
    public void AShipStandsWhereThePlayerTapsAndNeverSinksIntoTheTable()
    {
        var (manager, ship) = MakeViewer();
        var news = new List<string>();
        var context = new ArContext();
        context.SurfaceDetectedEvent += () => news.Add("surface");
        context.NoSurfaceDetectedEvent += () => news.Add("none");
        context.ShipPlacedEvent += () => news.Add("placed");
        manager.BindContext(context);
        // No table yet: the tap must place nothing. The list checked further down shows that these
        // steps raise no event either.
        Step(2);
        Tap(Screen.Size / 2);
        Assert.False(ship.ActiveSelf);

        room.Table = new Vector3(0, -1, 3);
        Step(3);
        Tap(Screen.Size / 2);
        Assert.Equal(["surface", "placed"], news);
        Assert.True(ship.ActiveInHierarchy);
        // The ship comes to rest 0.06 above the table, which lies at -1.
        Assert.Equal(-0.94f, ship.Transform.Position.Y, 3);

        context.SwitchToNextControlState();
        // In the next control state a tap sets the height. "with" binds tighter than the division,
        // so this point is (width / 2, height - 1), one pixel from the edge opposite the second
        // tap.
        Tap(Screen.Size with { Y = Screen.Size.Y - 1 } / new Vector2(2, 1));
        var high = ship.Transform.Position.Y;
        Tap(new Vector2(Screen.Size.X / 2, 1));
        var low = ship.Transform.Position.Y;
        // Min and Max leave open which edge means up. The lower height ends exactly at the table,
        // not beneath it.
        Assert.Equal(-1, System.Math.Min(high, low), 3);
        Assert.True(System.Math.Max(high, low) > 0);
    }

    (ArManager Manager, SceneObject Ship) MakeViewer()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        var holder = new SceneObject("viewer");
        // The object stays inactive until the private fields are filled, so the manager doesn't
        // wake up without its camera and planes.
        holder.SetActive(false);
        var manager = holder.AddComponent<ArManager>();
        var ship = new SceneObject("ship");
        Set(manager, "_arObjectRoot", ship);
        Set(manager, "_placementPlane", new SceneObject("marker"));
        Set(manager, "_shadowPlane", new SceneObject("shadow"));
        Set(manager, "_camera", camera);
        var model = new SceneObject("model");
        model.Transform.SetParent(ship.Transform);
        Set(manager, "_currentShip", model);
        holder.SetActive(true);
        return (manager, ship);
    }

    static void Tap(Vector2 point)
    {
        // Press and release get steps of their own, so that they are not taken in together.
        InputQueue.Push(InputEvent.TouchDown(0, point));
        Step(2);
        InputQueue.Push(InputEvent.TouchUp(0));
        Step(2);
    }

    static void Set(object target, string field, object value) =>
        target.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(target, value);

    sealed class Room : IArSession
    {
        public Vector3? Table { get; set; }

        public bool ShowsTracking { get; set; }

        /// <summary>
        /// The point is ignored: with a table, each tap hits the same place.
        /// </summary>
        public bool TryHit(Vector2 viewportPoint, out Vector3 position)
        {
            position = Table ?? default;
            return Table != null;
        }
    }
}
