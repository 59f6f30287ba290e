using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Log;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the game tells about itself, as the collectors of the local server hear it.</summary>
[Collection("one client")]
public sealed class TelemetryTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheWayIntoTheGameIsReportedWithoutAnySecret()
    {
        // Nobody hears it yet, and a value is missing.
        PlatformLogger.Log(LogLevel.Warning, "An early {0} about {1}", "word");
        _bench.ArriveAtHome();
        _bench.Pass(65);
        PlatformLogger.Log(LogLevel.Warning, "{0} is odd: /sessions/{1}", "This", Hub.App.AccountSystem.AccountInfo!.MasterSessionId);
        SendAll();

        var events = _bench.Control("reported").Split('\n');
        foreach (var name in new[] { "sys.sdk_packages", "sys.standard_properties", "sys.app_open", "sys.fte_flow", "hardware_detected", "http_metrics",
            "connectivity_metrics", "measured", "sys.heartbeat", "sys.framerate", "memory_tracked", "log" })
        {
            Assert.Contains(events, line => line.StartsWith(name + " ", StringComparison.Ordinal));
        }

        Assert.Contains(events, static line => line.StartsWith("log ", StringComparison.Ordinal) && line.Contains("An early {0} about {1}", StringComparison.Ordinal));
        Assert.Matches("(?m)^hardware .*hwFingerprint=[0-9A-F]{32}", string.Join('\n', events));
        CheckForSecrets(events);
        Assert.True(Hub.App.FeatureFlags.Contains(Features.ship_construction_details));
    }

    [Fact]
    public void ANewSessionIsNoNewStartOfTheProgram()
    {
        _bench.ArriveAtHome();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        _bench.Pass(15);
        // Whoever comes back to the window opens the game, too, as the second time tells.
        SendAll();
        SendAll();
        Assert.Equal(["False", "True"], _bench.Control("reported sys.app_open").Split('\n').Select(static line => line.Split("is_warm_start=")[1].Split(' ')[0]));
    }

    [Fact]
    public void EachRequestIsTracedWhereTheServerWantsIt()
    {
        _bench.ArriveAtHome();
        _bench.Pass(10);
        Assert.Equal("", _bench.Control("reported span"));

        _bench.Control("trace 1");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("answer /sdk/traces 503");
        _bench.Pass(6);
        _bench.Control("heal");
        _bench.Pass(10);

        var spans = _bench.Control("reported span").Split('\n');
        var sync = Assert.Single(spans, span => span.StartsWith("span static_sync ", StringComparison.Ordinal));
        Assert.Contains("http.response.status_code=304", sync, StringComparison.Ordinal);
        Assert.Contains("zelk.client.current_section=Login", sync, StringComparison.Ordinal);
        Assert.Contains($"zelk.auth.instance_account_id={Hub.App.AccountSystem.AccountInfo!.InstanceAccountId}", sync, StringComparison.Ordinal);
        Assert.Contains("zelk.quality.setting=", sync, StringComparison.Ordinal);
        var trace = sync.Split(' ').First(word => word.StartsWith("trace=", StringComparison.Ordinal));
        Assert.Equal(
            ["http_client.processing_result", "http_client.transmission", "request_dispatcher.parsing", "static_sync"],
            spans.Where(span => span.Contains(trace, StringComparison.Ordinal)).Select(span => span.Split(' ')[1]).Order(StringComparer.Ordinal));
        CheckForSecrets(spans);
    }

    private void CheckForSecrets(string[] events)
    {
        var account = Hub.App.AccountSystem.AccountInfo!;
        string[] secrets = [account.MasterSessionId, account.InstanceSessionId, account.Password, account.AdHocPassword, _bench.Server.Address.ApiKey];
        Assert.True(secrets.Count(secret => !string.IsNullOrEmpty(secret)) >= 3);
        foreach (var secret in secrets.Where(secret => !string.IsNullOrEmpty(secret)))
        {
            Assert.DoesNotContain(events, line => line.Contains(secret, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void WhatCouldNotBeSentGoesOutTheNextTime()
    {
        _bench.ArriveAtHome();
        _bench.Pass(15);
        _bench.Control("answer /sdk/collector 503");
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", "kept", "button");
        SendAll();
        _bench.Pass(60);
        _bench.Restart("MasterScene");
        _bench.Control("heal");
        Assert.DoesNotContain("item_name=kept", _bench.Control("reported ux"), StringComparison.Ordinal);

        SendAll();
        Assert.Contains("item_name=kept", _bench.Control("reported ux"), StringComparison.Ordinal);
    }

    /// <summary>The game keeps its reports when it goes out of sight, and sends them when it is back.</summary>
    private void SendAll()
    {
        Loop.Pause(true);
        _bench.Step();
        Loop.Pause(false);
        _bench.Pass(1);
    }
}
