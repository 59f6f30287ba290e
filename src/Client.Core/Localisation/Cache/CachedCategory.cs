using System;
using System.Collections.Generic;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Client.Localization;

public sealed partial class CachedCategory
{
    // Only what belongs to content is asked for by its id.
    Dictionary<string, CachedTranslation>? _dynamicCategorySearchDict;

    public CachedCategory(string name, bool isDynamic) : this()
    {
        Info = new CategoryInfo { Id = MurMurHash3.Hash(name), Name = name, Dynamic = isDynamic, Timestamp = Timestamp.FromDateTime(DateTimeUtils.UtcNow) };
    }

    Dictionary<string, CachedTranslation> ById
    {
        get
        {
            if (_dynamicCategorySearchDict != null)
                return _dynamicCategorySearchDict;

            _dynamicCategorySearchDict = new Dictionary<string, CachedTranslation>();
            foreach (var translation in Translations.Values)
                _dynamicCategorySearchDict.TryAdd(translation.Id, translation);
            return _dynamicCategorySearchDict;
        }
    }

    /// <summary>Whether it is at least as new as the server's. One without a date is.</summary>
    public bool IsFresh(DateTime latestTimestamp) =>
        latestTimestamp == DateTime.MinValue || Info.Timestamp == null || Info.Timestamp.ToDateTime() >= latestTimestamp;

    /// <summary>A text that is there stays; one that was missing or failed to arrive is replaced.</summary>
    public void Add(CachedTranslation translation)
    {
        if (Translations.TryGetValue(translation.Key, out var present) && present.Status == ContentIdStatus.Ok)
            return;

        Translations[translation.Key] = translation;
        if (Info.Dynamic && (!ById.TryGetValue(translation.Id, out var known) || known.Status != ContentIdStatus.Ok))
            ById[translation.Id] = translation;
    }

    public void Clear()
    {
        Translations.Clear();
        _dynamicCategorySearchDict = null;
    }

    /// <summary>Null for an id that nobody has asked for yet.</summary>
    public CachedTranslation? FindById(string? id) => Info.Dynamic && !string.IsNullOrEmpty(id) ? ById.GetValueOrDefault(id) : null;

    public void RemoveMissingEntries()
    {
        foreach (var key in Array.FindAll([.. Translations.Keys], key => Translations[key].Status != ContentIdStatus.Ok))
            Translations.Remove(key);
        _dynamicCategorySearchDict = null;
    }
}
