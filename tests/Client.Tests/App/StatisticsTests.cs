/*
 * Checks the figures gathered for reports: named samples that are written as JSON gauges, the
 * spread of a FloatMetric, and the counts and speeds of web requests. Samples go in through the
 * reporting objects of Hub or through the WWWRequestEnded event, and the tests compare the totals
 * with sums worked out by hand.
 */
using System.Linq;
using Newtonsoft.Json.Linq;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Xunit;

namespace Vantro.Client.Tests.App;

public class StatisticsTests : HubTest
{
    [Fact]
    public void ValuesOfOneNameBecomeOneGauge()
    {
        var stats = Hub.Reporting.PerformanceStats;
        stats.AddOneShotSample("single", 3);
        stats.AddOneShotSample("several", 2);
        stats.AddOneShotSample("several", 4);
        stats.StartDiffSample("way", 9);
        // The later start replaces the first, so the gauge is 12.5 - 10 = 2.5. A start without an
        // end and an end without a start leave no gauge.
        stats.StartDiffSample("way", 10);
        stats.StartDiffSample("open", 1);
        stats.EndDiffSample("way", 12.5);
        stats.EndDiffSample("never begun", 5);

        var gauges = JObject.Parse(stats.GetAllJSONData())["gauges"]!.Select(gauge => gauge.ToString(Newtonsoft.Json.Formatting.None).Replace("\"", "")).ToArray();
        Assert.Equal(3, gauges.Length);
        Assert.EndsWith("name:single,value:3.0}", gauges[0]);
        // The squares are 4 and 16, hence 20.
        Assert.EndsWith("name:several,count:2,sum:6.0,max:4.0,min:2.0,sum_squares:20.0}", gauges[1]);
        Assert.EndsWith("testSource,name:way,value:2.5}", gauges[2]);
    }

    [Fact]
    public void MetricsTellTheirSpread()
    {
        var metric = new FloatMetric();
        Assert.Equal((0, 0, 0, 0), (metric.MinValue, metric.CalculateAvg(), metric.CalcSubRangeAvg(0, 1), metric.CalcPercentile(0.5f)));

        foreach (var value in new[] { 0.010f, 0.040f, 0.050f })
            metric.AddValue(value);
        // A hitch is a value above 0.016 * 2 = 0.032, so 0.040 and 0.050 count and 0.010 doesn't.
        metric.CalculateHitches(0.016f, 2, out var worst, out var count);
        Assert.Equal((0.050f, 2), (worst, count));

        metric.Clear();
        foreach (var value in new[] { 3f, 1, 4, 2 })
            metric.AddValue(value);
        // Sorted, the values are 1, 2, 3, 4. The middle percentile takes the upper of the two
        // middle ones, and the lower half below averages 1 and 2.
        Assert.Equal((1, 4, 2.5f, 3), (metric.MinValue, metric.MaxValue, metric.CalculateAvg(), metric.CalcPercentile(0.5f)));
        Assert.Equal(1.5f, metric.CalcSubRangeAvg(0, 0.5f));
    }

    [Fact]
    public void OnlyTheLatestRequestsCountForTheSpeed()
    {
        var stats = Hub.Reporting.NetworkingStats;
        // At 2000 bytes a second this would be the highest speed, but the later requests push it
        // out. The totals still count it: 1000 + 20 * 100 + 50 = 3050.
        WWWRequestEnded.Publish(1000, 0, false, 0.5f);
        for (var i = 0; i < 20; i++)
            WWWRequestEnded.Publish(100, 1, i == 0, 1);
        // A request that took no time has no speed, so it must not disturb the figures.
        WWWRequestEnded.Publish(50, 0, false, 0);

        Assert.Equal((22, 3050, 20, 1), (stats.WwwRequestsCount, stats.WwwRequestDownloadedBytes, stats.WwwRequestRetryCount, stats.WwwRequestTimeoutCount));
        Assert.Equal((100, 100, 100), (stats.LowestConnectionSpeed, stats.AverageConnectionSpeed, stats.HighestConnectionSpeed));
    }
}
