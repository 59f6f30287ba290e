using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.CameraController;
using Vantro.Client.Core;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.AssetViewer;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Ships;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Pictures that the game makes of its things for panels.</summary>
[Collection("one client")]
public sealed class AssetViewerTests
{
    [Fact]
    public void PeopleStandInTheLightOfTheirPlace()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        var picture = Hub.AssetViewer.LoadImage(true, [new ActorAssetViewerConfig(0)])!;
        bench.StepUntil(() => picture.State == AssetViewerPromiseState.Displaying);

        var skin = Scenes.FindAll<ActorShading>().Single(static rig => rig.Name == "body_diffuse" && rig.GetConnectedMaterials().Count > 0);
        Assert.Equal(AssetViewerObjectType.Actor, skin.GetComponentInParent<AssetViewerHolder>()!.Type);
        Assert.True(skin.GetTexture()!.GetPixel(4, 11).R > 0.3f);
        picture.Unload();
    }

    [Fact]
    public void AShipIsDrawnAndThenShowsHowItIs()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.Control("send 1101");
        var own = FleetsManager.Instance.GetAllPlayerFleets()[0];
        bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(own.ID) != null, 60);
        var fleet = DeploymentManager.Instance.GetDeployedFleet(own.ID)!;
        var picture = Hub.AssetViewer.LoadImage(true, [new ShipAssetViewerConfig(fleet.Hulls[0]!.IdRefs!.ArtId, fleet)])!;
        bench.StepUntil(() => picture.State == AssetViewerPromiseState.Displaying);
        Assert.False(IsTold());
        bench.StepUntil(IsTold, 5);
        picture.Unload();
        bench.StepUntil(() => picture.State == AssetViewerPromiseState.Unloaded && !IsTold());

        bool IsTold() => Scenes.FindAll<ShipFxHandle>().Any(effects => effects.FleetDeployedData == fleet && effects.GetComponentInParent<AssetViewerHolder>() != null);
    }

    /// <summary>It was as large as the thing before it had left it.</summary>
    [Fact]
    public void APlanetFillsItsPicture()
    {
        const int Ocean = 2102;
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        var picture = Hub.AssetViewer.LoadImage(true, [new UniverseAssetViewerConfig(Ocean)])!;
        bench.StepUntil(() => picture.State == AssetViewerPromiseState.Displaying);
        Assert.Equal(3.3f, Scenes.FindAll<SphereRenderer>().Where(static ball => ball.GetComponentInParent<AssetViewerHolder>() != null).Max(static ball => ball.Bounds.Size.Y), 0.1f);
        picture.Unload();
    }

    [Fact]
    public void AThingMayBringItsOwnViewAndAModuleHasALevel()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        Assert.Equal(26, FieldOfView(new SystemPropAssetViewerConfig(1)));
        Assert.NotEqual(26, FieldOfView(new ModuleAssetViewerConfig(0, 3)));
        Assert.NotEqual(new ModuleAssetViewerConfig(0, 3), new ModuleAssetViewerConfig(0, 4));

        float FieldOfView(AssetViewerConfig thing)
        {
            var picture = Hub.AssetViewer.LoadImage(true, [thing])!;
            bench.StepUntil(() => picture.State == AssetViewerPromiseState.Displaying);
            var view = Scenes.FindAll<TextureProvider>().Single(static provider => provider.GetComponentInParent<AssetViewer>() != null).Camera.FieldOfView;
            picture.Unload();
            bench.StepUntil(() => picture.State == AssetViewerPromiseState.Unloaded);
            return view;
        }
    }
}
