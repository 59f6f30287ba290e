using System.Collections.Generic;
using System.IO;
using System.Text;
using Google.Protobuf;
using Vantro.Client.Core;
using Vantro.Orvex.NewFlags;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NewFlagsTests : EngineTest
{
    const string Cache = "NewFlagsCache";
    const string FileName = "NewFlagsCache_Index.bin";

    [Fact]
    public void FlagsSurviveOnceTheyAreWritten()
    {
        var flags = new NewFlagsHandler(Cache);
        var trails = new List<(long, bool)>();
        flags.BreadcrumbChangedEvent += (_, id, shown) => trails.Add((id, shown));
        flags.SetNew(NewFlagType.PlayerShips, 5, true);
        flags.SetNew(NewFlagType.PlayerShips, 6, false);
        flags.ClearBreadcrumb(NewFlagType.PlayerShips, 5);
        Assert.Equal([(5, true), (5, false)], trails);

        flags.ReserialiseCacheIndex();
        flags = new NewFlagsHandler(Cache);
        Assert.True(flags.IsKnown(NewFlagType.PlayerShips, 5, out var isNew) && isNew);
        Assert.True(flags.ShowBreadcrumb(NewFlagType.PlayerShips, 5, out var trail) && !trail);
        Assert.False(flags.IsKnown(NewFlagType.Missions, 5, out isNew));
        Assert.True(isNew);

        var purged = new List<long>();
        Assert.True(flags.PurgeAllExcept(NewFlagType.PlayerShips, [6], purged));
        Assert.Equal([5], purged);
        Assert.Equal(1, flags.GetCountForCategory(NewFlagType.PlayerShips));
    }

    [Fact]
    public void TheFirstVersionIsTakenOver()
    {
        var old = new NewFlagDataCache { Version = 1 };
        old.Categories[(int)NewFlagType.Missions] = new NewFlagCacheMap { Items = { [5] = true, [6] = false } };
        new DiskAccessor(Cache).WriteToDisk(old.ToByteArray(), FileName);

        _ = new NewFlagsHandler(Cache);

        var written = NewFlagDataCache.Parser.ParseFrom(new DiskAccessor(Cache).GetBytes(FileName));
        Assert.Equal(2, written.Version);
        Assert.Equal(new NewFlagCacheMap { ItemFlags = { [5] = 3, [6] = 0 } }, written.Categories[(int)NewFlagType.Missions]);
    }

    [Fact]
    public void ADamagedFileIsPutAside()
    {
        var disk = new DiskAccessor(Cache);
        var damaged = Encoding.ASCII.GetBytes("no flags");
        disk.WriteToDisk(damaged, FileName);

        Assert.False(new NewFlagsHandler(Cache).HasCategoryBeenCreated(NewFlagType.Missions));
        Assert.Equal(damaged, disk.GetBytes(FileName + ".damaged"));
        Assert.Single(Log.Lines);
    }

    /// <summary>Nobody may read it, as after a start by somebody else.</summary>
    [Fact]
    public void AFileThatCantBeReadKeepsNobodyFromPlaying()
    {
        var disk = new DiskAccessor(Cache);
        using (new FileStream(disk.WriteToDisk([1], FileName)!, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.False(new NewFlagsHandler(Cache).HasAny);
            Assert.Single(Log.Lines);
        }
    }
}
