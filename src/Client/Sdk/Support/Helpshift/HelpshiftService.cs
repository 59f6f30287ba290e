/*
 * Joins customer support to one platform integration, native or browser, and passes nearly every
 * call straight to it. Its own work is in Init, which sets up the integration and keeps its
 * language in step with the game's locale. Init must run before the other calls, as
 * CustomerSupportServiceBehaviour ensures in its Start.
 */
using System;

namespace Halvane;

public class HelpshiftService(IHelpshiftPlatformIntegration helpshiftPlatformIntegration) : ICustomerSupportService
{
    /// <summary>Makes it speak the language of the game.</summary>
    public void Init()
    {
        // Must come before Follow, which may at once pass a language to the library installed
        // here.
        helpshiftPlatformIntegration.InitHelpshift();
        var game = HalvaneServiceFactory.GetService<GameLocaleProvider>();
        // Each call of Init subscribes again, so it should run once.
        game.OnGameLocaleChanged += Follow;
        // The locale may not be known yet; the subscription then sets the language when it is.
        if (game.GameLocale != null)
            Follow(game.GameLocale);

        // Keeps only what stands before the first underscore: en_US gives en, and a locale without
        // one is passed whole.
        void Follow(string locale) => SetLanguage(locale.Split('_')[0]);
    }

    public void RegisterPushToken(string token) => helpshiftPlatformIntegration.RegisterPushToken(token);
    public string? GetPushOrigin() => helpshiftPlatformIntegration.GetPushOrigin();
    public void Login(string? userId) => helpshiftPlatformIntegration.Login(userId);
    public void LogOut() => helpshiftPlatformIntegration.LogOut();
    public void ShowHelp() => helpshiftPlatformIntegration.ShowHelp();
    public void StartSupportConversation() => helpshiftPlatformIntegration.StartSupportConversation();
    public void AddCustomMetadata(string key, string? value) => helpshiftPlatformIntegration.AddCustomMetadata(key, value);
    public void ShowFAQ(string faqId) => helpshiftPlatformIntegration.ShowFAQ(faqId);
    public void ShowFAQSection(string sectionId) => helpshiftPlatformIntegration.ShowFAQSection(sectionId);
    public void RemoveCustomMetadata(string key) => helpshiftPlatformIntegration.RemoveCustomMetadata(key);
    public void AddTag(string tag) => helpshiftPlatformIntegration.AddTag(tag);
    public void RemoveTag(string tag) => helpshiftPlatformIntegration.RemoveTag(tag);
    public void AddUserInfo(string? userName, string? userEmail) => helpshiftPlatformIntegration.AddUserInfo(userName, userEmail);

    public void AddCustomField(string fieldName, string fieldType, string fieldValue) =>
        helpshiftPlatformIntegration.AddCustomField(fieldName, fieldType, fieldValue);

    public void RemoveCustomField(string fieldName) => helpshiftPlatformIntegration.RemoveCustomField(fieldName);
    /// <summary>
    /// The answer depends on the integration: the native one gives the last reported count, the
    /// browser one -1.
    /// </summary>
    public int GetPendingNotificationsCount() => helpshiftPlatformIntegration.GetCurrentUnreadMessageCount();
    /// <summary>
    /// The native integration answers when the library reports a count; the browser one doesn't
    /// call back.
    /// </summary>
    public void GetPendingNotificationsCountAsync(Action<int> callback) => helpshiftPlatformIntegration.GetCurrentUnreadMessageCount(callback);
    /// <summary>
    /// Passed on unchanged, and replaced when the game's locale next changes.
    /// </summary>
    public void SetLanguage(string languageCode) => helpshiftPlatformIntegration.SetLanguage(languageCode);

    /// <summary>
    /// Neither integration needs to hear of pause, focus or quit, so these three do nothing.
    /// </summary>
    public void OnApplicationPause(bool paused)
    {
    }

    public void OnApplicationFocus(bool hasFocus)
    {
    }

    public void OnApplicationQuit()
    {
    }
}
