using System;
using System.Collections.Generic;
using System.Linq;
using Halvane;
using Vantro.Client.Tests.Core;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

public sealed class PackageTests : EngineTest
{
    public PackageTests() => CorePackage.Initialization();

    [Fact]
    public void PackagesAreSetUpByPriorityAndOneThatFailsStopsNoOther()
    {
        var order = new List<string>();
        foreach (var (priority, name) in new[] { (7001, "last"), (7000, "second"), (7000, "first"), (7000, "first") })
            HalvaneSdkPackageSetupRepository.RegisterPackage(new Package(priority, name, order));

        var errors = new List<string>();
        Action<Engine.LogKind, string, Exception> listen = (_, text, _) => errors.Add(text);
        Engine.Log.Received += listen;
        HalvaneSdkPackageSetupRepository.Init();
        HalvaneSdkPackageSetupRepository.AfterInit();
        Engine.Log.Received -= listen;
        Assert.Equal(["first", "second", "last", "after first", "after second", "after last"], order);
        Assert.Equal(["[HALVANE-SDK] Error while doing the init of second with error: broken"], errors);
        Assert.Contains("\"first\":\"1.0\"", HalvaneSdkPackageSetupRepository.GetPackages());
    }

    [Fact]
    public void ServicesAreMadeOnceUnlessTheyAreTransient()
    {
        Assert.False(HalvaneServiceFactory.ServiceExists<Thing>());
        Assert.Null(HalvaneServiceFactory.GetServiceIfExists<Thing>());
        Assert.Same(HalvaneServiceFactory.GetService<Thing>(), HalvaneServiceFactory.GetService<Thing>());

        HalvaneServiceFactory.Register<Thing, Thing>(isTransient: true);
        Assert.NotSame(HalvaneServiceFactory.GetService<Thing>(), HalvaneServiceFactory.GetService<Thing>());
        HalvaneServiceFactoryRegistry.ShutDownAll();
        Assert.False(HalvaneServiceFactory.ServiceExists<Thing>());
        Assert.ThrowsAny<Exception>(HalvaneServiceFactory.GetService<IServiceBehaviour>);
    }

    [Fact]
    public void LinksWaitUntilTheGameIsReadyAndComeInTheirOrder()
    {
        var platform = HalvanePlatform.Instance;
        var links = new List<string?>();
        platform.HandleNativeOpenUrl("drevan://one");
        platform.HandleNativeOpenUrl("no link");
        platform.SetReadyForDeepLinks();
        Assert.Empty(links);

        platform.OnDeepLinkRequested += link => links.Add(link?.Host);
        platform.SetReadyForDeepLinks();
        platform.HandleNativeOpenUrl("drevan://two");
        Assert.Equal(["one", null, "two"], links);
    }

    [Fact]
    public void EachQuestionForAPermissionGetsItsOwnAnswer()
    {
        NativeLayer.Denies = true;
        var answers = new List<string>();
        var platform = HalvanePlatform.Instance;
        platform.RequestPermission(DangerousAndroidPermission.CAMERA, null, null, _ => answers.Add("no camera"));
        platform.RequestPermission(DangerousAndroidPermission.RECORD_AUDIO, null, null, _ => answers.Add("no sound"));
        Assert.Empty(answers);
        Step();
        Assert.Equal(["no camera", "no sound"], answers);

        NativeLayer.Denies = false;
        platform.RequestPermission(DangerousAndroidPermission.CAMERA, answers.Add, null, null);
        Assert.Equal("CAMERA", answers.Last());
    }

    [Theory]
    [InlineData(BackOffStrategies.Exponential, 0, 2)]
    [InlineData(BackOffStrategies.Exponential, 1, 5.4365637)]
    [InlineData(BackOffStrategies.Linear, 2, 6)]
    [InlineData(BackOffStrategies.Polinomial, 2, 16)]
    [InlineData(BackOffStrategies.Exponential, 9, 60)]
    public void TheWaitBeforeAnotherTryGrowsUpToALimit(BackOffStrategies strategy, int attempt, double seconds)
    {
        var policy = new RetryBuilder(new RandomGenerator()).WithBaseDelay(TimeSpan.FromSeconds(2)).WithExponent(2).WithMaxRetries(3)
            .WithMaxDelay(TimeSpan.FromMinutes(1)).WithRetryPolicyStrategy(strategy).Build();
        Assert.Equal(seconds, policy.DelayTime(attempt).TotalSeconds, 4);
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(policy.ShouldRetry));
    }

    [Fact]
    public void FactsFitIntoAnAddress()
    {
        Assert.Equal("sam+sung%c3%a9%2f", NativeInfo.Escape("sam sungé/", true));
        Assert.Equal("11", NativeInfo.ShortVersion("Android OS 11 / API-30"));
        Assert.Equal("Debian 13", NativeInfo.ShortVersion("Debian 13"));
    }

    sealed class Thing;

    sealed class Package(int priority, string name, List<string> order) : GenericSdkPackageSetup(new HalvaneSdkPackage(priority, "", name, "1.0"))
    {
        public override void Init()
        {
            order.Add(name);
            if (name == "second")
                throw new InvalidOperationException("broken");
        }

        public override void AfterInit() => order.Add("after " + name);
    }
}
