/*
 * Tests the client's pools of reusable objects: GameObjectPool, with its limits, waiting requests
 * and growth, and the pool for effects. The content is a shelf with one small template, put there
 * before the client enters. SetUp describes a pool, hands it over and steps until it is ready;
 * then objects are taken and returned, and several results show after another step rather than at
 * once.
 */
using System.Linq;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Utils;
using Vantro.Engine;
using Xunit;
using static Vantro.Client.Utils.GameObjectPoolMetaData;

namespace Orvex.Game.Tests.Client;

public sealed class PoolTests : AssetBench
{
    public PoolTests()
        : this(new ContentShelf())
    {
    }

    /// <summary>
    /// The base constructor needs the shelf's folder, so the shelf must exist before it runs; hence
    /// the detour over the public constructor, which makes it.
    /// </summary>
    private PoolTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", "<ShipThumbnailsIndex />"));
        shelf.Put("rows", [], ("rows/row", """<Object name="Row" />"""));
    }

    [Fact]
    public void APoolGrowsBeforeItIsEmptyAndGivesNoObjectToTwo()
    {
        Enter();
        var pool = GameObjectPool.CreatePoolController();
        var data = SetUp(pool, Mode.Fixed, 20);
        // A fifth of the capacity is made at the start: 20 × 0.2 = 4.
        Assert.Equal(4, pool.GetPoolSpawnedCount(data.PoolId));

        // Equal templates share a pool.
        var same = Generate(Mode.Fixed, Reference("rows/row"), 5, 1, 1);
        // No new pool is made: the description gets the id of the existing one, although its
        // capacity is 5 rather than 20.
        Assert.Null(pool.SetupPool(same));
        Assert.Equal(data.PoolId, same.PoolId);

        var parent = new SceneObject("list").Transform;
        var rows = Enumerable.Range(0, 3).Select(_ => pool.GetAsset(data.PoolId, parent, true)).ToList();
        Assert.All(rows, row => Assert.True(row!.ActiveInHierarchy));
        Step(frames: 3);
        // Three of the four were taken and one was left, so the pool has made two more by itself:
        // 6 made, 3 in use, 3 free.
        Assert.Equal((6, 3), (pool.GetPoolSpawnedCount(data.PoolId), pool.GetPoolInUseCount(data.PoolId)));

        pool.ReturnAsset(data.PoolId, rows[0], false);
        // The second return of the same row must not count again, or two users could get it. The
        // free ones stay at 3 until the next step and then become 4, not 5.
        pool.ReturnAsset(data.PoolId, rows[0], true);
        Assert.Equal(3, pool.GetPoolAvailableCount(data.PoolId));
        Step();
        Assert.Equal(4, pool.GetPoolAvailableCount(data.PoolId));

        pool.ClearPools();
        StepUntil(() => data.PoolId < 0, "the end of the pool");
        // Rows still in use outlive their pool and stay under their parent; the returned one has
        // left it.
        Assert.Equal([rows[1], rows[2]], parent.Children.Select(child => child.SceneObject));
        Assert.Equal(1, Bundles.GetStats().BundlesLoadedCount);
        Assert.Empty(ClientLog);
    }

    [Fact]
    public void WhoWaitsGetsTheNextFreeObject()
    {
        Enter();
        var pool = GameObjectPool.CreatePoolController();
        var data = SetUp(pool, Mode.Fixed, 2);
        var tokens = Enumerable.Range(0, 4).Select(_ => pool.RequestAsset(data.PoolId)).ToList();
        // The first two requests use up the capacity of 2, so the others have to wait.
        Assert.Equal([GameObjectTokenState.Allocated, GameObjectTokenState.Allocated, GameObjectTokenState.Unavailable, GameObjectTokenState.Unavailable],
            tokens.Select(token => token.State));

        var first = tokens[0].Instance;
        // Returning a token that still waits withdraws it, so the freed object goes to the fourth
        // request and not to the third.
        Assert.True(pool.ReturnAsset(tokens[2], false));
        Assert.True(pool.ReturnAsset(tokens[0], true));
        Assert.False(pool.ReturnAsset(tokens[0], true));
        Step();
        Assert.Same(first, tokens[3].Instance);
        // A fixed pool doesn't grow past its capacity, here 2.
        Assert.False(pool.ExpandPool(data.PoolId, 1, null));
        Assert.Equal(GameObjectTokenState.Invalid, pool.RequestAsset(99).State);
    }

    [Fact]
    public void WhatEndedWithItsParentOrItsUserMakesRoomForAnother()
    {
        Enter();
        var pool = GameObjectPool.CreatePoolController();
        var data = SetUp(pool, Mode.Fixed, 2);
        var parent = new SceneObject("screen").Transform;
        var (one, two) = (pool.GetAsset(data.PoolId, parent, true), pool.GetAsset(data.PoolId, parent, true));
        // One object has been returned and the other is in use when the parent is destroyed, and
        // both end with it. The pool must notice, or with a capacity of 2 it would have nothing
        // left to give.
        pool.ReturnAsset(data.PoolId, one, true);
        EngineObject.Destroy(parent.SceneObject);
        Step();
        Assert.True(one == null && two == null);

        SceneObject? next = null;
        StepUntil(() => (next = pool.GetAsset(data.PoolId, null, true)) != null, "another object");
        Assert.True(next!.ActiveInHierarchy);
    }

    [Fact]
    public void APoolThatLearnsMakesWhatIsAskedForAndSaysSo()
    {
        Enter();
        var pool = GameObjectPool.CreatePoolController();
        var data = SetUp(pool, Mode.Learning, 2);
        var isDone = false;
        Assert.True(pool.ExpandPool(data.PoolId, 7, () => isDone = true));
        StepUntil(() => isDone, "the growth");
        // The capacity of 2 and the 7 asked for make 9; a fixed pool would have refused.
        Assert.Equal(9, pool.GetPoolAvailableCount(data.PoolId));
    }

    [Fact]
    public void APoolEndsWithTheSessionAndCanBeHadAgain()
    {
        Enter();
        var pool = GameObjectPool.CreatePoolController();
        var data = SetUp(pool, Mode.Fixed, 20);
        var row = pool.GetAsset(data.PoolId, null, true);

        Begin("hd");
        // The description is reset at once, while the object already handed out lives on.
        Assert.Equal((-1, false), (data.PoolId, data.Ready));
        Assert.True(row != null);
        StepUntil(() => AssetBundleManager.Initialized, "the next login");
        Assert.Equal(4, pool.GetPoolAvailableCount(SetUp(pool, Mode.Fixed, 20).PoolId));
        Assert.Empty(ClientLog);
    }

    [Fact]
    public void AnEffectIsLoadedOnceAndShownAgain()
    {
        Enter();
        var effect = Reference("rows/row");
        var shown = Show();
        // The one effect made so far is in use, and GetAsset without a request before it has
        // nothing to give.
        Assert.Null(Hub.VfxPool.GetAsset(effect, VFXPool.VFXPoolType.Ship));
        Assert.True(Hub.VfxPool.TryReturn(shown));
        Assert.False(Hub.VfxPool.TryReturn(shown));
        Assert.Same(shown, Show());
        // The first effect is in use again, so this request has to bring a second one.
        Assert.NotSame(shown, Show());

        // One that is prepared and not taken is put away.
        Hub.VfxPool.TryReturn(shown);
        // The request is started but its effect is not taken, so after the long step there must be
        // none left to get.
        Hub.Coroutine.StartCoroutine(Hub.VfxPool.RequestAndWait(effect, VFXPool.VFXPoolType.Ship));
        Step(31);
        Assert.Null(Hub.VfxPool.GetAsset(effect, VFXPool.VFXPoolType.Ship));

        SceneObject Show()
        {
            var request = Hub.Coroutine.StartCoroutine(Hub.VfxPool.RequestAndWait(effect, VFXPool.VFXPoolType.Ship));
            StepUntil(() => request.IsDone, "the effect");
            return Hub.VfxPool.GetAsset(effect, VFXPool.VFXPoolType.Ship)!;
        }
    }

    /// <summary>
    /// The id is there as soon as SetupPool returns, the objects come later; hence the wait for
    /// Ready before a test takes one.
    /// </summary>
    private GameObjectPoolMetaData SetUp(GameObjectPool pool, Mode mode, int capacity)
    {
        var data = Generate(mode, Reference("rows/row"), capacity, 0.2f, 0.1f);
        pool.SetupPool(data);
        Assert.True(data.PoolId >= 0);
        StepUntil(() => data.Ready, "the pool");
        return data;
    }
}
