using System;

namespace Vantro.Engine.Login.Core;

/// <summary>
/// The requests of one login. What they need they take from the record and the platform of its authentication service; the flag
/// chooses the slot of the signed-in account or the other one.
/// </summary>
public interface IAccountServiceAdapter
{
    IAuthenticationService AuthenticationService { get; }
    bool IsStackInMaintenanceMode { get; }
    bool IsInstanceInMaintenanceMode { get; }
    DateTime MaintenanceModeEndTime { get; }
    string PrivacyPolicyUrl { get; }
    string TermsOfServiceUrl { get; }
    string ReassociationUserId { set; }
    string ReassociationPassword { set; }

    void CheckMaintenance(Action<GSError?> callback);
    void SetActiveInstanceAccount(AccountModel accountDetails, bool isPrimary);
    void RequestLoginExistingAccount(CallbackContainer<CombinedAccountModel?> callback, bool isPrimary);
    void RequestLoginCreateAccount(CallbackContainer<CombinedAccountModel?> callback, bool isPrimary);
    void CreateMasterSession(CallbackContainer<MasterSessionModel?> callback, bool isPrimary);

    /// <param name="accountInfoManualServerInstanceId">Below 1 the server chooses.</param>
    void CreateNewMasterAccount(CallbackContainer<AccountService.NewAccountDetails> callback, bool isPrimary, int accountInfoManualServerInstanceId);

    void GetAuthenticationMethods(string masterAccount, string masterSession, CallbackContainer<AuthMethodList?> callback, bool isPrimary);
    void AssociateAccountToMasterAccount(string loggedInMasterAccountId, string loggedInMasterSessionId, CallbackContainer<int> callback);
    void ReAssociateAuthToMasterAccount(string loggedInMasterSessionId, CallbackContainer<int> callback);
    void GetInstanceAccounts(CallbackContainer<InstanceAccountList?> callback, bool isPrimary);
    void CreateInstanceAccount(CallbackContainer<AccountModel?> callback, bool isPrimary);
    void CreateInstanceSession(CallbackContainer<InstanceSessionModel?> callback, bool isPrimary);
}
