using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Halvane;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Errors on their way to the company that collects them.</summary>
public sealed class ErrorReportTests : EngineTest, IHalvaneWebRequestFactory
{
    readonly List<JObject> _reports = new();

    public ErrorReportTests()
    {
        SdkHosts.Partners = "http://partners";
        HalvaneServiceFactory.Register<IHalvaneWebRequestFactory>(this);
        HalvaneServiceFactory.Register<IEngineFacade>(new EngineFacade(HalvanePlatform.Instance));
        Bugsnag.Start(new BugsnagConfiguration("key")
        {
            AutoDetectErrors = true, NotifyLevel = LogKind.Error, BreadcrumbLogLevel = LogKind.Warning, MaximumBreadcrumbs = 2, UniqueLogsPeriod = TimeSpan.FromMinutes(1)
        });
    }

    [Fact]
    public void AnErrorIsReportedOnceWithWhatLedToIt()
    {
        Bugsnag.LeaveBreadcrumb("old", BreadcrumbType.Log, new() { ["message"] = "old" });
        Vantro.Engine.Log.Info("unimportant");
        Vantro.Engine.Log.Warning("first");
        Vantro.Engine.Log.Warning("second");
        Vantro.Engine.Log.Error("""broken {"session_id":"abc"}""");
        Vantro.Engine.Log.Error("""broken {"session_id":"abc"}""");
        Bugsnag.Notify(new InvalidOperationException("told"), report => report.Metadata["part"] = 7);
        Step(2);

        Assert.Equal(["broken {\"session_id\":***}", "told"], _reports.Select(report => (string)report["Message"]));
        Assert.Equal(["first", "second"], _reports[0]["Breadcrumbs"]!.Select(crumb => (string)crumb["Metadata"]!["message"]));
        Assert.Equal(7, (int)_reports[1]["Metadata"]!["part"]);
    }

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
        config.LoadCachedValues();
        Assert.Equal((50, LogKind.Error, true), (BugsnagRemoteConfig.BugsnagMaximumBreadcrumbs, BugsnagRemoteConfig.BugsnagNotifyLevel, BugsnagRemoteConfig.BugsnagAutoNotify));

        config.ClearCachedValues();
        config.LoadCachedValues();
        Assert.Equal((25, LogKind.Exception), (BugsnagRemoteConfig.BugsnagMaximumBreadcrumbs, BugsnagRemoteConfig.BugsnagNotifyLevel));
    }

    public override void Dispose()
    {
        Bugsnag.Stop();
        SdkHosts.Partners = "";
        HalvaneServiceFactoryRegistry.ShutDownAll();
        base.Dispose();
    }

    IHalvaneWebRequest IHalvaneWebRequestFactory.GetPostWebRequest(string url) => new Request(_reports);

    IHalvaneWebRequest IHalvaneWebRequestFactory.GetWebRequest(string url) => throw new NotSupportedException();

    sealed class Request(List<JObject> sent) : IHalvaneWebRequest, IWait
    {
        public bool isHttpError => false;
        public bool isNetworkError => false;
        public string url { get; set; }
        public int timeout { get; set; }
        public long responseCode => 200;
        public string method { get; set; }
        public string error => null;
        public byte[] uploadData { set => sent.Add(JObject.Parse(Encoding.UTF8.GetString(value))); }
        public byte[] Data => [];
        public string Text => "";
        bool IWait.KeepWaiting => false;

        public IWait SendWebRequest() => this;

        public void SetRequestHeader(string name, string value)
        {
        }

        public void Dispose()
        {
        }
    }
}
