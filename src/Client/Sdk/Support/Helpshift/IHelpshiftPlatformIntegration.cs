/*
 * Sets the contract for reaching Helpshift: starting it, reading its settings, telling it who the
 * player is, opening help and describing the player's case. The unread count can be had in two
 * ways, as a return value or through a callback; the callback suits a library that gives the
 * number later, as IHelpshiftSdk does with its event.
 */
using System;

namespace Halvane;

/// <summary>All that the provider can do, by whatever way this device has to it.</summary>
public interface IHelpshiftPlatformIntegration
{
    void InitHelpshift();
    string GetHelpshiftAppId();
    string GetHelpshiftProductName();
    string GetHelpshiftApiKey();
    string GetHelpshiftDomain();
    string? GetPushOrigin();
    void RegisterPushToken(string token);
    void Login(string? userId);
    void LogOut();
    void ShowHelp();
    void ShowFAQ(string faqId);
    void ShowFAQSection(string sectionId);
    void StartSupportConversation();
    void AddCustomMetadata(string key, string? value);
    void RemoveCustomMetadata(string key);
    void AddTag(string tag);
    void RemoveTag(string tag);

    /// <summary>Counts from the next login on.</summary>
    void AddUserInfo(string? userName, string? userEmail);

    void AddCustomField(string fieldName, string fieldType, string fieldValue);
    void RemoveCustomField(string fieldName);
    void SetLanguage(string languageCode);
    void PauseInAppNotifications();
    void ResumeInAppNotifications();
    int GetCurrentUnreadMessageCount();
    void GetCurrentUnreadMessageCount(Action<int> callback);
}
