/*
 * Offers help through web pages, for use where the provider's library is absent. Login and
 * SetLanguage only remember values, which AddressOf later puts into the address that Open follows.
 * Tags, metadata, custom fields and push tokens have nowhere to go on a web page, so those methods
 * do nothing.
 */
using System;

namespace Halvane;

/// <summary>Opens help pages in the player's browser. It knows no conversations: whoever wants one finds these pages too.</summary>
public class HelpshiftBrowserIntegration(IHelpshiftConfig helpshiftConfig, ICustomerSupportAnalytics customerSupportAnalytics) : IHelpshiftPlatformIntegration
{
    /// <summary>
    /// Empty until someone logs in; a null id is stored as empty too, so Escape never gets null
    /// from here.
    /// </summary>
    string _userId = "";
    /// <summary>
    /// Used for pages opened before SetLanguage has been called.
    /// </summary>
    string _language = HelpshiftLanguageCode.English;

    public string GetHelpshiftAppId() => helpshiftConfig.HelpshiftWebAppId;
    public string GetHelpshiftProductName() => helpshiftConfig.HelpshiftProductName;
    public string GetHelpshiftApiKey() => helpshiftConfig.HelpshiftApiKey;
    public string GetHelpshiftDomain() => helpshiftConfig.HelpshiftDomain;
    public string? GetPushOrigin() => null;
    public void Login(string? userId) => _userId = userId ?? "";
    public void SetLanguage(string languageCode) => _language = languageCode;

    public void ShowHelp() => Open("", "");
    public void ShowFAQ(string faqId) => Open("faq", faqId);
    public void ShowFAQSection(string sectionId) => Open("section", sectionId);
    public void StartSupportConversation() => ShowHelp();

    /// <summary>
    /// No count can be had from a web page, and -1 keeps that apart from zero unread messages.
    /// </summary>
    public int GetCurrentUnreadMessageCount() => -1;

    /// <summary>
    /// The callback isn't invoked, so callers mustn't wait for it.
    /// </summary>
    public void GetCurrentUnreadMessageCount(Action<int> callback)
    {
    }

    public void InitHelpshift()
    {
    }

    public void RegisterPushToken(string token)
    {
    }

    public void LogOut()
    {
    }

    public void AddCustomMetadata(string key, string? value)
    {
    }

    public void RemoveCustomMetadata(string key)
    {
    }

    public void AddTag(string tag)
    {
    }

    public void RemoveTag(string tag)
    {
    }

    public void AddUserInfo(string? userName, string? userEmail)
    {
    }

    public void AddCustomField(string fieldName, string fieldType, string fieldValue)
    {
    }

    public void RemoveCustomField(string fieldName)
    {
    }

    public void PauseInAppNotifications()
    {
    }

    public void ResumeInAppNotifications()
    {
    }

    /// <summary>The publisher's own page, or the game's place in the provider's help centre.</summary>
    internal string AddressOf(string kind, string id)
    {
        // An empty product name selects the publisher's page, which takes everything as query
        // parameters. For kind "faq" and id "12" it ends in &faqId=12.
        if (helpshiftConfig.HelpshiftProductName == "")
        {
            var page = $"{SdkHosts.Pages}/customer-support/?userId={Escape(_userId)}&appId={Escape(helpshiftConfig.HelpshiftWebAppId)}&lang={Escape(_language)}";
            return kind == "" ? page : $"{page}&{kind}Id={Escape(id)}";
        }

        // The help centre takes language, product and article as path segments instead: the same
        // call ends in faq/12. An empty kind gives the start page.
        var centre = $"{SdkHosts.HelpCentre}/hc/{Escape(_language)}/{Escape(helpshiftConfig.HelpshiftProductName)}/";
        return kind == "" ? centre : $"{centre}{kind}/{Escape(id)}";
    }

    /// <summary>
    /// Keeps characters such as &amp; or / in an id from being read as part of the address.
    /// </summary>
    static string Escape(string text) => Uri.EscapeDataString(text);

    void Open(string kind, string id)
    {
        OrvexApp.Follow(AddressOf(kind, id));
        // Opening a page counts as the start of a session; its end can't be seen from here.
        customerSupportAnalytics.TrackSessionBegin();
    }
}
