using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// An alliance as the whole client sees it. There is one object for each, which screens and lists hold and follow, so it is never replaced: whatever
/// comes from the server is merged into it.
/// </summary>
public partial class AllianceProfile : IActionData, IMutableNetworkData, IComparable
{
    AllianceDiplomacyStatus _diplomacyStatus;
    DataStatus _fetchStatus;

    public AllianceProfile(Alliance alliance) : this() => UpdateProfile(alliance);

    public partial class DirtyFlagsConsts
    {
        /// <summary>Shares its bit with the name: whoever follows one hears of both.</summary>
        public const int FETCH_STATUS = 1;
        public const int DIPLOMACY_STATUS = 2;
    }

    /// <summary>What its members say of themselves.</summary>
    public string Slogan { get; set; } = "";

    /// <summary>What only members read.</summary>
    public string Announcement { get; set; } = "";
    public string LeaderUserId { get; set; } = "";

    /// <summary>Null for the alliances of others.</summary>
    public AllianceRank? LocalPlayer { get; set; }

    /// <summary>The jobs for which members ask for help.</summary>
    public AllianceJobHolder Jobs { get; } = new();

    /// <summary>Null before the tables have come.</summary>
    public AllianceLevelSpec? LevelSpec { get; set; }

    /// <summary>How far it is to the next level. Null for the alliances of others.</summary>
    public LerpableProgressData ContributionProgressData { get; set; }

    /// <summary>The key is the member's user id. Known of the player's own alliance, and of others once somebody has looked at them.</summary>
    public Dictionary<string, AllianceRank> Members { get; } = [];

    /// <summary>Who has given something since the last level.</summary>
    public List<AllianceRank> MembersWithContribution { get; } = [];

    /// <summary>How the player's own alliance stands to others, by their ids. The values are those of <see cref="AllianceDiplomacyStatus"/>.</summary>
    public Dictionary<long, int> DiplomacyLookup { get; } = [];

    /// <summary>The alliances that <see cref="DiplomacyLookup"/> names.</summary>
    public List<AllianceProfile> AlliancesWithDiplomacy { get; } = [];

    public long TotalMemberContributions { get; set; }

    /// <summary>How the player's alliance stands to this one.</summary>
    public AllianceDiplomacyStatus DiplomacyStatus { get => _diplomacyStatus; set => DirtyFlagsObservable.Set(ref _diplomacyStatus, value, DirtyFlagsConsts.DIPLOMACY_STATUS); }

    public DataStatus FetchStatus => _fetchStatus;
    public bool IsFetched => _fetchStatus == DataStatus.Done;
    public AlliancePrivacy Privacy { get => Public ? AlliancePrivacy.Public : AlliancePrivacy.Private; set => Public = value == AlliancePrivacy.Public; }
    public int MemberCount { get => Metadata?.MemberCount ?? 0; set => Metadata.MemberCount = value; }
    public ulong MilitaryMight { get => Metadata?.MilitaryMight ?? 0; set => Metadata.MilitaryMight = value; }

    /// <summary>The player leads it.</summary>
    public bool IsLeader => LocalPlayer is { Rank: 0 };
    public int MemberCountLimit => LevelSpec?.MemberCap ?? 0;

    /// <summary>How many may help with a job.</summary>
    public int HelpLimit => LevelSpec?.HelpLimit ?? 0;
    public bool IsFull => MemberCount == MemberCountLimit;

    public ActionTypeMask SupportedActions => default;
    public ActionTypeMask EnabledActions => default;
    public Domain Domain => Domain.Alliances;

    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unsupported;

    public void SetFetchStatus(DataStatus dataStatus)
    {
        if (_fetchStatus == dataStatus)
            return;
        _fetchStatus = dataStatus;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
    }

    /// <summary>Takes over what the server tells of an alliance that somebody has asked for by itself.</summary>
    public void UpdateProfile(Alliance alliance)
    {
        if (alliance == null)
            return;

        Id = alliance.Id;
        (Name, Tag) = (PlainText.OfName(alliance.Name ?? ""), PlainText.OfName(alliance.Tag ?? ""));
        (Slogan, Announcement) = (PlainText.Of(alliance.Slogan ?? ""), PlainText.Of(alliance.Announcement ?? ""));
        if (alliance.GameworldId != 0)
            GameworldId = alliance.GameworldId;
        (Public, Level) = (alliance.Privacy, alliance.Level);
        SetNumbers(MemberCount, alliance.MilitaryMight);
        if (!string.IsNullOrEmpty(alliance.Emblem))
            Emblem = int.TryParse(alliance.Emblem, NumberStyles.Integer, CultureInfo.InvariantCulture, out var emblem) ? emblem : 0;
        SetFetchStatus(DataStatus.Done);
    }

    /// <summary>Whoever follows the alliance hears of them, too.</summary>
    public void SetNumbers(int memberCount, ulong militaryMight)
    {
        if (memberCount == MemberCount && militaryMight == MilitaryMight)
            return;
        (MemberCount, MilitaryMight) = (memberCount, militaryMight);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.METADATA);
    }

    public bool HasHelpableJobs() => Jobs.HasHelpableJobs;

    /// <summary>Jobs of others that the player can help with.</summary>
    public int GetRequestHelpJobCount() => Jobs.GetRequestHelpJobCount(HelpLimit);

    public bool TryGetMember(string? userID, [NotNullWhen(true)] out AllianceRank? member)
    {
        member = null;
        return !string.IsNullOrEmpty(userID) && Members.TryGetValue(userID, out member);
    }

    public void UpdateJobs(AllianceJobInfoModel jobModel)
    {
        if (jobModel != null && LocalPlayer != null)
            Jobs.UpdateJobs(jobModel, LocalPlayer.UserId, HelpLimit);
    }

    public void ResetMembersContribution()
    {
        foreach (var member in Members.Values)
            member.Contributions = 0;
    }

    /// <summary>Empties the form for a new alliance; name, privacy and numbers stay.</summary>
    public void ResetDetails()
    {
        (Id, Emblem, Tag, Level, TotalMemberContributions) = (0, 0, "", 0, 0);
        (Announcement, Slogan, LeaderUserId, _diplomacyStatus) = ("", "", "", AllianceDiplomacyStatus.Neutral);
        Members.Clear();
        MembersWithContribution.Clear();
        Jobs.AllJobs.Clear();
        DiplomacyLookup.Clear();
        AlliancesWithDiplomacy.Clear();
    }

    /// <summary>Public ones come first.</summary>
    public int CompareTo(object? other) => other is AllianceProfile alliance ? alliance.Public.CompareTo(Public) : 0;

    partial void OnConstruction() => Metadata = new AllianceMetadata();

    /// <summary>Other players chose the names.</summary>
    partial void OnMergeFrom(AllianceProfile other)
    {
        (Name, Tag) = (PlainText.OfName(Name), PlainText.OfName(Tag));
        SetFetchStatus(other._fetchStatus);
    }
}
