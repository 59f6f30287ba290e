using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Client.Core;

/// <summary>One file of the player's cloud save: a section for each feature that keeps something there.</summary>
public sealed partial class CloudBlob : IMutableNetworkData
{
    /// <summary>Done for the server's file, Error for this device's copy of it.</summary>
    public DataStatus FetchStatus { get; private set; }

    /// <summary>As the server had it when this device last heard of it.</summary>
    public CloudBlob? OnServer { get; set; }

    public static CloudBlob CreateDefault(CloudFileType fileType) =>
        new() { Metadata = new CloudBlobMetaData { Filetype = fileType }, FetchStatus = DataStatus.Done };

    public void SetFetchStatus(DataStatus dataStatus) => FetchStatus = dataStatus;

    public bool TryGetCloudSection(CloudSectionType sectionType, [NotNullWhen(true)] out CloudSection? section) =>
        (section = Sections.FirstOrDefault(other => other.Metadata?.SectionType == sectionType)) != null;

    public static CloudBlob PerformCloudDataMerge(MergeFileStrategy mergeStrategy, CloudBlob oldData, CloudBlob newData)
    {
        if (mergeStrategy == MergeFileStrategy.NoSaveBeforeLoad)
            return newData;
        // A clone of the server's file keeps what newer clients have put there.
        CloudBlob merged = newData.Clone();
        merged.Metadata = oldData.Metadata?.Clone() ?? merged.Metadata;
        // With a copy from this device it is still no file of the server, which may have a newer one.
        merged.FetchStatus = newData.FetchStatus;
        merged.Sections.Clear();
        merged.Sections.Add(Merge(oldData, newData).Select(section => section.Clone()));
        return merged;
    }

    static IEnumerable<CloudSection> Merge(CloudBlob oldData, CloudBlob newData)
    {
        foreach (CloudSection section in oldData.Sections)
            yield return section.Metadata != null && newData.TryGetCloudSection(section.Metadata.SectionType, out CloudSection? other)
                ? Merge(section, other, oldData.OnServer)
                : section;
        foreach (CloudSection section in newData.Sections)
            if (section.Metadata == null || !oldData.TryGetCloudSection(section.Metadata.SectionType, out _))
                yield return section;
    }

    /// <summary>The later one counts. Where both have changed a list, it gets what the other one has changed there.</summary>
    static CloudSection Merge(CloudSection own, CloudSection other, CloudBlob? onServer)
    {
        (CloudSection later, CloudSection earlier) = other.IsLaterThan(own) ? (other, own) : (own, other);
        CloudSection? before = null;
        onServer?.TryGetCloudSection(own.Metadata.SectionType, out before);
        return onServer != null && CloudLists.Merge(own.Metadata.SectionType, later.Group, earlier.Group, before?.Group ?? ByteString.Empty) is { } group
            ? new CloudSection { Metadata = later.Metadata, Group = group }
            : later;
    }
}

public sealed partial class CloudSection
{
    public static CloudSection CreateDefault(CloudSectionType sectionType, byte[]? defaultData)
    {
        var section = new CloudSection { Metadata = new CloudSectionMetaData { SectionType = sectionType } };
        section.Write(defaultData ?? []);
        return section;
    }

    public void Write(byte[] data)
    {
        Group = ByteString.CopyFrom(data);
        Metadata.Timestamp = Timestamp.FromDateTime(DateTimeUtils.UtcNow);
    }

    /// <summary>Whether it was written later; a blob without a time is the earliest.</summary>
    internal bool IsLaterThan(CloudSection other) =>
        Metadata?.Timestamp is { } time && (other.Metadata?.Timestamp is not { } otherTime || time.CompareTo(otherTime) > 0);
}
