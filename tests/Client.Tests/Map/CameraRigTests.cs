/*
 * Covers the camera controller's choice and blending of views, the projection shifted for a partly
 * covered screen, and the limits and reset of an orbit. Time moves only through Step, so blends
 * are checked at chosen points. Objects are built in code, with private settings filled in by
 * reflection. The first test goes through the static controller and its events, while the orbit
 * test drives its provider directly.
 */
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.CameraController;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class CameraRigTests : EngineTest
{
    readonly List<string> news = new();

    [Fact]
    public void OnlyTheLastViewThatWasAskedForIsTaken()
    {
        var (first, second) = (View(1), View(2));
        var blend = Transition.Create(0.5f, new Curve(Ease.Linear));
        int firstId = 0, secondId = 0;
        // Handed over as a function because the ids are still 0 here; SetFrameProvider fills them
        // in later through the ref arguments.
        Listen(() => (firstId, secondId));
        Assert.True(CameraController.CameraController.SetFrameProvider(first, null, ref firstId, clearNextTransition: false));
        Assert.True(CameraController.CameraController.SetFrameProvider(second, blend, ref secondId, clearNextTransition: false));
        Step();
        Assert.Equal(["cancelled 1", "started 2"], news);

        // The camera comes from nowhere, half a second later from half way.
        for (var i = 0; i < 4; i++)
            Step();
        // The second view lies at X 2, so a linear blend from the origin is at 1 in its middle.
        Assert.Equal(1, CameraController.CameraController.Instance.CurrentFrame!.Position.X, 1e-3f);
        for (var i = 0; i < 5; i++)
            Step();
        Assert.Equal("completed 2", news[^1]);
        // Asking for the view that is already current changes nothing and returns false. Another
        // view without a transition is current at once, with no step between.
        Assert.False(CameraController.CameraController.SetFrameProvider(second, clearNextTransition: true));
        Assert.True(CameraController.CameraController.SetFrameProvider(first, clearNextTransition: true));
        Assert.Same(first, CameraController.CameraController.Instance.CurrentProvider);
    }

    /// <summary>
    /// With a 60 degree field of view and aspect 1.5, M11 is 1 / (1.5 × tan 30°) = 1.1547, doubled
    /// by scale 2. A free area centred at 0.75 lies 0.5 right of the middle in clip units, hence
    /// -0.5. The offset is measured on the unscaled near plane: 0.01 × 1.1547 / 0.1 = 0.11547.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0.75f, 1.1547f, -0.5f)]
    [InlineData(2, 0.01f, 0.5f, 2.3094f, -0.11547f)]
    public void TheMiddleOfThePictureMovesWithTheFreePartOfTheScreen(float scale, float offset, float middle, float width, float shift)
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Aspect, camera.Near) = (60, 1.5f, 0.1f);
        var projection = CameraOffsetUtils.SetVanishingPoint(camera, new Vector2(offset, 0), scale, new Rect(middle - 0.5f, 0, 1, 1));
        Assert.Equal(width, projection.M11, 1e-4f);
        Assert.Equal(shift, projection.M31, 1e-4f);
        Assert.Equal(camera.Projection, CameraOffsetUtils.SetVanishingPoint(camera, Vector2.Zero), static (a, b) => (a - b).GetDeterminant() < 1e-6f);
    }

    [Fact]
    public void AnOrbitKeepsItsLimitsAndGoesBackTheShorterWay()
    {
        var stage = new SceneObject("ship");
        var orbit = stage.AddComponent<OrbitFrameProvider>();
        var target = stage.AddComponent<TransformTargetController>();
        Set(orbit, "_orbitPivot", target);
        Set(orbit, "_lookTarget", target);
        Set(orbit, "_slowResetConfig", Transition.Create(0.5f, new Curve(Ease.Linear)));
        var home = SettingsAsset.Create<EditableOrbitSnapshot>();
        (home.RotationAngle, home.Radius, home.ElevationAngle) = (10, 5, 90);
        orbit.InitialData = home;
        Step();
        orbit.UpdateProvider(null);
        // At an elevation of 90 the camera is straight above the pivot, so the rotation of 10 has
        // no effect on its position.
        Assert.Equal(new Vector3(0, 5, 0), orbit.PrimaryCameraFrame.Position, static (a, b) => Vector3.Distance(a, b) < 1e-3f);

        orbit.Constraint = SettingsAsset.Create<OrbitConstraint>();
        (orbit.Constraint.Elevation.Enabled, orbit.Constraint.Elevation.Min, orbit.Constraint.Elevation.Max) = (true, -10, 60);
        orbit.UpdateProvider(null);
        // The limit takes hold at the next update and pulls 90 down to the maximum of 60.
        Assert.Equal(60, orbit.ElevationAngle);

        var done = new List<ResetMethod>();
        orbit.DidCompleteResetEvent += (_, method) => done.Add(method);
        // Home is 10, which is 20 degrees ahead of 350 but 340 behind. The reset therefore runs
        // towards 370 and passes 360 half way; the angle is not wrapped to 0.
        orbit.RotationAngle = 350;
        orbit.ResetProvider(ResetMethod.Slow);
        for (var i = 0; i < 5; i++)
        {
            Step();
            orbit.UpdateProvider(null);
        }

        Assert.Equal(360, orbit.RotationAngle, 0.1f);
        for (var i = 0; i < 6; i++)
        {
            Step();
            orbit.UpdateProvider(null);
        }

        // The steps run past the end of the blend, so a completion reported twice would show here.
        Assert.Equal([ResetMethod.Slow], done);
    }

    /// <summary>
    /// Looks in the abstract base class because GetField on the derived type would not find its
    /// private fields.
    /// </summary>
    static void Set(object owner, string field, object value) =>
        typeof(AbstractOrbitFrameProvider).GetField(field, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(owner, value);

    static CodeDrivenFrameProvider View(float x)
    {
        var view = new SceneObject("view").AddComponent<CodeDrivenFrameProvider>();
        view._primaryFrame.Position = new Vector3(x, 0, 0);
        return view;
    }

    void Listen(System.Func<(int First, int Second)> ids)
    {
        CameraController.CameraController.WillStartTransitionEvent += (_, id) => Note("started", id);
        CameraController.CameraController.DidCompleteTransitionEvent += (_, id) => Note("completed", id);
        CameraController.CameraController.AboutToCancelTransitionEvent += (_, id) => Note("cancelled", id);

        // The ids are looked up when the event arrives; one that is not the first view's is noted
        // as 2.
        void Note(string what, int id) => news.Add($"{what} {(id == ids().First ? 1 : 2)}");
    }
}
