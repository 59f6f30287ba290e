using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>All alliances that the client knows, one object for each until the session ends, and who has invited the player.</summary>
public class AllianceServiceDataContainer : IBinaryDataContainer<EntityGroup, Type>
{
    readonly Dictionary<long, AllianceProfile> _cachedProfiles = [];

    /// <summary>Profiles of the last reply that aren't merged yet.</summary>
    readonly List<AllianceProfile> _volatileProfiles = [];
    readonly List<long> _missingAlliances = [];
    readonly List<long> _cachedInviteIds = [];

    /// <summary>Null unless the server has sent the list anew.</summary>
    IList<AllianceInvite>? _volatileInvites;

    public IReadOnlyCollection<AllianceProfile> AllianceProfiles => _cachedProfiles.Values;

    /// <summary>Alliances whose invitations the player hasn't answered.</summary>
    public IReadOnlyList<long> InviteIds => _cachedInviteIds;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.AllianceProfiles)
        {
            var reply = GetAllianceProfilesResponse.Parser.ParseFrom(entityGroup.Group);
            _volatileProfiles.AddRange(reply.AllianceProfiles);
            _missingAlliances.AddRange(reply.MissingAlliances);
        }
        else if (entityGroup.Type == Type.AllianceInvites)
        {
            _volatileInvites = AllianceInvites.Parser.ParseFrom(entityGroup.Group).AllianceInvites_;
        }
    }

    public bool TryGetProfile(long id, [NotNullWhen(true)] out AllianceProfile? profile) => _cachedProfiles.TryGetValue(id, out profile);

    /// <summary>The known ones, in this order.</summary>
    public bool TryGetProfiles(List<long> ids, out List<AllianceProfile> profiles)
    {
        profiles = ids.Where(_cachedProfiles.ContainsKey).Select(id => _cachedProfiles[id]).ToList();
        return profiles.Count > 0;
    }

    /// <summary>A profile that is known already stays as it is.</summary>
    public void AddToProfileCache(AllianceProfile profile) => _cachedProfiles.TryAdd(profile.Id, profile);

    /// <summary>Merges what has come into the known profiles.</summary>
    /// <returns>The alliances that the server knows or says not to exist.</returns>
    public HashSet<long> UpdateProfileCache(AllianceEventContainer eventContainer, AllianceServerService service)
    {
        var updated = _volatileProfiles.ConvertAll(Merge);
        HashSet<long> answered = [.. updated.Select(static profile => profile.Id), .. _missingAlliances];
        _volatileProfiles.Clear();
        _missingAlliances.Clear();
        updated.ForEach(service.UpdateProfileLevel);
        updated.ForEach(static profile => profile.DirtyFlagsObservable.TriggerReactiveEvent());
        eventContainer.AddAllianceProfileUpdated(updated);
        return answered;
    }

    /// <summary>The server always sends all invitations that are open: new ones were received, those that it leaves out have expired.</summary>
    public bool UpdateInviteCache(AllianceEventContainer eventContainer)
    {
        if (_volatileInvites == null)
            return false;

        var ids = _volatileInvites.Select(static invite => invite.Id).Distinct().ToList();
        ids.Except(_cachedInviteIds).ToList().ForEach(eventContainer.AddInviteReceived);
        _cachedInviteIds.Except(ids).ToList().ForEach(eventContainer.AddInviteExpired);
        _cachedInviteIds.Clear();
        _cachedInviteIds.AddRange(ids);
        _volatileInvites = null;
        return true;
    }

    AllianceProfile Merge(AllianceProfile news)
    {
        news.SetFetchStatus(DataStatus.Done);
        if (!_cachedProfiles.TryGetValue(news.Id, out var known))
            return _cachedProfiles[news.Id] = news;

        // A message leaves out what is 0 or false, and merging would keep the old value.
        known.SetNumbers(news.MemberCount, news.MilitaryMight);
        known.MergeFrom(news);
        (known.Public, known.Emblem) = (news.Public, news.Emblem);
        return known;
    }
}
