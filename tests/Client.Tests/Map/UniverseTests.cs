using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Core.Collections;
using Vantro.Client.Core.Systems;
using Vantro.Client.Tests.App;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class UniverseTests : HubTest
{
    [Fact]
    public void TheServersWordsBecomeNumbersWhereTheyCan()
    {
        var node = new TreeNode { Attributes = new Dictionary<string, string> { ["u_a"] = " 7 ", ["u_b"] = "2.5", ["b_d"] = "1", ["u_c"] = "x", ["scale"] = "80", ["u_e"] = "1e3" } };
        var found = UniverseAssetNodeHelper.GetUniverseAssetAttributeKVP(node, "u_", usingDefault: false);
        Assert.Equal([7, 2.5f, "x", 1000f], found.Select(static pair => pair.Value));
        Assert.Empty(UniverseAssetNodeHelper.GetUniverseAssetAttributeKVP(node, "u_", usingDefault: true));
        Assert.Equal(80, UniverseAssetNodeHelper.NumberOf(node, "scale"));
        Assert.Null(UniverseAssetNodeHelper.NumberOf(node, "u_c"));
    }

    [Fact]
    public void ABlockTakesTheParametersThatItHasAndKeepsWhatDoesNotFit()
    {
        var star = new SceneObject("sun").AddComponent<Star>();
        star.ImportParameters([new("u_surfaceTiling", 3), new("u_intensity", 12), new("u_asset_id", 5), new("u_flareContrast", "much")], BuildingBlockState.SystemView);
        Assert.Equal((3, 12f, 4f), (star.surfaceTiling, star.intensity, star.flareContrast));
        Assert.Contains("flareContrast", Assert.Single(Log.Lines));
        Assert.NotNull(star.SceneObject.Find("SystemView"));

        star.PrepareForState(BuildingBlockState.PlanetView);
        Step();
        Assert.Null(star.SceneObject.Find("SystemView"));
    }

    /// <summary>Tilted rings that turned with it once swung through the camera of whoever lives there.</summary>
    [Fact]
    public void RingsStayAsTheyAreWhileTheirPlanetTurns()
    {
        var planet = new SceneObject("planet");
        var rings = new SceneObject("rings");
        rings.Transform.SetParent(planet.Transform, false);
        rings.Transform.LocalRotation = Turns.FromDegrees(new System.Numerics.Vector3(40, 0, 8));
        rings.AddWhole<GasGiantRings>();
        Step();
        var up = rings.Transform.Up;
        planet.Transform.LocalRotation = Turns.FromDegrees(new System.Numerics.Vector3(0, 130, 0));
        Step();
        Assert.True(System.Numerics.Vector3.Distance(up, rings.Transform.Up) < 0.001f);
    }

    [Fact]
    public void FlatCloudsStandInTheirLayersUntilAnotherSystemIsShown()
    {
        var loader = new SceneObject("sky").AddWhole<FlatRenderableLoader>();
        (loader.BG, loader.MG, loader.FG) = (SettingsAsset.Create<RendererRuntimeSet>(), SettingsAsset.Create<RendererRuntimeSet>(), SettingsAsset.Create<RendererRuntimeSet>());
        var clouds = new Material(new Shader { Name = "clouds" });

        loader.Load(Sky("Background", "Foreground", "Foreground", "Dust"));
        Assert.Equal((1, 0, 2), Counts());
        Assert.Equal(4, Shown());
        Assert.Equal(new System.Numerics.Vector3(0, -1, 0), loader.FG.Span[0].Transform.LocalPosition);

        loader.Load(Sky("Midground"));
        Assert.Equal(((0, 1, 0), 1), (Counts(), Shown()));
        loader.Load(null);
        Assert.Equal(((0, 0, 0), 0), (Counts(), Shown()));

        (int, int, int) Counts() => (loader.BG.Span.Length, loader.MG.Span.Length, loader.FG.Span.Length);
        int Shown() => loader.GetComponentsInChildren<MeshRenderer>().Count(renderer => renderer.SharedMaterial == clouds);
        FlatRenderableConfig Sky(params string[] layers)
        {
            var sky = SettingsAsset.Create<FlatRenderableConfig>();
            sky.Materials = [clouds];
            sky.Layers = layers.Select(static (name, at) => new FlatRenderableLayer { Name = name, Items = [new() { Transform = new() { Position = new(0, -at, 0) } }] }).ToArray();
            return sky;
        }
    }
}
