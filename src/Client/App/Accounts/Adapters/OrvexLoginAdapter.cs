using System;

namespace Vantro.Orvex.Accounts;

/// <summary>What the login needs of the game, and what the player typed in.</summary>
public class OrvexLoginAdapter : ILoginAdapter
{
    readonly AccountInfo _userDefinedAccountDetails;

    public OrvexLoginAdapter(ILoggerAdapter loggerAdapter) : this(new AccountInfo(), loggerAdapter)
    {
    }

    public OrvexLoginAdapter(AccountInfo accountInfo, ILoggerAdapter loggerAdapter)
    {
        _userDefinedAccountDetails = new AccountInfo(accountInfo);
        LoggerAdapter = loggerAdapter;
        CoroutineAdapter = new OrvexCoroutineAdapter(Hub.Coroutine);
        ProgressAdapter = new ProgressAdapter(loggerAdapter);
        UserPrefsAdapter = new UserPrefsAdapter();
        AnalyticsAdapter = new OrvexAnalyticsAdapter();
        GlobalLoginConfiguration = PackagedResources.Require<GlobalAuthenticationConfigurationSO>(GlobalAuthenticationConfigurationSO.ResourcePath);
    }

    public IAccountInfo UserDefinedAccountDetails => _userDefinedAccountDetails;
    public Action<IAuthenticationPlatform>? OnAuthenticationPlatformChanged { get; set; }
    public ICoroutineAdapter CoroutineAdapter { get; }
    public ILoggerAdapter LoggerAdapter { get; set; }
    public IProgressAdapter ProgressAdapter { get; set; }
    public IAnalyticsAdapter AnalyticsAdapter { get; set; }
    public IUserPrefsAdapter UserPrefsAdapter { get; set; }
    public IGlobalLoginConfiguration GlobalLoginConfiguration { get; set; }
    public bool RestartRequired { get; set; }

    public string UserDefinedUserId
    {
        get => _userDefinedAccountDetails.UserId;
        set => _userDefinedAccountDetails.UserId = value;
    }

    public string UserDefinedPassword
    {
        get => _userDefinedAccountDetails.Password;
        set => _userDefinedAccountDetails.Password = value;
    }

    public int UserDefinedServerInstance
    {
        get => _userDefinedAccountDetails.ServerInstanceId;
        set => _userDefinedAccountDetails.ServerInstanceId = value;
    }

    public string UserDefinedLanguageCode
    {
        get => _userDefinedAccountDetails.LanguageCode;
        set => _userDefinedAccountDetails.LanguageCode = value;
    }

    public void StartServerTransferSequence(uint newServerInstance) => throw new NotImplementedException(
        "This method doesnt make a lot of sense for us as we want to handle the callbacks directly from a ServerTransferNanager");
}
