/*
 * Runs customer support through the provider's native library. InitHelpshift must come first,
 * since it installs the library and sets the event listener. Metadata, tags and custom fields are
 * only collected here, and ScreenOptions gathers them each time a screen is opened. User details
 * are kept likewise and handed over by Login. Events come back through HelpshiftEventService,
 * which also holds the unread count.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Halvane;

/// <summary>Shows the provider's own screens, each with all that is known of the player's case.</summary>
public class HelpshiftMobileIntegration(IHelpshiftConfig helpshiftConfig, HelpshiftEventService eventService, IHelpshiftSdk helpshiftSdk) : IHelpshiftPlatformIntegration
{
    const string PUSH_ORIGIN_KEY = "helpshift";

    /// <summary>
    /// Kept across logins, like the tags and custom fields, until an entry is overwritten or
    /// removed.
    /// </summary>
    readonly Dictionary<string, string?> _customMetadata = new();
    readonly HashSet<string> _tags = new();
    readonly Dictionary<string, object> _cifs = new();
    readonly Dictionary<string, string?> _userDetails = new();
    /// <summary>
    /// Lets LogOut be called at any time: the library hears of it only when someone is logged in.
    /// </summary>
    bool isLoggedIn;

    protected IHelpshiftConfig Config => helpshiftConfig;

    public virtual void InitHelpshift()
    {
        // The app id and the options come from virtual methods, so a platform's subclass can
        // change them without repeating the installation.
        helpshiftSdk.Install(GetHelpshiftAppId(), helpshiftConfig.HelpshiftDomain, CreateHelpshiftInstallConfig());
        helpshiftSdk.SetEventsListener(eventService);
    }

    public virtual string GetHelpshiftAppId() => helpshiftConfig.HelpshiftAppId;
    public string GetHelpshiftProductName() => helpshiftConfig.HelpshiftProductName;
    public string GetHelpshiftApiKey() => helpshiftConfig.HelpshiftApiKey;
    public string GetHelpshiftDomain() => helpshiftConfig.HelpshiftDomain;
    public string? GetPushOrigin() => PUSH_ORIGIN_KEY;
    public virtual void RegisterPushToken(string token) => helpshiftSdk.RegisterPushToken(token);

    public void Login(string? userId)
    {
        // Ends an earlier login first, so a second Login changes the player even if the caller
        // didn't log out.
        LogOut();
        _userDetails["userId"] = userId;
        // Sends name and email along with the id, so AddUserInfo should be called before Login.
        helpshiftSdk.Login(_userDetails);
        isLoggedIn = true;
    }

    public void LogOut()
    {
        if (isLoggedIn)
            helpshiftSdk.Logout();
        isLoggedIn = false;
    }

    public void ShowHelp() => helpshiftSdk.ShowFAQs(ScreenOptions());
    public void ShowFAQ(string faqId) => helpshiftSdk.ShowSingleFAQ(faqId, ScreenOptions());
    public void ShowFAQSection(string sectionId) => helpshiftSdk.ShowFAQSection(sectionId, ScreenOptions());
    public void StartSupportConversation() => helpshiftSdk.ShowConversation(ScreenOptions());

    /// <summary>
    /// Reaches the library with the next screen that is opened. A known key gets the new value.
    /// </summary>
    public void AddCustomMetadata(string key, string? value) => _customMetadata[key] = value;
    public void RemoveCustomMetadata(string key) => _customMetadata.Remove(key);
    public void AddTag(string tag) => _tags.Add(tag);
    public void RemoveTag(string tag) => _tags.Remove(tag);

    public void AddUserInfo(string? userName, string? userEmail)
    {
        Set("userName", userName);
        Set("userEmail", userEmail);

        void Set(string key, string? value)
        {
            // Null therefore removes the detail instead of sending an empty one.
            _userDetails.Remove(key);
            if (value != null)
                _userDetails[key] = value;
        }
    }

    /// <summary>
    /// A second call with the same name replaces both type and value.
    /// </summary>
    public void AddCustomField(string fieldName, string fieldType, string fieldValue) =>
        _cifs[fieldName] = new Dictionary<string, string> { ["fieldType"] = fieldType, ["fieldValue"] = fieldValue };

    public void RemoveCustomField(string fieldName) => _cifs.Remove(fieldName);
    public void SetLanguage(string languageCode) => helpshiftSdk.SetLanguage(languageCode);

    public virtual void PauseInAppNotifications()
    {
    }

    public virtual void ResumeInAppNotifications()
    {
    }

    /// <summary>
    /// The last count reported by an event; this doesn't ask the library for a newer one.
    /// </summary>
    public int GetCurrentUnreadMessageCount() => eventService.UnreadMessageCount;

    public void GetCurrentUnreadMessageCount(Action<int> callback)
    {
        // Set before the request, so that an answer which comes at once isn't missed. It replaces
        // the callback of an earlier call.
        eventService.OnMessageCountChange = callback;
        helpshiftSdk.RequestUnreadMessageCount(true);
    }

    /// <summary>
    /// Subclasses add their own options to this set, as the Android one does with the screen
    /// orientation.
    /// </summary>
    protected virtual Dictionary<string, object> CreateHelpshiftInstallConfig() => new()
    {
        ["enableInAppNotification"] = helpshiftConfig.EnableInAppNotification,
        ["enableLogging"] = helpshiftConfig.EnableLogging
    };

    /// <summary>
    /// Built anew for each screen, so changes made since the last one are included. Empty
    /// collections are left out altogether.
    /// </summary>
    Dictionary<string, object> ScreenOptions()
    {
        var options = new Dictionary<string, object>();
        if (_customMetadata.Count > 0)
            options["customMetadata"] = _customMetadata;
        if (_cifs.Count > 0)
            options["customIssueFields"] = _cifs;
        if (_tags.Count > 0)
            options["tags"] = _tags.ToArray();
        // Sent as the text "true", not as a boolean, and left out when privacy is off.
        if (helpshiftConfig.EnableFullPrivacy)
            options["fullPrivacy"] = "true";
        return options;
    }
}
