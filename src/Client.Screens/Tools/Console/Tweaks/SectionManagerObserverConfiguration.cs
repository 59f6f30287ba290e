using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Which options are of use in which section. Those that stand nowhere are of use everywhere.</summary>
public sealed class SectionManagerObserverConfiguration : SettingsAsset
{
    [Serializable]
    public sealed class Entry
    {
        [Stored] public SectionID GameSection;
        [Stored] public string[] OptionNames = [];
    }

    [Stored] Entry[] _entries = [];

    readonly Dictionary<SectionID, Entry> _index = [];

    public IReadOnlyList<Entry> Entries => _entries;

    public static SectionManagerObserverConfiguration CreateFromEntries(Entry[] entries) => new() { _entries = entries };

    /// <summary>The first entry of a section counts.</summary>
    public bool TryGetSectionConfig(SectionID target, out string[] options)
    {
        if (!_index.TryGetValue(target, out var entry) && Array.Find(_entries, candidate => candidate.GameSection == target) is { } found)
            _index[target] = entry = found;
        options = entry?.OptionNames ?? [];
        return entry != null;
    }
}
