using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Collections;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.Missions;
using Vantro.Orvex.PersistentPrefs;

namespace Vantro.Client.Core;

/// <summary>Puts together what two devices have changed in one list of the cloud save since both had the same.</summary>
static class CloudLists
{
    /// <returns>Null for a section that is no list, or can't be read.</returns>
    public static ByteString? Merge(CloudSectionType type, ByteString list, ByteString other, ByteString before)
    {
        try
        {
            return type switch
            {
                CloudSectionType.Bookmarks => Merge(BookmarksSaveData.Parser, static data => data.Bookmarks, static place => (place.SystemID, place.XCoordinate, place.YCoordinate)),
                CloudSectionType.FavouritedMissions => Merge(FavouritedMissions.Parser, static data => data.MissionIds, static mission => mission),
                CloudSectionType.ArchivedMissions => Merge(ArchivedMissions.Parser, static data => data.MissionIds, static mission => mission),
                CloudSectionType.PlayerPreferences => Merge(PersistentPrefsData.Parser, static data => data.Preferences, static preference => preference.Key),
                CloudSectionType.NewFlags => MergeFlags(NewFlagDataCache.Parser.ParseFrom(list), NewFlagDataCache.Parser.ParseFrom(other), NewFlagDataCache.Parser.ParseFrom(before)),
                _ => null
            };
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }

        // Of two entries with the same key there is one.
        ByteString Merge<TList, TEntry, TKey>(MessageParser<TList> parser, Func<TList, RepeatedField<TEntry>> entriesOf, Func<TEntry, TKey> keyOf) where TList : IMessage<TList>
        {
            TList merged = parser.ParseFrom(list);
            var (entries, others, old) = (entriesOf(merged), entriesOf(parser.ParseFrom(other)), entriesOf(parser.ParseFrom(before)));
            foreach (TEntry gone in old.Except(others))
                entries.Remove(gone);
            entries.AddRange(others.Except(old).ExceptBy(entries.Select(keyOf), keyOf).ToList());
            return merged.ToByteString();
        }
    }

    /// <summary>What was looked at on one device is seen, and what was forgotten there is unknown.</summary>
    static ByteString MergeFlags(NewFlagDataCache flags, NewFlagDataCache others, NewFlagDataCache before)
    {
        foreach (var (type, category) in before.Categories)
        {
            if (!flags.Categories.TryGetValue(type, out var merged) || !others.Categories.TryGetValue(type, out var other))
                continue;
            foreach (var (id, known) in category.ItemFlags)
            {
                if (!other.ItemFlags.ContainsKey(id) && merged.ItemFlags.TryGetValue(id, out var own) && own == known)
                    merged.ItemFlags.Remove(id);
            }
        }

        foreach (var (type, category) in others.Categories)
        {
            if (!flags.Categories.TryGetValue(type, out var merged))
                flags.Categories.Add(type, merged = new NewFlagCacheMap());
            var old = before.Categories.GetValueOrDefault(type)?.ItemFlags;
            foreach (var (id, flag) in category.ItemFlags)
            {
                int? known = old != null && old.TryGetValue(id, out var first) ? first : null;
                if (flag != known)
                    merged.ItemFlags[id] = merged.ItemFlags.TryGetValue(id, out var own) && own != known ? own & flag : flag;
            }
        }

        return flags.ToByteString();
    }
}
