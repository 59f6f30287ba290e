/*
 * Checks that a table of protobuf records gives the same answers in each storage mode, that a
 * table on disk is one file per key, and that the buff table parsed first wins a shared id. The
 * constructor sets the loader's data folder before each test, as xunit builds a new instance for
 * each, and the disk test looks for its files beneath that folder.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.Client.Tests.Session;

public class LazyMapTests : EngineTest
{
    /// <summary>
    /// One key is negative, and the record under -2 has only defaults, so it serialises to zero
    /// bytes: empty content must still come back as a record, not as a missing one.
    /// </summary>
    static readonly Dictionary<long, ResourceSpec> values = new()
    {
        [7] = new ResourceSpec { Id = 7, Name = "seven" }, [-2] = new ResourceSpec(), [12] = new ResourceSpec { Id = 12 }
    };

    public LazyMapTests() => LazyMapLoader.Setup(AppInfo.DataFolder);

    [Theory]
    [InlineData(LazyMapMode.None)]
    [InlineData(LazyMapMode.OnDisk)]
    [InlineData(LazyMapMode.InMemory)]
    public void EveryKindAnswersTheSame(LazyMapMode mode)
    {
        var map = LazyMapLoaderUtils.CreateMap(values, ResourceSpec.Parser, mode, allowEnumeration: true);

        Assert.Equal(values, map.ToDictionary(entry => entry.Key, entry => entry.Value));
        var seven = map[7];
        // A second lookup must hand out the same instance, so a record that was parsed on demand
        // has to be kept.
        Assert.Same(seven, map[7]);
        Assert.Null(map[8]);
        Assert.False(map.TryGetValue(8, out _));
        map.Clear();
        Assert.Null(map[7]);
    }

    [Fact]
    public void ATableOnDiskIsAFileForEachEntryWhateverItsKey()
    {
        // The constructor alone has to write the files, so its result is dropped.
        _ = new DiskLazyMapLoader<long, ResourceSpec>(values, ResourceSpec.Parser, false);
        Assert.Equal(values[7].ToByteArray(), File.ReadAllBytes($"{AppInfo.DataFolder}/ResourceSpec/7"));

        var byText = new DiskLazyMapLoader<string, ResourceSpec>(new Dictionary<string, ResourceSpec> { ["../../x"] = values[7] }, ResourceSpec.Parser, false);
        Assert.Equal("seven", byText["../../x"].Name);
        // Taken as a path, this key would climb two folders up; the file must still lie directly
        // in the table's own folder.
        Assert.Equal($"{AppInfo.DataFolder}/ResourceSpec", Path.GetDirectoryName(Path.GetFullPath(byText.GetFilePath("../../x"))));
        Assert.Throws<NotSupportedException>(() => byText.First());
    }

    [Fact]
    public void TheFirstTableThatBringsABuffKeepsIt()
    {
        var container = new StaticSyncDataContainer();
        container.ParseBinaryObject(Record(Type.ShipBonusBuffSpecs, new StaticSyncShipBonusSpecsResponse { ShipBonusSpecs = { [5] = new BuffSpec { BuffId = 1 } } }), false);
        container.ParseBinaryObject(Record(Type.OfficerAbilityBuffSpecs, new StaticSyncOfficerAbilitySpecsResponse
        {
            OfficerAbilitySpecs = { [5] = new BuffSpec { BuffId = 2 }, [6] = new BuffSpec { BuffId = 3 } }
        }), false);

        // Both tables bring id 5: the first one's buff 1 stays, and only id 6 is added from the
        // second.
        Assert.Equal([1, 3], container.BuffSpecs!.Values.Select(buff => (int)buff.BuffId));
        container.ParseBinaryObject(Record(Type.FleetIconConfig, new BuffSpec()), false);
        Assert.Equal(["Cannot handle type FleetIconConfig."], Log.Lines);
    }

    static EntityGroup Record(Type type, IMessage content) => new() { Type = type, Group = content.ToByteString() };
}
