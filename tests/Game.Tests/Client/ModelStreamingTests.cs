using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.Effects;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class ModelStreamingTests : AssetBench
{
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;

    private const string Model = """
        <Object name="Ship">
          <Object name="mesh_holder" />
          <MeshQualityReferences meshPlaceholder="-" MeshQualities="models/ship_0 models/ship_1 models/ship_2">
            <MaterialLink MeshName="" materialPlaceholderReferences="models/grey" materialReferences="models/{0}" />
          </MeshQualityReferences>
          <AssetLODStreaming LoadBehaviour="{1}" />
        </Object>
        """;

    public ModelStreamingTests()
        : this(new ContentShelf())
    {
    }

    private ModelStreamingTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", "<ShipThumbnailsIndex />"));
        shelf.Put("models", [],
            ("models/ship", string.Format(Model, "painted", "PlaceholderToDeviceQuality")), ("models/chain", string.Format(Model, "painted", "LODChain")),
            ("models/broken", string.Format(Model, "nowhere", "DeviceQualityOnly")),
            ("models/ship_0", Mesh(0)), ("models/ship_1", Mesh(1)), ("models/ship_2", Mesh(2)),
            ("models/grey", """<Material shader="plain" />"""), ("models/painted", """<Material shader="plain" />"""));
        Shader.Register(new Shader { Name = "plain" });
    }

    [Theory]
    [InlineData(QualityManagerSetting.LD, "ship_0")]
    [InlineData(QualityManagerSetting.MD, "ship_1")]
    [InlineData(QualityManagerSetting.HD, "ship_2")]
    public void AModelIsShownAsFineAsTheDeviceAllows(QualityManagerSetting quality, string mesh)
    {
        Enter();
        QualityManager.Instance.QualitySetting = quality;
        var model = Show("models/ship");
        StepUntil(() => model is { LoadingCompleted: true, TargetQualityReached: true }, "the model");
        var shown = Assert.Single(model.LoadedMeshHolders, holder => holder.ActiveSelf);
        Assert.Equal(mesh, shown.Name);
        Assert.Equal("painted", shown.GetComponentInChildren<MeshRenderer>()!.SharedMaterial!.Name);
        Assert.Empty(ClientLog);

        EngineObject.DestroyNow(model.SceneObject);
        Assert.Equal(1, Bundles.GetRefCount(Bundles.FindAssetIndex(NameHash.None, "models/ship", false)!.AssetBundleID));
    }

    [Fact]
    public void FinerMeshesFollowAsTheModelComesCloser()
    {
        Enter();
        QualityManager.Instance.QualitySetting = QualityManagerSetting.HD;
        var camera = new SceneObject("camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>();
        camera.Transform.Position = new(0, 0, -1000);
        var model = Show("models/chain");
        model.OnLODLevelEndLoad += (_, mesh) => mesh.GetComponent<MeshRenderer>()!.Mesh = Sphere.OfDetail(0);
        StepUntil(() => model.LoadedMeshHolders.Count == 2, "the second mesh");
        Step(frames: 5);
        Assert.Equal(2, model.LoadedMeshHolders.Count);

        camera.Transform.Position = new(0, 0, -1);
        StepUntil(() => model.LoadedMeshHolders.Count == 3, "the finest mesh");
        Assert.Equal(["ship_0", "ship_1", "ship_2"], model.LoadedMeshHolders.Select(mesh => mesh.Name));
    }

    [Fact]
    public void AMissingMaterialKeepsNobodyWaiting()
    {
        Enter();
        var model = Show("models/broken");
        StepUntil(() => model.AllMeshVisible, "the model");
        Assert.Contains(ClientLog, line => line.Contains("hiding mesh"));
    }

    [Fact]
    public void AModelComesInByStagesAndItsTweenersWorkOnBothMeshes()
    {
        Enter();
        var model = Show("models/ship");
        var runner = new SceneObject("runner").AddComponent<LODTransitionRunner>();
        typeof(LODTransitionRunner).GetField("_animSpeed", Hidden)!.SetValue(runner, 2f);
        typeof(LODTransitionRunner).GetField("_tweeners", Hidden)!.SetValue(runner, new MaterialTweener[] { SettingsAsset.Create<RecordingTweener>() });
        typeof(LODTransitionRunner).GetField("_secondaryTweeners", Hidden)!.SetValue(runner, new MaterialTweener[] { SettingsAsset.Create<RecordingTweener>() });
        var states = new List<TransitionState>();
        RecordingTweener.Levels.Clear();
        runner.InitTransition(model.SceneObject, states.Add);

        StepUntil(() => states.Contains(TransitionState.Transition), "the fine mesh");
        Assert.True(model.LoadedMeshHolders.All(static mesh => mesh.ActiveSelf));
        StepUntil(() => states.Count == 5, "the end");
        Assert.Equal(
            [TransitionState.EnterPlaceholder, TransitionState.Transition, TransitionState.Finished, TransitionState.Transition, TransitionState.Finished], states);
        Assert.Equal([false, true], model.LoadedMeshHolders.Select(static mesh => mesh.ActiveSelf));
        Assert.Equal(2, RecordingTweener.Levels.Count);
    }

    /// <summary>Works on the fine mesh, as most do.</summary>
    private sealed class RecordingTweener : MaterialTweener
    {
        public static readonly List<SceneObject> Levels = [];

        public override void OnMaterialAdded(Material material)
        {
        }

        public override void Tween(float progress) => Assert.InRange(progress, 0, 1.2f);

        protected override void Take(RendererCollection rendererCollection) => Levels.Add(rendererCollection.Object);
    }

    private static string Mesh(int level) => $"""<Object name="ship_{level}"><MeshRenderer /></Object>""";

    private AssetLODStreaming Show(string model) => EngineObject.Instantiate((SceneObject)Load(Reference(model))).GetComponent<AssetLODStreaming>()!;
}
