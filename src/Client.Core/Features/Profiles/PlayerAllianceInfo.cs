/*
 * Keeps what is shown of one alliance and tells observers through dirty flags which parts changed.
 * UpdateInfo and UpdateOwnAlliance set the flags, assign the values and then trigger the event
 * themselves. UserProfile subscribes here and passes on some of the changes to its own listeners.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>What is shown of the alliance beside a player's name. Two are equal when they are about the same alliance.</summary>
public class PlayerAllianceInfo : IEquatable<PlayerAllianceInfo>, IReactiveObservable, IMutableNetworkData
{
    DataStatus _fetchStatus;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public long Id { get; set; }
    public string? Tag { get; set; }
    public string? Name { get; set; }

    /// <summary>Whether the alliance is the local player's.</summary>
    public bool OwnAlliance { get; set; }

    /// <summary>The number of the alliance's emblem.</summary>
    public long Icon { get; set; }

    public DataStatus FetchStatus => _fetchStatus;

    public AllianceDiplomacyStatus DiplomacyStatus { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.DiplomacyStatus); }

    public void SetFetchStatus(DataStatus value)
    {
        if (_fetchStatus == value)
            return;
        _fetchStatus = value;
        // Only marks the change; the event isn't triggered here, unlike in the update methods
        // below.
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
    }

    public void UpdateInfo(string name, string tag, int emblem)
    {
        // The comparisons have to come before the assignment, since afterwards old and new would
        // be equal.
        if (tag != Tag)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Tag);
        if (name != Name)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Name);
        if (emblem != Icon)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Emblem);

        (Name, Tag, Icon) = (name, tag, emblem);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public void UpdateOwnAlliance(bool ownAlliance)
    {
        if (ownAlliance != OwnAlliance)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.OwnAlliance);
        OwnAlliance = ownAlliance;
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public bool Equals(PlayerAllianceInfo? other) => other != null && Id == other.Id;
    public override bool Equals(object? obj) => Equals(obj as PlayerAllianceInfo);
    /// <summary>
    /// Uses the id alone, to agree with Equals. The id can be set, so it mustn't change while the
    /// object is a key in a dictionary or set.
    /// </summary>
    public override int GetHashCode() => Id.GetHashCode();
    public override string ToString() => $"[ PlayerAllianceInfo ID: {Id}, Name: {Name} ]";

    /// <summary>
    /// Each flag is a bit of its own, so that several fit in one number: a new tag and emblem give
    /// 2 + 16 = 18. UserProfile masks them with ShownAllianceChanges, which leaves out fetch status
    /// and emblem.
    /// </summary>
    public static class DirtyFlagsConsts
    {
        public const int FETCH_STATUS = 1;
        public const int Tag = 2;
        public const int Name = 4;
        public const int OwnAlliance = 8;
        public const int Emblem = 16;
        public const int DiplomacyStatus = 32;
        /// <summary>
        /// All bits are set in -1, so it also covers flags added later.
        /// </summary>
        public const int Everything = -1;
    }
}
