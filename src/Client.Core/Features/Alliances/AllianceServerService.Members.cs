using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Who is in an alliance, with which rank, and what they have given.</summary>
public partial class AllianceServerService
{
    /// <summary>Somebody in the player's own alliance.</summary>
    public bool TryGetLocalProfileMember(string? memberId, [NotNullWhen(true)] out AllianceRank? member)
    {
        member = null;
        return TryGetLocalAllianceProfile(out var profile) && profile.TryGetMember(memberId, out member);
    }

    /// <summary>Null for a level that doesn't exist, and before the tables have come.</summary>
    public AllianceLevelSpec? GetLevelDetail(int level) => Settings != null && Settings.TryGetContributionDetail(level, out var spec) ? spec : null;

    public void UpdateProfileLevel(AllianceProfile profile) => profile.LevelSpec = GetLevelDetail(profile.Level) ?? profile.LevelSpec;

    /// <summary>The player was put out.</summary>
    public void TriggerPlayerKicked()
    {
        ForgetAlliance();
        _eventContainer.TriggerPlayerKicked();
    }

    /// <summary>Answers when its members are known by name.</summary>
    /// <param name="wasOwn">When the question was asked: whoever has joined since isn't in the answer.</param>
    void TakeProfile(AllianceReply reply, bool wasOwn, CallbackContainer<AllianceProfile> callbacks)
    {
        var profile = GetAllianceProfile(reply.Alliance!.Id);
        Take(reply.Alliance, profile);
        if (profile.Id == _localAllianceProfileId)
            UpdateDiplomacy(profile, reply.Diplomacy);
        UserProfileService!.FetchUserProfilesData([.. reply.Members!.Keys], new CallbackContainer<List<UserProfile>>(users =>
        {
            UpdateMembers(profile, users, reply);
            if (profile.Id == _localAllianceProfileId)
                UpdateContributions(profile, reply.Contributions);
            profile.DirtyFlagsObservable.TriggerReactiveEvent();

            // The word that the player was put out may have been lost on its way.
            if (wasOwn && profile.Id == _localAllianceProfileId && UserProfileService.GetLocalUserProfile() is { } player && !reply.Members.ContainsKey(player.UserId))
                TriggerPlayerKicked();
            callbacks.OnSuccess?.Invoke(profile);
        }, callbacks.OnError), isAnew: profile.Id == _localAllianceProfileId);
    }

    void Take(Alliance? alliance, AllianceProfile profile)
    {
        if (alliance?.Id != profile.Id)
            return;
        profile.UpdateProfile(alliance);
        UpdateProfileLevel(profile);
        profile.DirtyFlagsObservable.TriggerReactiveEvent();
        UserProfileService?.UpdatePlayerAllianceInfo(profile);
    }

    void UpdateMembers(AllianceProfile profile, List<UserProfile> users, AllianceReply reply)
    {
        var player = UserProfileService!.GetLocalUserProfile();
        var ranks = profile.Members.Values.ToDictionary(static member => member.UserId, static member => member.RankId);

        // Whoever has come or gone bears another tag now, wherever the name stands.
        if (profile.Members.Count > 0)
            UserProfileService.QueueProfileRequest(profile.Members.Keys.Union(reply.Members!.Keys).Except(profile.Members.Keys.Intersect(reply.Members.Keys)));
        foreach (var left in profile.Members.Values.Where(member => !reply.Members!.ContainsKey(member.UserId)).ToList())
        {
            profile.Members.Remove(left.UserId);
            TellOfRank(left);
        }

        ulong might = 0;
        foreach (var user in users.Where(static user => user != null))
        {
            if (!reply.Members!.TryGetValue(user.UserId, out var entry))
                continue;

            var member = profile.Members.GetValueOrDefault(user.UserId) ?? new AllianceRank();
            member.UpdateFromUserProfile(user.UserId == player?.UserId ? player : user, entry);
            member.Contributions = reply.Contributions?.GetValueOrDefault(member.UserId) ?? 0;
            member.LastActivity = reply.Activity != null && reply.Activity.TryGetValue(member.UserId, out var seen) ? DateTimeUtils.FromTimestamp(seen) : DateTime.MaxValue;
            member.Rank = Settings?.GetRank(entry.Rank) ?? member.Rank;
            if (member.Rank == 0)
                profile.LeaderUserId = member.UserId;
            might += member.MilitaryMight;
            profile.Members[member.UserId] = member;
            if (!ranks.TryGetValue(member.UserId, out var former) || former != member.RankId)
                TellOfRank(member);
        }

        profile.SetNumbers(profile.Members.Count, might);
        profile.LocalPlayer = player == null ? null : profile.Members.GetValueOrDefault(player.UserId);

        // What was unknown until now is no news.
        void TellOfRank(AllianceRank member)
        {
            if (ranks.Count > 0 && profile.Id == _localAllianceProfileId)
                _eventContainer.AddMemberRankChanged(member);
        }
    }

    void TakeContributions(AllianceReply reply)
    {
        if (!TryGetLocalAllianceProfile(out var profile))
            return;

        foreach (var member in profile.Members.Values)
            member.Contributions = reply.Contributions?.GetValueOrDefault(member.UserId) ?? 0;
        profile.Level = reply.Alliance?.Level ?? profile.Level;
        UpdateProfileLevel(profile);
        UpdateContributions(profile, reply.Contributions);
        profile.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void UpdateContributions(AllianceProfile profile, Dictionary<string, long>? contributions)
    {
        profile.MembersWithContribution.Clear();
        profile.MembersWithContribution.AddRange(profile.Members.Values.Where(static member => member.Contributions > 0));
        profile.TotalMemberContributions = contributions?.Values.Sum() ?? 0;
        if (profile.LevelSpec is { } level)
        {
            if (profile.ContributionProgressData is { } progress)
            {
                (progress.MaxValue, progress.CurrentValue) = (level.PointsThreshold, profile.TotalMemberContributions);
            }
            else
            {
                profile.ContributionProgressData = new LerpableProgressData(profile.TotalMemberContributions, level.PointsThreshold);
                profile.ContributionProgressData.DirtyFlagsObservable.EnableImmediateMode = true;
            }
        }

        _eventContainer.TriggerContributionUpdated();
    }

    void TakeRank(string playerId, AllianceRankChange? change)
    {
        if (change == null || !TryGetLocalProfileMember(playerId, out var member) || member.RankId == change.RankId)
            return;
        SetRank(member, change.RankId);
        _eventContainer.AddMemberRankChanged(member);
    }

    void TakeNewLeader(string playerId)
    {
        if (!TryGetLocalAllianceProfile(out var alliance))
            return;

        alliance.LeaderUserId = playerId;
        if (alliance.LocalPlayer is { } former)
            SetRank(former, Settings?.GetRankId(1) ?? 0);
        if (!alliance.TryGetMember(playerId, out var leader))
            return;
        SetRank(leader, Settings?.GetRankId(0) ?? 0);
        _eventContainer.AddMemberRankChanged(leader);
    }

    void SetRank(AllianceRank member, long rankId) => (member.RankId, member.Rank) = (rankId, Settings?.GetRank(rankId) ?? member.Rank);
}
