using System;

namespace Vantro.Engine.Login.Orvex;

/// <summary>Runs one login after the other; after each it is reset.</summary>
public interface ILoginController
{
    bool IsInMaintenanceMode { get; }
    bool IsLoggedIn { get; }
    ILoginAdapter LoginAdapter { get; }
    ServerTransferRequestHandler TransferRequestHandler { get; }
    IAccountServiceAdapter OrvexServiceAdapter { get; }
    IAuthenticationService AuthenticationService { get; }
    IAccountInfo AccountInfo { get; }

    /// <summary>The login found that a move to another server has just ended.</summary>
    bool IsServerTransferCompleteFlag { get; }

    /// <summary>Why one that has ended meanwhile has failed; 0 when none has.</summary>
    int ServerTransferFailure { get; }

    State CurrentState { get; }

    event Action<State> OnStateChanged;

    void SetAuthenticationPlatform(string platformConfigurationName, IGlobalLoginConfiguration globalLoginConfiguration, bool saveSelection);
    void Login(CallbackContainer<IAccountInfo> loginCallback);
    void Reset();
    void SetDontExecuteNextPlatformType(bool state);
    bool CheckMaintenanceMode(ref MaintenanceMode mode, ref DateTime endTime);
}
