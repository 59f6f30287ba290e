using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login.Core;

/// <summary>Holds the platform, the order in which others follow, and the account record of one login.</summary>
public interface IAuthenticationService : IAuthenticationMigration
{
    ILoginAdapter LoginAdapter { get; }
    IAuthenticationPlatform AuthenticationPlatform { get; }
    IAccountInfo AccountInfo { get; }

    /// <summary>False when there is no other kind left to try.</summary>
    bool ChangeToNextPlatform();

    void SetAuthenticationPlatform(IAuthenticationPlatform newPlatform, bool saveSelection);
    bool AnalyticsEnabled { get; }
    void PostEvent(string eventName, Dictionary<string, object?>? parameters);

    /// <summary>A platform that fails is reported, and none tried after it.</summary>
    bool DontExecuteNextPlatformType { get; set; }

    void CopyAccountInfoToPlatform();

    /// <summary>The player's choice.</summary>
    string SavedAuthenticationName { set; }

    LoginType LoginType { get; }

    /// <summary>Calls back once, with null when the record holds the player's identity.</summary>
    void Authenticate(Action<GSError?> resultCallback);

    void SetInstanceSessionId(string instanceSessionId);
    void SetAccountDetails(string userDisplayName, string masterAccountId, string instanceAccountId, int instanceServerId);
    void SetAdhocCredentials(string adhocUsername, string adhocPassword);
    void SetMasterAccountDetails(string masterAccountId, string masterSessionId);
    void SetSessionDetails(string masterSessionId, string instanceSessionId, object extraPayload);
}
