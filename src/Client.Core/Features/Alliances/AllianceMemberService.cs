using System;
using System.Collections.Generic;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Knows in which systems the stations of the player's fellow members stand, so that the galaxy can mark them.</summary>
public class AllianceMemberService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    TimeSpan _interval = TimeSpan.FromMinutes(30);
    bool _isAsking;
    DateTime _nextUpdate;
    HashSet<long> _systems = [];

    /// <summary>What the last reply told; null once it was read.</summary>
    AllianceMembersStarbasesLocations? _received;

    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();
    GameWorldService? GameWorldService => field ??= Services.GetService<GameWorldService>();

    public bool IsAllianceInSystem(long systemId) => _systems.Contains(systemId);

    /// <summary>Asks the server, unless that was done not long ago.</summary>
    public void UpdateData()
    {
        if (DateTimeUtils.UtcNow > _nextUpdate)
            RequestAllianceStarbase();
    }

    /// <param name="updateInterval">The least time between two requests, in minutes.</param>
    public void ChangeInterval(int updateInterval)
    {
        _interval = TimeSpan.FromMinutes(updateInterval);
        _nextUpdate = DateTimeUtils.UtcNow + _interval;
    }

    public void RequestAllianceStarbase()
    {
        // The map asks whenever it tells of a system, also while the last answer is on its way.
        if (_isAsking || UserProfileService?.GetLocalUserProfile() is not { HasAlliance: true } player)
            return;

        _isAsking = true;
        _nextUpdate = DateTimeUtils.UtcNow + _interval;
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_ALLIANCE_MEMBERS_STARBASES_LOCATIONS, SyncLevel.None, new object()), new CallbackContainer<bool>(
                _ =>
                {
                    _isAsking = false;
                    Show(_received?.AllianceMembersStarbasesLocations_.Where(member => member.Key != player.UserId).Select(static member => member.Value.System) ?? []);
                },
                _ => _isAsking = false),
            static () => true, errorHandling: CallbackErrorHandling.LeaveToCaller);
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData) =>
        _received = AllianceMembersStarbasesLocationsResponse.Parser.ParseFrom(entityGroup.Group).AllianceMembersStarbasesLocations;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.AllianceMembersStarbasesLocations);
        Hear(ref AllianceEvents.AllianceJoinedEvent, OnAllianceJoined);
        Hear(ref AllianceEvents.AllianceLeftEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceKickedEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnMemberChanged);
    }

    void OnAllianceJoined(AllianceProfile profile) => RequestAllianceStarbase();

    /// <summary>Somebody may have come or gone. An answer that is on its way may not know that yet, so the map asks once more.</summary>
    void OnMemberChanged(AllianceRank member)
    {
        _nextUpdate = default;
        RequestAllianceStarbase();
    }

    void OnAllianceLeft()
    {
        _nextUpdate = default;
        Show([]);
    }

    void Show(IEnumerable<long> systems)
    {
        (_systems, _received) = ([.. systems], null);
        GameWorldService?.RefreshSystemAllianceMembers();
    }
}
