/*
 * Merges two cloud files and checks which sections survive. Both files have Bookmarks, and each
 * has one section that the other lacks. Each section's content is the word old or new, so the
 * joined result tells where it came from, and in which order the sections stand.
 */
using System;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.App;

public class CloudBlobTests
{
    /// <summary>
    /// With SectionTimestamp the later section wins and a tie (1, 1) keeps the old one, while
    /// sections found on one side stay. NoSaveBeforeLoad takes the loaded file alone: NewFlags
    /// goes, and Bookmarks is new although the old one is later (2 against 1).
    /// </summary>
    [Theory]
    [InlineData(MergeFileStrategy.SectionTimestamp, 2, 1, "Bookmarks:old NewFlags:old PlayerPreferences:new")]
    [InlineData(MergeFileStrategy.SectionTimestamp, 1, 1, "Bookmarks:old NewFlags:old PlayerPreferences:new")]
    [InlineData(MergeFileStrategy.SectionTimestamp, 1, 2, "Bookmarks:new NewFlags:old PlayerPreferences:new")]
    [InlineData(MergeFileStrategy.NoSaveBeforeLoad, 2, 1, "Bookmarks:new PlayerPreferences:new")]
    public void OfEachSectionTheLaterOneStays(MergeFileStrategy strategy, int oldTime, int newTime, string expected)
    {
        var old = File("old", oldTime, CloudSectionType.Bookmarks, CloudSectionType.NewFlags);
        var loaded = File("new", newTime, CloudSectionType.Bookmarks, CloudSectionType.PlayerPreferences);

        var merged = CloudBlob.PerformCloudDataMerge(strategy, old, loaded);

        Assert.Equal(expected, string.Join(" ", merged.Sections.Select(section => $"{section.Metadata.SectionType}:{section.Group.ToStringUtf8()}")));
    }

    /// <summary>
    /// All sections of a file share one time, in seconds after the Unix epoch.
    /// </summary>
    static CloudBlob File(string text, int time, params CloudSectionType[] types) => new()
    {
        Sections =
        {
            types.Select(type => new CloudSection
            {
                Group = ByteString.CopyFromUtf8(text),
                Metadata = new CloudSectionMetaData { SectionType = type, Timestamp = Timestamp.FromDateTime(DateTime.UnixEpoch.AddSeconds(time)) },
            }),
        },
    };
}
