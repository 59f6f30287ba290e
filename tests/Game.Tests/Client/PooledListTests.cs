using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>A grid that borrows its cards from the pool of all screens.</summary>
public sealed class PooledListTests : AssetBench, IDataContextProvider
{
    public PooledListTests()
        : this(new ContentShelf())
    {
    }

    private PooledListTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", "<ShipThumbnailsIndex />"));
        shelf.Put("rows", [],
            ("rows/card", """<Object name="card" at="topleft 100x100"><Label /><ShipWidget title="." value="." detail="-" /></Object>"""),
            ("rows/pool", """<GameObjectPoolMetaData PoolMode="Learning" Resource="rows/card" MaxCapacity="10" />"""),
            ("rows/grid", """
                <Object at="fill">
                  <Canvas /><CanvasController /><Animator><VisibilityLayer /></Animator>
                  <Object name="view" at="topleft 300x400">
                    <ScrollView content="#content" />
                    <SmartScrollerGrid scrollView="." viewport="." content="#content" prefab="#card" usePooling="true" poolMetaData="rows/pool" />
                    <Object name="content" at="top *x0" />
                    <Object name="card" at="topleft 100x100"><ShipWidget title="-" value="-" detail="-" /></Object>
                  </Object>
                </Object>
                """));
    }

    [Fact]
    public void A_grid_waits_for_its_cards_and_gives_them_back()
    {
        Enter();
        var screen = ScreenManager.Show((SceneObject)Load(Reference("rows/grid")))!;
        var grid = screen.SceneObject.Find("view")!.GetComponent<SmartScrollerGrid>()!;
        List<ListedShip> ships = [.. Enumerable.Range(0, 500).Select(ListedShip.Number)];
        grid.ClearAndGenerateContents(this, ships);
        StepUntil(() => grid.IsInitialized, "the cards");
        Assert.Equal(24, grid.SceneObject.Find("content")!.Transform.Children.Count);
        Step();
        Assert.Equal(ships[0].Name, TextOf(0));

        grid.TryScrollToIndex(499, 0.5f, 0.5f, 0, null);
        Step();
        Assert.Equal(ships[499].Name, TextOf(499));

        // A larger window waits for more of them, and stays where it is.
        ((RectTransform)grid.Transform).SetSize(new Vector2(300, 600));
        grid.Refill(this, Enumerable.Range(500, 500).Select(ListedShip.Number).ToList());
        Assert.False(grid.IsInitialized);
        StepUntil(() => grid.IsInitialized, "more cards");
        Step();
        Assert.Equal(ListedShip.Number(999).Name, TextOf(499));

        var pool = ScreenManager.Instance.UIObjectPool;
        var free = pool.GetPoolAvailableCount(0);
        ScreenManager.Destroy(screen);
        Step(frames: 2);
        Assert.Equal(free + 30, pool.GetPoolAvailableCount(0));
        Assert.Empty(ClientLog);

        string TextOf(int index)
        {
            IDataContextReceiver? card = null;
            Assert.True(grid.TryGetInstanceForIndex(index, ref card));
            return ((ShipWidget)card).Context.Name;
        }
    }
}
