using System.Collections.Generic;
using System.IO;
using System.Text;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Tests.App;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Session;

/// <summary>Records that leave the memory and come back.</summary>
public sealed class CachedModelTests : HubTest
{
    public CachedModelTests()
    {
        CachedModelIndex.BasePath = Path.Combine(AppInfo.CacheFolder, "models");
        CachedModelIndex.Init([typeof(Place), typeof(Route)], Hub.SafeGetCoroutine());
    }

    [Fact]
    public void WhatNobodyUsesWaitsOnTheDisk()
    {
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("5:harbour"));
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("6:mine"));
        var (harbour, mine) = (CachedModelIndex.GetCachedModel<List<string>>(5), CachedModelIndex.GetCachedModel<List<string>>(6));
        harbour!.AddReference(this);
        // This number has the hash of 5.
        Assert.Null(CachedModelIndex.GetCachedModel<List<string>>(5L << 32));

        CachedModelIndex.TriggerCleanup();
        StepUntil(() => mine!.CachedModelDiskState == CachedModelDiskState.OnDisk);
        Assert.Equal(CachedModelDiskState.InMemory, harbour.CachedModelDiskState);

        List<string>? fetched = null;
        mine!.Fetch(this, value => fetched = value);
        Assert.Null(fetched);
        StepUntil(() => fetched != null);
        Assert.Equal(["6", "mine"], fetched);
    }

    [Fact]
    public void WhoAsksBeforeTheWriteIsAnnouncedOnlyWaitsForTheNextFrame()
    {
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("6:mine"));
        var mine = CachedModelIndex.GetCachedModel<List<string>>(6);
        mine!.Flush();
        Jobs.Await();
        List<string>? fetched = null;
        mine.Fetch(this, value => fetched = value);
        StepUntil(() => fetched != null);
        Assert.Equal(["6", "mine"], fetched);
    }

    [Fact]
    public void AModelComesWithAllThatItDependsOn()
    {
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("5:harbour"));
        CachedModelIndex.InitCachedModel<string>(Encoding.UTF8.GetBytes("5"));
        var (place, route) = (CachedModelIndex.GetCachedModel<List<string>>(5), CachedModelIndex.GetCachedModel<string>());
        place!.Flush();
        route!.Flush();
        StepUntil(() => !CachedModelIndex.AreDiskOperationsActive() && route.CachedModelDiskState == CachedModelDiskState.OnDisk);
        Step(2);
        Assert.Throws<CachedModelException>(() => route.GetModelInstance(true));

        string? led = null;
        route.Fetch(this, value => led = value + " " + place.GetModelInstance(false)[1]);
        StepUntil(() => led != null);
        Assert.Equal("to 5 harbour", led);
    }

    [Fact]
    public void ALostFileStopsNobodyElse()
    {
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("5:harbour"));
        CachedModelIndex.InitCachedModel<List<string>>(Encoding.UTF8.GetBytes("6:mine"));
        var (harbour, mine) = (CachedModelIndex.GetCachedModel<List<string>>(5), CachedModelIndex.GetCachedModel<List<string>>(6));
        harbour!.Flush();
        StepUntil(() => harbour.CachedModelDiskState == CachedModelDiskState.OnDisk);

        // Until a frame has told of it, nobody else gets to the disk.
        Jobs.Await();
        Step();
        Directory.Delete(CachedModelIndex.BasePath!, true);

        harbour.Fetch(this, null);
        var came = false;
        mine!.Fetch(this, _ => came = true);
        StepUntil(() => came);
        Assert.Equal(CachedModelDiskState.OnDisk, harbour.CachedModelDiskState);
        Assert.Contains(Log.Lines, line => line.Contains(".bytes"));
    }

    public override void Dispose()
    {
        CachedModelIndex.Reset();
        base.Dispose();
    }

    sealed class Place : CachedModel<long, List<string>>
    {
        public override void InitModelKeys() => Key = long.Parse(ParseModel()[0]);
        public override bool Equals(long other) => other == Key;
        public override List<string> ParseModel() => Encoding.UTF8.GetString(Bytes!).Split(':').ToList();
    }

    sealed class Route : CachedModel<string>, ICachedModelDependencies
    {
        public IEnumerable<CachedModel> GetAllDependencies() => [CachedModelIndex.GetCachedModel<List<string>>(5)!];

        public void ResolveDependencies()
        {
        }

        public override string ParseModel() => "to " + Encoding.UTF8.GetString(Bytes!);
    }
}
