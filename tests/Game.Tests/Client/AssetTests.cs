/*
 * Follows assets from the local server into the client: what is downloaded, what comes from the
 * cache, how failures end and when bundles are let go. The constructor puts small bundles on a
 * ContentShelf, and Enter starts the client against it. A test may then change the shelf or tell
 * the server to misbehave, and reads the outcome from the requests, the client's log and the
 * bundle statistics. Changed content is known to the client only after another Enter, because the
 * index is fetched there.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Orvex.Game.Tests.Bench;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class AssetTests : AssetBench
{
    private const string Ships = "ships/";
    /// <summary>
    /// Kept so that a test can change what the server offers while it runs.
    /// </summary>
    private readonly ContentShelf _shelf;

    public AssetTests()
        : this(new ContentShelf())
    {
    }

    private AssetTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        _shelf = shelf;
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", """
            <ShipThumbnailsIndex>
              <ShipThumbnailDefinition longKey="101" resource="ships/courier" />
            </ShipThumbnailsIndex>
            """));
        shelf.Put("hulls", [], ("hulls/plate", """<Object><Object name="Rivet" /></Object>"""));
        // The courier uses a template from another bundle, so "hulls" is named as a dependency and
        // has to be loaded along with "ships".
        shelf.Put("ships", ["hulls"], (Ships + "courier", """<Object name="Courier"><Use template="hulls/plate" /></Object>"""), (Ships + "hauler", Template("Hauler")));
        // Both bundles hold the same asset id; the variant given to Enter decides which of them is
        // fetched.
        shelf.Put("planets.hd", [], ("planets/home", Template("Sharp")));
        shelf.Put("planets.ld", [], ("planets/home", Template("Coarse")));
    }

    [Fact]
    public void OnlyWhatIsNeededAndNewIsFetched()
    {
        Enter();
        Assert.Equal(["master_index", "configs/assetlookup"], NewRequests());
        var thumbnail = Hub.AssetBundles.AssetLookup.FindDefinition<ShipThumbnailDefinition>(101)!.Resource;
        // The first child of the courier is the plate it uses, and the first child of that is the
        // rivet, so the name proves that the dependency was resolved.
        Assert.Equal("Rivet", ((SceneObject)Load(thumbnail)).Transform.Children[0].Children[0].Name);
        // Sorted, as the order in which the two bundles are asked for doesn't matter.
        Assert.Equal(["hulls", "ships"], NewRequests().Order());

        // A second start has to ask for the index again, but takes the unchanged bundles from what
        // it kept.
        Enter();
        Load(Reference(Ships + "courier"));
        Assert.Equal(["master_index"], NewRequests());

        _shelf.Put("ships", ["hulls"], (Ships + "courier", Template("Faster")));
        Enter();
        Assert.Equal("Faster", Load(Reference(Ships + "courier")).Name);
        Assert.Equal(["master_index", "ships"], NewRequests());
        Assert.Empty(ClientLog);
    }

    [Theory]
    [InlineData("hd", "Sharp")]
    [InlineData("ld", "Coarse")]
    public void AnAssetComesInTheQualityOfTheDevice(string variant, string expected)
    {
        Enter(variant);
        Assert.Equal(expected, Load(Reference("planets/home")).Name);
        Assert.Equal("planets." + variant, NewRequests()[^1]);
    }

    [Fact]
    public void ABundleThatCannotBeHadFailsOnceAndStopsNothingElse()
    {
        Enter();
        NewRequests();
        var (courier, hauler, home) = (Reference(Ships + "courier"), Reference(Ships + "hauler"), Reference("planets/home"));
        // Deleted after the start, so the index still names a bundle that the server can't
        // deliver.
        File.Delete(Path.Combine(_shelf.Folder, "bundles", "ships"));
        var failures = new List<string>();
        hauler.DidFailLoadEvent += (asset, error) => failures.Add(error);
        courier.Load(null, null, false);
        hauler.Load(null, null, false);
        Assert.Equal("Sharp", Load(home).Name);
        StepUntil(() => !courier.IsLoading && !hauler.IsLoading, "the failures");

        // Both ships wait for the same bundle and share its tries: four requests in all, one line
        // in the log and one failure event for the hauler.
        Assert.Equal(4, NewRequests().Count(request => request == "ships"));
        Assert.Single(ClientLog);
        Assert.Single(failures);
        Assert.True(courier.HasFailed);

        // The player tries again when the server is well.
        _shelf.Put("ships", ["hulls"], (Ships + "courier", Template("Courier")));
        Enter();
        Assert.Equal("Courier", Load(courier).Name);
    }

    /// <summary>Whatever stands in a file: whoever waits for something in it hears of its end.</summary>
    [Fact]
    public void EveryRequestEndsAlsoForWhatCannotBeRead()
    {
        // The markup breaks off, so the bundle arrives but the asset in it can't be read.
        _shelf.Put("broken", [], ("broken/row", "<Object><Nonsense"));
        Enter();
        var asset = Reference("broken/row");
        Assert.Null(Load(asset));
        Assert.True(asset.HasFailed);

        var index = Path.Combine(_shelf.Folder, "bundles", "master_index");
        var sound = File.ReadAllBytes(index);
        // The seed makes the damage repeatable. Seed 0 only cuts the file, seed 1 keeps its length
        // and overwrites one byte, seed 3 cuts it and then overwrites up to three.
        for (var seed = 0; seed < 30; seed++)
        {
            var random = new Random(seed);
            // The range makes a copy, so the sound bytes stay whole for the next round.
            var damaged = sound[..(seed % 3 == 0 ? random.Next(sound.Length) : sound.Length)];
            // A cut can leave nothing at all, and an empty array has no byte to overwrite.
            for (var left = seed; left > 0 && damaged.Length > 0; left--)
            {
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            }

            File.WriteAllBytes(index, damaged);
            Launch();
            var start = Begin("hd");
            // Only the end is required, not a failure, since a changed byte need not make the
            // index unreadable.
            StepUntil(() => start.IsDone(), $"the end of the start with the index {seed}");
        }
    }

    [Fact]
    public void WhoIsSwitchedOffIsToldThatNothingComes()
    {
        Enter();
        var waits = new SceneObject("Asleep").AddComponent<Waiting>();
        waits.SceneObject.SetActive(false);
        var problem = "";
        // The error has to come during the call itself, as no step is made before it is checked.
        Reference(Ships + "courier").GetLoadedResource<SceneObject>(waits, null, error => problem = error, null);
        Assert.Contains("switched off", problem);
        Assert.Single(ClientLog);
    }

    [Fact]
    public void HalfAFileOrAnotherOneIsRefused()
    {
        Enter();
        Control("halve Windows/ships").Wait();
        var courier = Reference(Ships + "courier");
        Load(courier);
        Assert.True(courier.HasFailed);
        Control("heal").Wait();
        // The same reference loads after its failure without a new start.
        Assert.NotNull(Load(courier));

        _shelf.Mislabel("planets.hd");
        Enter();
        Assert.Null(Load(Reference("planets/home")));
        // Neither refused download may leave an unfinished file in the cache.
        Assert.DoesNotContain(Directory.GetFiles(AppInfo.CacheFolder, "*", SearchOption.AllDirectories), file => file.EndsWith(".part"));
    }

    [Fact]
    public void ADownloadThatStandsStillIsBegunAgain()
    {
        Enter();
        Control("stall Windows/hulls").Wait();
        var courier = Reference(Ships + "courier");
        courier.Load(null, null, false);
        var hulls = Bundles.FindAssetIndex(NameHash.None, "hulls/plate", false)!.Bundle;
        // The download has to be under way before it can stand still, so this waits for its first
        // bytes, in real time and no longer than Traffic.Patience.
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                Step(0);
                return hulls.LoadProgress > 0;
            },
            Traffic.Patience));
        Control("heal").Wait();
        // Long enough for the client to give up the stalled download. The server is healed before,
        // so that the second try gets through and the retry count stays at 1.
        Step(13);
        // Until the server has noticed that nobody waits for the first one any more, it would excuse the second one, too, and time would run on beside it.
        Assert.True(SpinWait.SpinUntil(() => !Host.HeldBack.Any(), Traffic.Patience));
        StepUntil(() => courier.IsLoaded, "the ship");
        Assert.Equal(1, hulls.LoadRetryCount);
        Assert.Empty(ClientLog);
    }

    [Fact]
    public void WhatNobodyHoldsAnyMoreIsGone()
    {
        Enter();
        var before = Bundles.GetStats();
        // The second round shows that everything can be loaded again after it was let go, and that
        // the numbers return to the same start.
        for (var i = 0; i < 2; i++)
        {
            var (first, second) = (AssetBundleResource.CreateTrackerObject(), AssetBundleResource.CreateTrackerObject());
            var courier = Reference(Ships + "courier");
            Load(courier, first);
            Load(Reference(Ships + "hauler"), first);
            courier.Load(null, second, false);
            // Three loads, but two bundles: "ships" and the "hulls" it depends on.
            Assert.Equal(before.BundlesLoadedCount + 2, Bundles.GetStats().BundlesLoadedCount);

            // A load that fails takes nothing from the others.
            var wrong = Reference(Ships + "courier");
            // The courier is a SceneObject, so asking for a Texture has to fail although its
            // bundle is there.
            wrong.Load<Texture>(second);
            StepUntil(() => wrong.HasFailed, "the failure");

            // The courier was loaded for both trackers, so it stays until the second is destroyed,
            // too. Only then are the statistics back where they began.
            Bundles.DestroyObjectAndAssets(first);
            Assert.True(courier.IsLoaded);
            Bundles.DestroyObjectAndAssets(second);
            Assert.False(courier.IsLoaded);
            Assert.Equal(before, Bundles.GetStats());
        }
    }

    [Fact]
    public void WhatWasLoadedForObjectsThatAreGoneIsFoundWhenMemoryIsReclaimed()
    {
        Enter();
        var before = Bundles.GetStats();
        var (gone, alive) = (new SceneObject("gone"), new SceneObject("alive"));
        var (courier, home) = (Reference(Ships + "courier"), Reference("planets/home"));
        Load(courier, gone);
        Load(home, alive);
        // Destroying the holder this way doesn't release what was loaded for it; that is left to
        // ReclaimMemory.
        EngineObject.DestroyNow(gone);
        Assert.True(courier.IsLoaded);

        var reclaiming = Hub.ReclaimMemory();
        // While one reclaiming runs, a second call gets the same operation.
        Assert.Same(reclaiming, Hub.ReclaimMemory());
        StepUntil(() => reclaiming.IsDone, "the memory");
        Assert.Equal((false, true), (courier.IsLoaded, home.IsLoaded));
        // "planets.hd" is the one bundle left; "ships" and "hulls" went with the courier.
        Assert.Equal(before.BundlesLoadedCount + 1, Bundles.GetStats().BundlesLoadedCount);

        // A reload lets go of everything, and whoever shows something hears it.
        var isTold = false;
        home.WillReleaseResourceEvent += _ => isTold = true;
        Bundles.ResetInternals();
        Assert.True(isTold && !home.IsLoaded);
        Assert.Empty(ClientLog);
    }

    [Fact]
    public void WithoutAnIndexTheLoginIsToldAndCanTryAgain()
    {
        string index = Path.Combine(_shelf.Folder, "bundles", "master_index");
        byte[] content = File.ReadAllBytes(index);
        Launch();
        // null stands for no index at all, the other for one that lacks its last nine bytes. Both
        // tries and the good one at the end happen in the same launched client.
        foreach (byte[]? broken in new[] { null, content[..^9] })
        {
            File.Delete(index);
            if (broken != null)
            {
                File.WriteAllBytes(index, broken);
            }

            var failed = Begin("hd");
            StepUntil(failed.IsDone, "the end of the try");
            Assert.True(failed.HasError);
            Assert.False(AssetBundleManager.Initialized);
        }

        File.WriteAllBytes(index, content);
        Begin("hd");
        StepUntil(() => !new WaitForAssetLookup().KeepWaiting, "the asset lookup");
    }

    [Fact]
    public void EverythingCanBeFetchedAtOnceAndIsNotFetchedAgain()
    {
        _shelf.Put("pictures.hd", [], ("pictures/flag", Template("Flag")));
        _shelf.Put("looks", [], ("models/liveries/night", Template("Night")));
        // These two make up the whole bulk download; the ships, hulls and planets on the shelf
        // don't count towards it.
        long size = new[] { "pictures.hd", "looks" }.Sum(bundle => new FileInfo(Path.Combine(_shelf.Folder, "bundles", bundle)).Length);
        Enter();
        Assert.Equal(size, Bundles.BulkDownloader.CalculateBulkDownloadAmount());
        Hub.Coroutine.StartCoroutine(Bundles.BulkDownloader.BulkDownload(Hub.Coroutine));
        StepUntil(() => Bundles.BulkDownloader.BulkDownloadDone, "the download");
        Assert.Equal((size, size), (Bundles.BulkDownloader.BulkTotalBytesDownloaded, Bundles.BulkDownloader.BulkTotalBytesToDownload));
        Assert.Equal(0, Bundles.BulkDownloader.CalculateBulkDownloadAmount());
        // Empties the list of requests, so that the last check sees only what loading the flag
        // asks for.
        NewRequests();
        Assert.Equal("Flag", Load(Reference("pictures/flag")).Name);
        Assert.Empty(NewRequests());
    }

    private static string Template(string name) => $"""<Object name="{name}" />""";

    /// <summary>
    /// Does nothing itself; it gives the request an owner whose object can be switched off.
    /// </summary>
    private sealed class Waiting : Behaviour;
}
