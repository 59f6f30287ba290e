/*
 * Keeps what the server has told about two accounts in a primary and a secondary slot, and answers
 * questions about ids and sessions from there. The request methods fill the slots. Getters without
 * a setPrimary parameter read the primary one. The getters for ids read Combined after a compact
 * login; before it they read the separate sessions and the active entry of the account list, which
 * is null until SetActiveInstanceAccount or its index version has chosen one.
 */
namespace Vantro.OrvexPlatform.Services;

/// <summary>
/// Signs the player in and holds who the player is: the master account, one a person, and the instance account, one a server,
/// each with its session.
/// </summary>
public partial class AccountService : BasePlatformService, IAccountService
{
    /// <summary>
    /// Stands for no active account, no known server and no heartbeat interval yet.
    /// </summary>
    const int None = -1;

    readonly AccountSlot _primary = new();
    readonly AccountSlot _secondary = new();

    /// <summary>One reply told all ids at once, so they are read from there.</summary>
    bool _useCompactEndpoint;

    public AccountService(ServerContext ctx, string product) : base(ctx, product)
    {
    }

    public bool Authenticated => !string.IsNullOrEmpty(GetMasterSessionId());

    /// <summary>What a new master account begins with.</summary>
    public class NewAccountDetails
    {
        public AccountModel? Account { get; set; }
        public ExtraDataModel? ExtraData { get; set; }
    }

    public string GetMasterSessionId() =>
        (_useCompactEndpoint ? _primary.Combined?.MasterSessionId : _primary.MasterSession?.MasterSessionId) ?? "";

    public string GetMasterAccountId() =>
        (_useCompactEndpoint ? _primary.Combined?.AccountModel?.MasterAccountId : _primary.MasterSession?.MasterAccountId) ?? "";

    public string GetInstanceAccountId() => GetInstanceAccount(true)?.InstanceAccountId ?? "";

    public string GetInstanceSessionId() =>
        (_useCompactEndpoint ? _primary.Combined?.InstanceSessionId : _primary.InstanceSession?.InstanceSessionId) ?? "";

    /// <summary>
    /// Compact mode has just the one account and pays no heed to ActiveIndex; otherwise null comes
    /// back until a valid index is set.
    /// </summary>
    public AccountModel? GetInstanceAccount(bool setPrimary) =>
        _useCompactEndpoint ? Slot(setPrimary).Combined?.AccountModel : Slot(setPrimary).ActiveAccount;

    public int GetHomeServerInstanceId() => GetInstanceAccount(true)?.InstanceId ?? None;
    public int GetCurrentServerInstanceId() => GetInstanceAccount(true)?.CurrentInstanceId ?? None;
    /// <summary>
    /// Polled transfer states aren't kept in InstanceSession and don't show here; without a session
    /// the result is 0.
    /// </summary>
    public int GetServerTransferStatus() => _primary.InstanceSession?.ServerTransferStatusCode ?? 0;
    public string? GetCountryCode() => GetInstanceAccount(true)?.CountryCode;

    public CombinedAccountModel? GetCombinedAccountData(bool setPrimary) => Slot(setPrimary).Combined;
    public CombinedAccountModel? GetAccountData(bool setPrimary) => GetCombinedAccountData(setPrimary);
    public MasterSessionModel? GetMasterSession(bool setPrimary) => Slot(setPrimary).MasterSession;
    public InstanceSessionModel? GetInstanceSession(bool setPrimary) => Slot(setPrimary).InstanceSession;
    public InstanceAccountList? GetInstanceAccountList(bool setPrimary) => Slot(setPrimary).InstanceAccounts;

    public void SetActiveInstanceAccountIndex(int index, bool setPrimary) => Slot(setPrimary).ActiveIndex = index;

    /// <summary>
    /// FindIndex gives -1 for an account that isn't in the list, the same as None, so an unknown
    /// account or a missing list clears the choice.
    /// </summary>
    public void SetActiveInstanceAccount(AccountModel account, bool setPrimary) =>
        SetActiveInstanceAccountIndex(Slot(setPrimary).InstanceAccounts?.Accounts?.FindIndex(other => other == account) ?? None, setPrimary);

    /// <summary>
    /// The base constructor calls this, so it must not count on anything set in this class's
    /// constructor body.
    /// </summary>
    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.ACCOUNTS_URL_KEY;

    public override void Stop() => StopHeartbeat();

    AccountSlot Slot(bool primary) => primary ? _primary : _secondary;

    /// <summary>What the server has told about one account.</summary>
    sealed class AccountSlot
    {
        public AccountModel? NewAccount;
        public MasterSessionModel? MasterSession;
        public AccountModel? NewInstanceAccount;
        public InstanceSessionModel? InstanceSession;
        public InstanceAccountList? InstanceAccounts;
        public AuthMethodList? AuthMethods;
        public CombinedAccountModel? Combined;
        public int ActiveIndex = None;

        /// <summary>
        /// With two accounts, 0 and 1 are valid; 2 or None gives null instead of an exception, as
        /// does a list not yet loaded.
        /// </summary>
        public AccountModel? ActiveAccount =>
            InstanceAccounts?.Accounts is { } accounts && ActiveIndex >= 0 && ActiveIndex < accounts.Count ? accounts[ActiveIndex] : null;
    }
}
