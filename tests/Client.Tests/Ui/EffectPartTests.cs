using System;
using System.Linq;
using System.Numerics;
using Vantro.Client.CameraController;
using Vantro.Client.Effects;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

/// <summary>The small pieces that effects are made of.</summary>
public sealed class EffectPartTests : EngineTest
{
    [Theory]
    [InlineData("", 4, 1.34f)]
    [InlineData("thisManyTimes=\"0\"", 2, 2.01f)]
    public void AGeneratorMakesOneMoreThanItIsTold(string settings, int count, float seconds)
    {
        var effect = AuthoredScreen.Make($"""<Object><FX_Vantro_PrefabGenerator createThis="#spark" detachToWorld="false" {settings} /><Object name="spark" active="false" /></Object>""");
        Step((int)(seconds * 100) - 4, 0.01f);
        Assert.Equal(count - 1, Sparks());
        Step(500, 0.01f);
        Assert.Equal(count, Sparks());

        int Sparks() => effect.Transform.Children.Count(static child => child.SceneObject.ActiveSelf);
    }

    [Fact]
    public void SmokeStaysBehindAndComesBackWithItsPooledEffect()
    {
        const string xml = """<Object><FX_Detach target="#smoke" /><Object name="smoke" position="1,0,0" /></Object>""";
        var free = AuthoredScreen.Make(xml);
        var smoke = free.Find("smoke")!;
        Step();
        Assert.Null(smoke.Transform.Parent);
        EngineObject.DestroyNow(free);
        Step();
        Assert.True(smoke == null);

        var pooled = AuthoredScreen.Make(xml);
        smoke = pooled.Find("smoke")!;
        var part = pooled.GetComponent<FX_Detach>()!;
        var pool = new SceneObject("pool").AddComponent<SimpleGameObjectPool>();
        part.OnPoolInstanceCreated(pool);
        Step(3);
        Assert.Equal(pooled.Transform, smoke.Transform.Parent);
        part.OnSpawned(pool);
        Assert.Equal(pooled.Transform, smoke.Transform.Parent);
        Step(2);
        Assert.Null(smoke.Transform.Parent);
        pooled.Transform.Position = new Vector3(50, 0, 0);
        part.OnReturned(pool);
        Assert.Equal(new Vector3(51, 0, 0), smoke.Transform.Position);
    }

    [Fact]
    public void AWarpUnsettlesWhoeverFilmsTheShipUntilItEnds()
    {
        var view = AuthoredScreen.Make("""<Object><CameraFrameProvider /><Object name="warp" active="false"><WarpEffect /></Object></Object>""");
        var (provider, warp) = (view.GetComponent<CameraFrameProvider>()!, view.Find("warp")!);
        Effect?[] calm = [SettingsAsset.Create<CameraNoiseEffect>()];
        provider.CameraEffects = calm;
        warp.SetActive(true);
        Assert.Same(calm, provider.CameraEffects);

        warp.SetActive(false);
        provider.FrameProviderInUse = true;
        warp.SetActive(true);
        Assert.Empty(provider.CameraEffects);
        warp.SetActive(false);
        Assert.Same(calm, provider.CameraEffects);
    }

    [Fact]
    public void AfterXRaysEachShipWearsItsOwnMaterialsAgain()
    {
        foreach (var name in new[] { "hull", "hull-far", "other", "x-ray" })
            Shader.Register(new Shader { Name = name });
        var place = new SceneObject("place");
        var xrays = place.AddComponent<XRayRenderer>();
        Material?[][] skins = [[Of("hull"), Of("other")], [Of("hull-far"), null]];
        var ships = Array.ConvertAll(skins, skin =>
        {
            var ship = new SceneObject("ship");
            ship.Transform.SetParent(place.Transform);
            var renderer = ship.AddComponent<MeshRenderer>();
            renderer.SharedMaterials = skin;
            return renderer;
        });

        xrays.ChangeNow = true;
        Step();
        xrays.Refresh(true);
        Assert.Equal(["x-ray", "other", "x-ray", null], ships.SelectMany(static ship => ship.SharedMaterials).Select(static skin => skin?.Shader.Name));
        xrays.Refresh(false);
        Assert.Equal(skins, ships.Select(static ship => ship.SharedMaterials));
        xrays.Refresh(true);
        EngineObject.DestroyNow(xrays);
        Assert.Equal(skins, ships.Select(static ship => ship.SharedMaterials));
        Assert.DoesNotContain(skins.SelectMany(static skin => skin), static skin => skin is { IsDestroyed: true });

        static Material Of(string shader) => new(Shader.Find(shader)!);
    }

    [Theory]
    [InlineData(0, new float[] { 0, 1, 1, 0 })]
    [InlineData(90, new float[] { 0, 0, 1, 1 })]
    public void AShineTellsItsShaderHowFarEachCornerLies(float rotation, float[] corners)
    {
        var shine = AuthoredScreen.Make("""<Object at="center 200x100"><ShineUIEffect EffectMaterial="-" Location="1" Softness="0" Width="0" Brightness="0" /></Object>""").GetComponent<ShineUIEffect>()!;
        shine.rotation = rotation;
        var mesh = new UiMesh();
        mesh.AddQuad(shine.UiTransform!.Rect, new Rect(0, 0, 1, 1), Color.White);
        shine.ModifyMesh(mesh);
        Assert.Equal(corners, mesh.Vertices.ToArray().Select(static vertex => MathF.Round(vertex.Uv1.Z, 4)));
        Assert.Equal(corners, mesh.Vertices.ToArray().Select(static vertex => MathF.Round(vertex.Uv1.X / 63)));
        Assert.Equal((16777215, 16777215), (ShineUIEffect._PackToFloat(1, 1, 1, 1), ShineUIEffect._PackToFloat(1, 1)));
    }
}
