using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Resources;

/// <summary>What things and time are worth in hard currency. Worked out with the client's precision, so that both come to the same number.</summary>
internal sealed class Prices(StaticTables tables)
{
    private readonly Dictionary<long, ResourceConversionSpec> _rates = tables.Get<StaticSyncResourceConversionSpecsResponse>().ResourceConversionSpecs.ToDictionary();
    private readonly Dictionary<int, JobSpeedupResourceSpec> _speedups = tables.Get<StaticSyncJobSpeedupResourceSpecsResponse>().JobSpeedupResourceSpecs.ToDictionary();

    public long HardCurrency { get; } = tables.Get<StaticSyncResourceConfResponse>().ResourceConfig.HardCurrencyId;

    /// <summary>Null for what money can't buy.</summary>
    public long? Of(long resource, long amount)
    {
        if (resource == HardCurrency)
        {
            return amount;
        }

        if (!_rates.TryGetValue(resource, out var rate) || rate.ConversionType != ResourceConversionType.Resources)
        {
            return null;
        }

        var value = Multiplier(amount, rate.Rates) * amount;
        return value == 0 ? 0 : value <= 0.5f ? 1 : (long)Math.Round((double)value, MidpointRounding.AwayFromZero);
    }

    /// <summary>What it costs to have it at once: what it asks for, and the time.</summary>
    public long AtOnce(IReadOnlyDictionary<long, long> cost, JobType job, int generation, long seconds) =>
        cost.Sum(price => Of(price.Key, price.Value) ?? 0) + (OfTime(job, generation, seconds)?.Amount ?? 0);

    /// <summary>Null for a kind of job that can't be finished early.</summary>
    public (long Resource, long Amount)? OfTime(JobType job, int generation, long seconds)
    {
        if (!_speedups.TryGetValue((int)job, out var speedup) || speedup.Costs.Count == 0
            || _rates.Values.FirstOrDefault(rate => rate.ConversionType == ResourceConversionType.Time && rate.Subtype == (int)job && rate.Generation == generation) is not { } rate)
        {
            return null;
        }

        var price = seconds < rate.FreeSkipThreshold ? 0 : Multiplier(seconds, rate.Rates) * Math.Max(1, seconds / 60f);
        return (speedup.Costs[0].ResourceId, (long)MathF.Ceiling(price * speedup.Costs[0].Modifier));
    }

    // Between two thresholds the price of one moves in a straight line. The last multiplier holds from the last threshold but one on.
    private static float Multiplier(long amount, IReadOnlyList<ResourceConversionRate> rates)
    {
        var (next, last) = (0, rates.Count - 1);
        while (next < last && rates[next].Threshold <= amount)
        {
            next++;
        }

        if (next == 0 || next == last)
        {
            return rates[next].Multiplier;
        }

        var (from, to) = (rates[next - 1], rates[next]);
        var share = (amount - from.Threshold) / (to.Threshold - from.Threshold);
        return 1 / ((1 / from.Multiplier) + (share * ((1 / to.Multiplier) - (1 / from.Multiplier))));
    }
}
