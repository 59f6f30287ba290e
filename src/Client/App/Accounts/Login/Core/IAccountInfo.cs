namespace Vantro.Engine.Login.Core;

/// <summary>The account of one login: who the player is, the sessions, and the credentials.</summary>
public interface IAccountInfo
{
    string MasterAccountId { get; }
    string InstanceAccountId { get; }
    int ServerInstanceId { get; }
    string MasterSessionId { get; }
    string InstanceSessionId { get; }
    object? ExtraPayload { get; }
    string AuthSource { get; }
    string LanguageCode { get; }
    bool PreventAssociation { get; }
    string UserId { get; }
    string UserDisplayName { get; }
    string Email { get; }
    string Password { get; }
    string AdHocUsername { get; }
    string AdHocPassword { get; }

    /// <summary>The server that a new account was chosen to begin on; 0 when none was.</summary>
    int ManualServerInstanceId { get; set; }

    /// <summary>Clears all but the chosen server.</summary>
    void Reset();

    /// <summary>Clears who the player is, but not where the credentials come from.</summary>
    void ResetUserDataOnly();

    /// <summary>Tells of the account, but never a credential.</summary>
    string ToString(bool pretty);
}
