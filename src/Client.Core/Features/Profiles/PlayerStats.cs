#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexPlatform.Models;

public sealed partial class PlayerStats : IUserStats
{
    const string PrimaryGroup = "main";

    public static class DirtyFlagsConsts
    {
        public const int FETCH_STATUS = 1;
        public const int STAT_LIST = 2;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public string UserId => AccountId;
    public DataStatus FetchStatus { get; private set; } = DataStatus.Unknown;
    public IReadOnlyList<PlayerStatsEntry> PrimaryStats { get; private set; } = [];
    public IReadOnlyList<PlayerStatsEntry> SecondaryStats { get; private set; } = [];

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
        var groups = answer?.Groups.ToLookup(static group => group.Name == PrimaryGroup, static group => group.Entries.OrderByDescending(static entry => entry.Priority));
        PrimaryStats = groups?[true].SelectMany(static entries => entries).ToList() ?? [];
        SecondaryStats = groups?[false].SelectMany(static entries => entries).ToList() ?? [];
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.STAT_LIST);
        SetFetchStatus(answer == null ? DataStatus.Error : DataStatus.Done);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
