/*
 * Checks what the error reporter sends, to a fake web that keeps each post. The constructor
 * registers the services first and then starts the static reporter. Tests log, notify or move the
 * frame time, then step the engine so that the posts go out. As reporter, hosts and registry are
 * static, Dispose has to reset them.
 */
using System;
using System.Linq;
using Halvane;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Errors on their way to the company that collects them.</summary>
public sealed class ErrorReportTests : EngineTest
{
    readonly FakeWeb _web = new();

    public ErrorReportTests()
    {
        SdkHosts.Partners = "http://partners";
        HalvaneServiceFactory.Register<IHalvaneWebRequestFactory>(_web);
        HalvaneServiceFactory.Register<IEngineFacade>(new EngineFacade(HalvanePlatform.Instance));
        // The limits are small on purpose: two breadcrumbs let the third push one out, and within
        // a minute an equal log counts as a repetition.
        Bugsnag.Start(new BugsnagConfiguration("key")
        {
            AutoDetectErrors = true, NotifyLevel = LogKind.Error, BreadcrumbLogLevel = LogKind.Warning, MaximumBreadcrumbs = 2, UniqueLogsPeriod = TimeSpan.FromMinutes(1)
        });
    }

    [Fact]
    public void AnErrorIsReportedOnceWithWhatLedToIt()
    {
        Bugsnag.LeaveBreadcrumb("old", BreadcrumbType.Log, new() { ["message"] = "old" });
        // Lies below the breadcrumb level of Warning, so it leaves no trace.
        Vantro.Engine.Log.Info("unimportant");
        Vantro.Engine.Log.Warning("first");
        Vantro.Engine.Log.Warning("second");
        Vantro.Engine.Log.Error("""broken {"session_id":"abc"}""");
        // The same text within the minute is not sent again. The session id is masked in the
        // report.
        Vantro.Engine.Log.Error("""broken {"session_id":"abc"}""");
        Bugsnag.Notify(new InvalidOperationException("told"), report => report.Metadata["part"] = 7);
        Step(2);

        Assert.Equal(["broken {\"session_id\":***}", "told"], _web.Posted.Select(report => (string?)report["Message"]));
        // "old" was the first of three breadcrumbs and had to make room.
        Assert.Equal(["first", "second"], _web.Posted[0]["Breadcrumbs"]!.Select(crumb => (string?)crumb["Metadata"]!["message"]));
        Assert.Equal(7, (int?)_web.Posted[1]["Metadata"]!["part"]);
    }

    [Fact]
    public void WhatEndedTheGameIsReportedAtItsNextStartAndAStandstillAtOnce()
    {
        Bugsnag.LeaveBreadcrumb("last", BreadcrumbType.Log, new() { ["message"] = "last" });
        // Stores the error without sending it; the next start does that.
        Bugsnag.Keep(new InvalidOperationException("""gone {"session_id":"abc"}"""));
        var configuration = new BugsnagConfiguration("key") { AutoDetectErrors = true, AutoDetectAnrs = true, AutoTrackSessions = true, NotifyLevel = LogKind.Error };
        Bugsnag.Start(configuration);
        // A second start must not report the kept error again: it appears once, between two posts
        // without a message.
        Bugsnag.Start(configuration);
        Step(2);
        Assert.Equal([null, "gone {\"session_id\":***}", null], _web.Posted.Select(report => (string?)report["Message"]));
        Assert.NotNull(_web.Posted[0]["Session"]);
        // The breadcrumb was left before the start and still has to come with the kept error.
        Assert.Equal("last", (string?)_web.Posted[1]["Breadcrumbs"]![0]!["Name"]);

        Bugsnag.TakeFrame(Clock.RealTime + 1);
        // The frames lie 19 s apart, which counts as a standstill and is sent without a new start.
        Bugsnag.TakeFrame(Clock.RealTime + 20);
        Step(2);
        Assert.Equal(4, _web.Posted.Count);
        Assert.Equal("Standstill", (string?)_web.Posted[3]["Type"]);
    }

    /// <summary>
    /// Bit 3 alone stands for Log. Null and an empty list are different answers: a mask of 0 gives
    /// a list without types, whereas -1 and 255 give null.
    /// </summary>
    [Theory]
    [InlineData(-1, null)]
    [InlineData(255, null)]
    [InlineData(8, "Log")]
    [InlineData(0, "")]
    public void AMaskLeavesBreadcrumbsOut(int mask, string left) =>
        Assert.Equal(left, BugsnagReporter.GetEnabledBreadcrumbTypes(mask) is { } types ? string.Join(' ', types) : null);

    [Fact]
    public void ThePublisherChangesOnlyWhatHeNames()
    {
        var config = new BugsnagRemoteConfig(SettingsAsset.Create<BugsnagConfig>());
        config.ProcessRemoteConfig(JObject.Parse("""{"error_reporter":{"bugsnag":{"bugsnag_max_breadcrumbs":50,"bugsnag_notify_level":"error"}}}"""));
        config.StoreValues();
        // Loads what was just stored, so the values have gone through the cache. AutoNotify is not
        // named in the JSON and keeps its default.
        config.LoadCachedValues();
        Assert.Equal((50, LogKind.Error, true), (BugsnagRemoteConfig.BugsnagMaximumBreadcrumbs, BugsnagRemoteConfig.BugsnagNotifyLevel, BugsnagRemoteConfig.BugsnagAutoNotify));

        config.ClearCachedValues();
        // With the cache cleared, loading has to bring back the defaults, not leave 50 and Error
        // in the static properties.
        config.LoadCachedValues();
        Assert.Equal((25, LogKind.Exception), (BugsnagRemoteConfig.BugsnagMaximumBreadcrumbs, BugsnagRemoteConfig.BugsnagNotifyLevel));
    }

    public override void Dispose()
    {
        // Stops the reporter while the services it was started with are still registered.
        Bugsnag.Stop();
        SdkHosts.Partners = "";
        HalvaneServiceFactoryRegistry.ShutDownAll();
        base.Dispose();
    }
}
