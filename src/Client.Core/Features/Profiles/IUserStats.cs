using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

/// <summary>What a player has done so far. It fills and changes when answers come.</summary>
public interface IUserStats : IReactiveObservable
{
    string UserId { get; }
    DataStatus FetchStatus { get; }

    /// <summary>The figures that count most, the most important first.</summary>
    IReadOnlyList<PlayerStatsEntry> PrimaryStats { get; }
    IReadOnlyList<PlayerStatsEntry> SecondaryStats { get; }

    /// <summary>Where each group of the secondary ones begins, and its name as the loca id of an <see cref="Vantro.OrvexServer.Models.IdRefs"/>.</summary>
    List<SimpleTuple<int, object>> StatGroups { get; }
}
