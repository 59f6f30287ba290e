/*
 * Checks the text of a test run's summary and the merging of measured values, both on data made up
 * here.
 */
using Halvane.Tessaro;
using Vantro.Client.Tests.Core;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public class TestRunTests : EngineTest
{
    /// <summary>
    /// 3 of 4 gives 75 %, and no runs at all count as 100 %. A test stands one tab deeper than its
    /// parent, and its message one deeper still.
    /// </summary>
    [Fact]
    public void ASummaryCountsRunsAndIndentsPartsOfTests() => Assert.Equal(
        "First 0/0 (100 %) passed\n\tSecond 3/4 (75 %) passed\n\t\t#2 Click\n",
        SessionSummaryPublisher.Write(
        [
            new TestResultSummary { TestName = "First" },
            new TestResultSummary { TestName = "Second", ParentName = "First", NumberOfSuccesses = 3, NumberOfFailures = 1, SummaryMessage = "#2 Click" }
        ]));

    [Fact]
    public void WhatWasMeasuredBeforeANewStartComesFirst()
    {
        // The earlier set has four times but two values; the times without a value, 0 and 5, don't
        // appear in the result.
        var (before, now) = (new TessaroRunMetricSet { metricName = "fps", sampleTimes = [1, 2, 0, 5], sampleValues = [30, 31] },
            new TessaroRunMetricSet { metricName = "fps", sampleTimes = [1], sampleValues = [29] });
        // A set of another name changes nothing.
        now.Merge(new TessaroRunMetricSet { metricName = "memory", sampleTimes = [1], sampleValues = [1] });
        now.Merge(before);
        Assert.Equal([1, 2, 1], now.sampleTimes);
        Assert.Equal([30, 31, 29], now.sampleValues);
    }
}
