using System.Collections.Generic;
using Halvane;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Help for players, with a provider whose library only notes down what it is asked for.</summary>
public sealed class SupportTests : EngineTest, IHelpshiftSdk
{
    readonly List<string> _calls = new();
    readonly HelpshiftConfig _config = SettingsAsset.Create<HelpshiftConfig>();
    readonly HelpshiftEventService _events = new(new GenericCustomerSupportAnalytics());

    [Fact]
    public void TheProviderFollowsWhoPlays()
    {
        var user = new UserIdProvider();
        user.UserIdChanged("first");
        var service = new HelpshiftService(new HelpshiftAndroidIntegration(_config, _events, this));
        new CustomerSupportServiceBehaviour(new EngineFacade(HalvanePlatform.Instance), null, service, user).Start();
        user.UserIdChanged("second");
        service.AddTag("a");
        service.AddTag("a");
        service.ShowHelp();

        Assert.Equal(
            ["install", "login first", "logout", "login second", """help {"customMetadata":{"user_id":"second"},"tags":["a"]}"""], _calls);
    }

    [Fact]
    public void UnreadMessagesAreCounted()
    {
        var integration = new HelpshiftMobileIntegration(_config, _events, this);
        var told = 0;
        integration.GetCurrentUnreadMessageCount(count => told = count);
        _events.HandleHelpshiftEvent("receivedUnreadMessageCount", new() { ["count"] = "3" });
        _events.HandleHelpshiftEvent("receivedUnreadMessageCount", new() { ["count"] = "many" });
        Assert.Equal((3, 3), (told, integration.GetCurrentUnreadMessageCount()));
    }

    [Theory]
    [InlineData("", "http://pages/customer-support/?userId=a%20b&appId=web&lang=de&faqId=1%2F2")]
    [InlineData("game", "http://centre/hc/de/game/faq/1%2F2")]
    public void ABrowserFindsThePage(string product, string address)
    {
        (SdkHosts.Pages, SdkHosts.HelpCentre) = ("http://pages", "http://centre");
        _config.Load("", new JObject { ["HelpshiftWebAppId"] = "web", ["HelpshiftProductName"] = product });
        var browser = new HelpshiftBrowserIntegration(_config, new GenericCustomerSupportAnalytics());
        browser.Login("a b");
        browser.SetLanguage(HelpshiftLanguageCode.German);
        Assert.Equal(address, browser.AddressOf("faq", "1/2"));
    }

    [Fact]
    public void HelpSpeaksTheLanguageOfTheGame()
    {
        var browser = new HelpshiftBrowserIntegration(_config, new GenericCustomerSupportAnalytics());
        var game = HalvaneServiceFactory.GetService<GameLocaleProvider>();
        game.GameLocaleChanged("de_DE");
        new HelpshiftService(browser).Init();
        Assert.EndsWith("&lang=de", browser.AddressOf("", ""));
        game.GameLocaleChanged("pt_BR");
        Assert.EndsWith("&lang=pt", browser.AddressOf("", ""));
    }

    public override void Dispose()
    {
        HalvaneServiceFactoryRegistry.ShutDownAll();
        (SdkHosts.Pages, SdkHosts.HelpCentre) = ("", "");
        base.Dispose();
    }

    void IHelpshiftSdk.Install(string platformId, string domain, Dictionary<string, object> options) => _calls.Add("install");

    void IHelpshiftSdk.SetEventsListener(HelpshiftEventService listener)
    {
    }

    void IHelpshiftSdk.RegisterPushToken(string token) => _calls.Add("token " + token);
    void IHelpshiftSdk.Login(Dictionary<string, string?> userDetails) => _calls.Add("login " + userDetails["userId"]);
    void IHelpshiftSdk.Logout() => _calls.Add("logout");
    void IHelpshiftSdk.ShowFAQs(Dictionary<string, object> config) => _calls.Add("help " + JsonConvert.SerializeObject(config));

    void IHelpshiftSdk.ShowSingleFAQ(string faqId, Dictionary<string, object> config)
    {
    }

    void IHelpshiftSdk.ShowFAQSection(string sectionId, Dictionary<string, object> config)
    {
    }

    void IHelpshiftSdk.ShowConversation(Dictionary<string, object> config)
    {
    }

    void IHelpshiftSdk.SetLanguage(string languageCode)
    {
    }

    void IHelpshiftSdk.RequestUnreadMessageCount(bool fromServer)
    {
    }
}
