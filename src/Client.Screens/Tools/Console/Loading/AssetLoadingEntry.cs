using System;

namespace Vantro.Client.Tools;

/// <summary>A line in the log of what is loaded: an asset, or the change of the section that brought those below it.</summary>
public class AssetLoadingEntry
{
    public const string CSVHeadding =
        "ShortName,Bundle,Path,LoadingTime(MS),AssetSize(Bytes),HeapBefore(MB),HeapAfter(MB),HeapDelta(MB),AlocationAfter(MB)";

    public AssetLoadingEntryType EntryType;
    public string AssetPath = "";
    public string AssetBundle = "";
    public string AssetName = "";
    public float LoadingProgress;

    /// <summary>Seconds of the game at which the load began.</summary>
    public float LoadingStartTime;
    public float LoadingEndTime;
    public bool LoadingOver;
    public bool LoadingError;
    public long AssetSize;

    /// <summary>Megabytes of the heap before the load.</summary>
    public double HeapBefore;
    public double HeapAfter;
    public double MemoryAllocatedAfter;
    public SectionID LeavingSection;
    public SectionID EnteringORCurrentSection;

    public bool IsSectionChange => EntryType is AssetLoadingEntryType.StartSectionChange or AssetLoadingEntryType.EndSectionChange;
    public string LoadingTime => LoadingOver ? $"{Milliseconds} MilSeconds" : "Unknown";
    public string DetailPreview => IsSectionChange ? "SECTION CHANGE" : AssetPath;

    int Milliseconds => (int)((LoadingEndTime - LoadingStartTime) * 1000);

    /// <summary>A row of a table whose heading is <see cref="CSVHeadding"/>.</summary>
    public override string ToString() => IsSectionChange
        ? $"SectionChange:{LeavingSection}_{EnteringORCurrentSection},,,,,,,"
        : FormattableString.Invariant(
            $"{AssetName},{AssetBundle},{AssetPath},{(LoadingOver ? Milliseconds : "")},{AssetSize},{HeapBefore:0.#},{HeapAfter:0.#},{HeapAfter - HeapBefore:0.#},{MemoryAllocatedAfter:0.#}");
}
