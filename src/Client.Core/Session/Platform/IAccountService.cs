namespace Vantro.OrvexPlatform.Services;

/// <summary>
/// Who the player is, and the requests that change it. There are two slots: the signed-in account, called primary, and one to
/// look at another account without disturbing it.
/// </summary>
public interface IAccountService
{
    bool Authenticated { get; }
    CombinedAccountModel? GetCombinedAccountData(bool setPrimary);

    void RequestLoginExistingAccount(string platform, string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, string partnerId, CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary);

    void RequestLoginCreateAccount(string platform, string authProvider, string authToken, string adhocUsername, string adhocPassword,
        string email, string password, string username, string languageCode, int instanceId, string partnerId, string referrer, string campaign,
        CallbackContainer<CombinedAccountModel?> callbacks, bool setPrimary, string? requestId = null);

    void CreateNewAccount(string method, int instanceId, string email, string username, string password, string nickname, string language,
        string auth_device, bool forceUnique, bool noAckToS, CallbackContainer<AccountService.NewAccountDetails> callbacks, bool setPrimary);

    void CreateInstanceAccount(string masterAccountId, string masterSessionId, int instanceId, string language, string nickname, bool forceUnique,
        CallbackContainer<AccountModel?> callbacks, bool setPrimary);

    void CreateMasterSessionId(string method, string username, string password, string partnerTrackingName, string partnerTrackingId,
        string? authDevice, CallbackContainer<MasterSessionModel?> callbacks, bool setPrimary);

    void CreateInstanceSessionId(string masterSessionId, string instanceAccountId, CallbackContainer<InstanceSessionModel?> callbacks,
        bool pollServerTransferStatus, bool setPrimary);

    void AcknowledgeTermsOfService(CallbackContainer<int> callbacks);
    void StartServerTransfer(uint serverInstanceId, CallbackContainer<int> callbacks);
    void StartTemporaryServerTransfer(uint serverInstanceId, string tournamentId, CallbackContainer<int> callbacks);
    void StartRecallToHomeServerTransfer(CallbackContainer<int> callbacks);
    void PollServerTransferProgress(CallbackContainer<int> callbacks);
    void SetAccountName(string languageCode, string newName, CallbackContainer<int> callbacks);
    void SetAccountLanguage(string languageCode, CallbackContainer<int> callbacks);
    void AddAuthMethodToAccount(string masterId, string sessionId, string username, string password, string source, CallbackContainer<int> callbacks);
    void RemoveAuthMethodFromAccount(string masterId, string sessionId, string username, string method, CallbackContainer<int> callbacks);
    void GetAuthMethodsForAccount(string masterId, string sessionId, CallbackContainer<AuthMethodList?> callbacks, bool setPrimary);

    void SwapAuthMethodToAccount(string sourceMasterId, string sourceSessionId, string authSource, string username, string password,
        string targetSessionId, CallbackContainer<int> callbacks);

    void GetInstanceAccounts(string masterAccountId, string masterSessionId, CallbackContainer<InstanceAccountList?> callbacks, bool setPrimary);
    string GetMasterAccountId();
    string GetMasterSessionId();
    string GetInstanceAccountId();
    int GetHomeServerInstanceId();
    int GetCurrentServerInstanceId();
    int GetServerTransferStatus();
    string GetInstanceSessionId();
    string? GetCountryCode();
    AccountModel? GetInstanceAccount(bool setPrimary);
    InstanceAccountList? GetInstanceAccountList(bool setPrimary);
    void PostCustomVantroEvent(string payload);
    void SetActiveInstanceAccountIndex(int index, bool setPrimary);
    void SetActiveInstanceAccount(AccountModel account, bool setPrimary);
}
