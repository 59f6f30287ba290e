using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.Combat;
using Xunit;

namespace Vantro.Client.Tests.Fleets;

public class BattlePathTests : EngineTest
{
    static readonly float[] Keys = [0, 10, 30, 40, 60];

    readonly List<string> passed = new();

    [Theory]
    [InlineData(false, 10, 40)]
    [InlineData(true, 0, 0)]
    public void ACameraFliesFromItsFirstPlaceToItsLast(bool isClosed, float first, float last)
    {
        var (path, camera) = Make(isClosed);
        path.Play(true);
        path.ForceLerp(0);
        Assert.Equal(first, camera.Transform.Position.X, 0.001f);

        var ends = 0;
        path.OnComplete = () => ends++;
        while (path.playing)
            path.TickSpline(0.3f);
        Assert.Equal(last, camera.Transform.Position.X, 0.001f);
        path.TickSpline(1);
        Assert.Equal(1, ends);
        Assert.Equal(["early forwards", "late forwards"], passed);
    }

    /// <summary>Read backwards, a path begins behind all points.</summary>
    [Fact]
    public void BackwardsAllPointsArePassedAtOnce()
    {
        var (path, _) = Make(isClosed: false);
        path.Play(false);
        path.TickSpline(0.01f);
        Assert.Equal(["early backwards", "late backwards"], passed);
        path.TickSpline(5);
        Assert.Equal(2, passed.Count);
    }

    (CatmullRomSpline Path, Camera Camera) Make(bool isClosed)
    {
        var path = new SceneObject("path").AddComponent<CatmullRomSpline>();
        var camera = new SceneObject("camera").AddComponent<Camera>();
        Set("cameraToMove", camera);
        Set("isLooping", isClosed);
        Set("notificationPoints", new FloatStringTuple[] { new(0.2f, "early"), new(0.7f, "late") });
        Set("controlPointsList", Keys.Select(static x =>
        {
            var key = new SceneObject("key").AddComponent<Camera>();
            key.Transform.Position = new Vector3(x, 0, 0);
            return key;
        }).ToList());
        path.OnUpdateCallback = (name, forward) => passed.Add($"{name} {(forward ? "forwards" : "backwards")}");
        return (path, camera);

        void Set(string field, object value) => typeof(CatmullRomSpline).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(path, value);
    }
}
