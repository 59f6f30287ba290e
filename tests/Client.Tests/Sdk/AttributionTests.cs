/*
 * Checks which events the attribution service sends when the player or the device token changes.
 * The constructor replaces web, engine and packaged configuration through static registries, and
 * Dispose has to undo this for the tests that follow.
 */
using System.Linq;
using Halvane;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

public sealed class AttributionTests : EngineTest
{
    readonly FakeWeb _web = new();

    public AttributionTests()
    {
        SdkHosts.Partners = "http://partners";
        HalvaneServiceFactory.Register<IHalvaneWebRequestFactory>(_web);
        HalvaneServiceFactory.Register<IEngineFacade>(new EngineFacade(HalvanePlatform.Instance));
        // Answers only for AdjustConfig. The tokens are plain words, so the events below can be
        // told apart by them.
        PackagedResources.Source = static (_, type) =>
        {
            if (type != typeof(AdjustConfig))
                return null;
            var config = SettingsAsset.Create<AdjustConfig>();
            config.Load("", new JObject { ["AdjustAndroidAppToken"] = "app", ["AdjustAndroidSetPropsToken"] = "device", ["AdjustAndroidSetUserIdToken"] = "player" });
            return config;
        };
        // Must come after the source is set, as the configuration is read from there.
        AdjustConfig.GetConfig(true);
    }

    [Fact]
    public void EachChangeOfThePlayerIsToldOnce()
    {
        var provider = new AdjustAttributionApi(new AdjustAttributionConfig());
        // Set before the start, so it causes no event.
        provider.SetUserId("early");
        provider.StartInternalApi();
        foreach (var player in new[] { "a", "a", "", "b", "a" })
            provider.SetUserId(player);
        provider.SetDeviceToken("x y");
        Step(2);

        var events = _web.Posted.Where(post => (string?)post["what"] == "event").Select(post => post["about"]).ToArray();
        // A repeated player is not told again, but a return to an earlier one is. The device event
        // carries the current player, and the space in its token arrives as a plus.
        Assert.Equal(["player a ", "player b ", "player a ", "device a x+y"],
            events.Select(told => $"{told!["eventToken"]} {told["parameters"]!["user_id"]} {told["parameters"]!["device_token"]}"));
    }

    public override void Dispose()
    {
        SdkHosts.Partners = "";
        PackagedResources.Source = null;
        // Reads again after the source is gone, so the configuration of this test does not stay
        // behind.
        AdjustConfig.GetConfig(true);
        HalvaneServiceFactoryRegistry.ShutDownAll();
        base.Dispose();
    }
}
