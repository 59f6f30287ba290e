/*
 * Caches profiles by user id and alliances by their number, each with its own timeout, and merges
 * received records into the held ones. UpdateCollection stores an unknown record as it is and
 * changes a known one in place, so that references to it stay current. VolatileProfiles passes the
 * list of a reply on to a single reader.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

/// <summary>The profiles that the client has met. Whoever holds one sees its new values.</summary>
public class UserProfileDataContainer(TimeSpan profileCacheTimeout, TimeSpan allianceCacheTimeout)
{
    public readonly RequestCache<string, UserProfile> UserProfiles = new(profileCacheTimeout, 500);
    public readonly RequestCache<long, PlayerAllianceInfo> AllianceInfos = new(allianceCacheTimeout, 300);

    List<UserProfile>? _volatileProfiles;

    /// <summary>The profiles of the latest reply; whoever reads them takes them away.</summary>
    public List<UserProfile>? VolatileProfiles
    {
        get
        {
            // A second read gives null until the next list is set, so keep the result in a local.
            var taken = _volatileProfiles;
            _volatileProfiles = null;
            return taken;
        }
        set => _volatileProfiles = value;
    }

    /// <summary>Merges what is known already, and takes in the rest.</summary>
    public static void UpdateCollection<TKey, TValue>(
        RequestCache<TKey, TValue> map, IList<TValue> list, Action<TValue, TValue> willUpdateAction, Action<TValue> updateAction, Action<TValue> newAction)
        where TKey : notnull where TValue : class, IMessage<TValue>, IProtobufMatchUpdate<TKey>
    {
        foreach (var received in list)
        {
            map.TryGetValue(received.MapID, out var held);
            if (held == null)
            {
                map.CacheValue(received.MapID, received);
                newAction?.Invoke(received);
                continue;
            }

            if (held.IsUpdateable(received))
            {
                // Has to run before the merge, while the held values are still the old ones:
                // UserProfile.WillMergeFrom can save the old power there, and clears the
                // cosmetics, to which a protobuf merge would otherwise append.
                willUpdateAction?.Invoke(held, received);
                held.MergeFrom(received);
                updateAction?.Invoke(held);
            }
            else
            {
                Debug.LogError("UserProfileDataContainer::UpdateCollection trying to update an unupdateable element - not good");
            }

            map.SetCacheValid(received.MapID);
        }
    }
}
