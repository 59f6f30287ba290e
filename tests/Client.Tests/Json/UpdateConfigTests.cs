/*
 * Tests the decisions that UpdateConfig draws from a downloaded document: whether a game version
 * may run, when to look at the configuration again and which asset bundles to use. Each case reads
 * a short JSON text and asks one method.
 */
using System;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class UpdateConfigTests : JsonCase
{
    /// <summary>
    /// No android list means no restriction, but an empty one allows nothing. Entries are regular
    /// expressions of which one has to match: the unanchored 1.2 is found inside 11.2.0, while
    /// ^1\.2 is not. A pattern that cannot be parsed lets the version run.
    /// </summary>
    [Theory]
    [InlineData("""{}""", true)]
    [InlineData("""{"supported_versions":{"ios":["^1"]}}""", true)]
    [InlineData("""{"supported_versions":{"android":[]}}""", false)]
    [InlineData("""{"supported_versions":{"android":["^9\\.","^11\\.2"]}}""", true)]
    [InlineData("""{"supported_versions":{"android":["1.2"]}}""", true)]
    [InlineData("""{"supported_versions":{"android":["^1\\.2"]}}""", false)]
    [InlineData("""{"supported_versions":{"android":["("]}}""", true)]
    public void Tells_which_versions_may_run(string json, bool expected) =>
        Assert.Equal(expected, Read<UpdateConfig>(json).IsCurrentVersionSupported("11.2.0"));

    /// <summary>
    /// Minus one stands for a time already past: bundle b2 is wanted, b1 is in use and the deadline
    /// is over. With the same bundle, a later deadline or an unreadable one, the interval of 60
    /// counts; a missing or negative interval gives 3600.
    /// </summary>
    [Theory]
    [InlineData("""{}""", 3600)]
    [InlineData("""{"refresh_interval":-5}""", 3600)]
    [InlineData("""{"refresh_interval":60,"asset_version_to_bundle_mapping":{"1.0":{"version":"b2","update_by_time":"2001-01-01T00:00:00"}}}""", -1)]
    [InlineData("""{"refresh_interval":60,"asset_version_to_bundle_mapping":{"1.0":{"version":"b1","update_by_time":"2001-01-01T00:00:00"}}}""", 60)]
    [InlineData("""{"refresh_interval":60,"asset_version_to_bundle_mapping":{"1.0":{"version":"b2","update_by_time":"9001-01-01T00:00:00"}}}""", 60)]
    [InlineData("""{"refresh_interval":60,"asset_version_to_bundle_mapping":{"1.0":{"version":"b2","update_by_time":"soon"}}}""", 60)]
    public void Looks_for_new_bundles_when_they_are_due(string json, int expectedSeconds)
    {
        DateTime time = Read<UpdateConfig>(json).GetConfigRefreshTime("1.0", "b1");
        // The clock moves on between the two calls, hence the five seconds of tolerance.
        double seconds = (time - DateTimeUtils.UtcNow).TotalSeconds;
        Assert.True(expectedSeconds < 0 ? seconds < 0 : Math.Abs(seconds - expectedSeconds) < 5, $"in {seconds} s");
    }

    [Fact]
    public void Without_a_mapping_the_bundles_are_those_of_the_game_version()
    {
        Assert.Equal("1.0", Read<UpdateConfig>("{}").GetAssetBundleVersion("1.0"));
        Assert.Equal("b7", Read<UpdateConfig>("""{"asset_version_to_bundle_mapping":{"1.0":{"version":"b7"}}}""").GetAssetBundleVersion("1.0"));
    }
}
