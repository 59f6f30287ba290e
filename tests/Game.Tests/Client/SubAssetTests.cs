using Vantro.Engine;
using Vantro.Orvex.SubAssets;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Pieces that come to a model and go with its state.</summary>
public sealed class SubAssetTests : AssetBench
{
    public SubAssetTests()
        : this(new ContentShelf())
    {
    }

    private SubAssetTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", "<ShipThumbnailsIndex />"));
        shelf.Put("ships", [], ("ships/ship", """
            <Object name="Ship">
              <SubAssetSpawner><SpawnList>
                <SpawnGroupData group="#smoke" enabledConditionNames="Hit" />
                <SpawnGroupData group="#fire" enabledConditionNames="Hit" />
              </SpawnList></SubAssetSpawner>
              <Object name="smoke" active="false" /><Object name="fire" active="false" />
            </Object>
            """));
    }

    [Fact]
    public void GroupsWithTheSameConditionComeAndGoTogether()
    {
        Enter();
        var ship = EngineObject.Instantiate((SceneObject)Load(Reference("ships/ship")));
        var spawner = ship.GetComponent<SubAssetSpawner>()!;
        var hit = new Hit();
        spawner.AddPossibleCondition("Hit", hit);
        spawner.EvaluateAll(startup: true);
        foreach (var isHit in new[] { true, false, true })
        {
            hit.IsHit = isHit;
            spawner.EvaluateAll(startup: false);
            Assert.Equal((isHit, isHit), (ship.Transform.Children[0].SceneObject.ActiveSelf, ship.Transform.Children[1].SceneObject.ActiveSelf));
        }
    }

    private sealed class Hit : SpawnCondition
    {
        public bool IsHit { get; set; }

        protected override bool IsTrue => IsHit;
    }
}
