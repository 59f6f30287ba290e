using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>What a fleet gains by its officers.</summary>
internal sealed class Bridge(Ships ships, StaticTables tables)
{
    private readonly Dictionary<long, OfficerSpec> _officers = tables.Get<StaticSyncOfficerSpecsResponse>().OfficerSpecs.ToDictionary();
    private readonly Dictionary<int, OfficerCoreStatThresholdsSpec> _thresholds =
        tables.Get<StaticSyncOfficerCoreStatThresholdsSpecsResponse>().OfficerCoreStatThresholds.ToDictionary();

    /// <summary>Shares on top: 0.05 is five percent more.</summary>
    public (double Attack, double Defence, double Health) BonusOf(long fleet) => _officers.TryGetValue(ships.CaptainOf(fleet), out var captain)
        ? (Bonus(OfficerCoreStatType.Attack, captain.Attack), Bonus(OfficerCoreStatType.Defense, captain.Defense), Bonus(OfficerCoreStatType.Health, captain.Health))
        : default;

    /// <summary>One figure for reports.</summary>
    public long RatingOf(long fleet) => _officers.TryGetValue(ships.CaptainOf(fleet), out var captain) ? captain.Attack + captain.Defense + captain.Health : 0;

    private double Bonus(OfficerCoreStatType stat, int total) =>
        _thresholds.TryGetValue((int)stat, out var steps) && steps.Thresholds.LastOrDefault(step => step.StatTotal <= total) is { } reached ? reached.StatBonus : 0;
}
