/*
 * Turns an answer with stats into the lists that displays read, and reports changes through dirty
 * flags. PlayerStatsService keeps one record per player, sets it to Loading and then calls Take
 * with the answer or null, so whoever holds the record sees later answers too.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

public sealed partial class PlayerStats : IUserStats
{
    const string PrimaryGroup = "main";

    public static class DirtyFlagsConsts
    {
        public const int FETCH_STATUS = 1;
        public const int STAT_LIST = 2;
        public const int USER_ID = int.MinValue;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public string UserId => AccountId;
    public DataStatus FetchStatus { get; private set; } = DataStatus.Unknown;
    public IReadOnlyList<PlayerStatsEntry> PrimaryStats { get; private set; } = [];
    public IReadOnlyList<PlayerStatsEntry> SecondaryStats { get; private set; } = [];
    public List<SimpleTuple<int, object>> StatGroups { get; } = new(2);

    public void SetFetchStatus(DataStatus status)
    {
        if (status == FetchStatus)
            return;

        FetchStatus = status;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
    }

    /// <summary>Takes over an answer; null for one that failed, which leaves nothing.</summary>
    public void Take(PlayerStats? answer)
    {
        var (primary, secondary) = (new List<PlayerStatsEntry>(), new List<PlayerStatsEntry>());
        // This list is emptied and refilled in place, whereas the two entry lists are replaced by
        // new ones.
        StatGroups.Clear();
        foreach (var group in answer?.Groups ?? [])
        {
            // The start is the count before the group's own entries are added: secondary groups of
            // 3 and 2 entries begin at 0 and 3. An empty group is left out, as it would share its
            // start with the next.
            if (group.Name != PrimaryGroup && group.Entries.Count > 0)
                StatGroups.Add(new SimpleTuple<int, object>(secondary.Count, new IdRefs { LocaStringId = group.Name }));
            (group.Name == PrimaryGroup ? primary : secondary).AddRange(group.Entries.OrderByDescending(static entry => entry.Priority));
        }

        (PrimaryStats, SecondaryStats) = (primary, secondary);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.STAT_LIST);
        // Both flags are set before the one trigger, when the new lists are already in place.
        SetFetchStatus(answer == null ? DataStatus.Error : DataStatus.Done);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
