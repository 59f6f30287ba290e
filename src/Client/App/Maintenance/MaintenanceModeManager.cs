using System;
using System.Collections;

namespace Vantro.Orvex.MaintenanceMode;

/// <summary>
/// Knows whether the servers are closed and until when, tells the player once, and lets the player in again as soon
/// as they open.
/// </summary>
public class MaintenanceModeManager : MonoSingleton<MaintenanceModeManager>
{
    static readonly DateTime _unknownEndtime = DateTime.MinValue;

    /// <summary>Seconds between two questions to the platform.</summary>
    [Stored] float _checkFrequency = 60;

    /// <summary>Seconds before the player may ask again.</summary>
    [Stored] float _minRetryButtonFrequency = 10;
    [Stored] LocaleTextContext _title = null!;
    [Stored] LocaleTextContext _description = null!;

    MaintenanceModes _currentMode;
    Routine? _polling;
    bool _requestInProgress;
    double _lastLoginButtonClick;

    public bool InMaintenanceMode => _currentMode != MaintenanceModes.Off;
    public bool Polling => _polling != null;
    public float PollFrequency => _checkFrequency;
    public DateTime ExpectedEndTime { get; private set; } = _unknownEndtime;

    /// <summary>Until then a press of the login's button is ignored.</summary>
    public float SecondsToNextRetry => (float)Math.Max(0, _lastLoginButtonClick + _minRetryButtonFrequency - Clock.RealTime);

    static bool InLogin => SectionManager.Current is SectionID.AppInit or SectionID.Login;
    static ICoroutine Routines => Hub.Coroutine;
    static LoginSequence Login => LoginSequence.Instance;
    static OrvexApp App => Hub.App;

    public bool StartPoll()
    {
        if (!CanPoll(nameof(StartPoll)))
            return false;
        if (Polling)
        {
            Debug.LogError("MaintenanceModeManager:StartPoll() Check is already running");
            return false;
        }

        _polling = Routines.StartCoroutine(Poll());
        return true;

        IEnumerator Poll()
        {
            while (true)
            {
                FetchStatus();
                yield return _checkFrequency;
            }
        }
    }

    public bool StopPoll()
    {
        if (!Polling)
            return true;
        if (!CanPoll(nameof(StopPoll)))
            return false;

        Routines.SafeCheckStopCoroutine(ref _polling);
        return true;
    }

    /// <summary>Asks at once; the next regular question comes a whole period later.</summary>
    public void CheckNow()
    {
        if (_requestInProgress)
            return;

        var wasPolling = Polling;
        StopPoll();
        FetchStatus();
        if (wasPolling)
            StartPoll();
    }

    public void FetchStatus()
    {
        if (_requestInProgress)
            return;

        _requestInProgress = true;
        GatewayManager.Instance.RequestGameInfo(
            new CallbackContainer<int>(OnGameInfoRefresh, OnFetchGameInfoFailure, CallbackErrorHandling.Ignore));
    }

    public void EnterMaintenanceMode(MaintenanceModes mode) => EnterMaintenanceMode(mode, _unknownEndtime);

    public void EnterMaintenanceMode(MaintenanceModes mode, DateTime endTime)
    {
        _currentMode = mode;
        Routines.StartCoroutine(HandleEnterMaintenanceMode(endTime));
    }

    public void StartPerInstanceMaintenanceMode() => StartPerInstanceMaintenanceMode(_unknownEndtime);

    public void StartPerInstanceMaintenanceMode(DateTime endTime)
    {
        if (!InMaintenanceMode)
            EnterMaintenanceMode(MaintenanceModes.Instance, endTime);
    }

    public void StartStackMaintenanceMode() => EnterMaintenanceMode(MaintenanceModes.Stack);

    public void LeaveMaintenanceMode()
    {
        _currentMode = MaintenanceModes.Off;
        ExpectedEndTime = _unknownEndtime;
        if (InLogin)
            RestartLogin();
    }

    protected override void Initialize() => Hub.MaintenanceModeManager = this;

    protected override void OnApplicationPrepareReload() => StopPoll();

    public void OnLoginMaintenanceModePopupClick()
    {
        if (Clock.RealTime - _lastLoginButtonClick <= _minRetryButtonFrequency)
            return;

        CheckNow();
        _lastLoginButtonClick = Clock.RealTime;
        RestartLogin();
    }

    void OnFetchGameInfoFailure(GSError? error)
    {
        _requestInProgress = false;
        Debug.LogErrorFormat("MaintenanceModeManager:OnGameInfoRefresh() Error polling {0}, will try again soon", error);
    }

    void OnGameInfoRefresh(int result)
    {
        _requestInProgress = false;
        if (GatewayManager.Instance.GameInfo?.Product is not { } product)
        {
            Debug.LogError("MaintenanceModeManager:OnGameInfoRefresh() Got NULL data");
            return;
        }

        var endTime = _unknownEndtime;
        var stack = product.InStackMaintenanceMode;
        var instance = product.InInstanceMaintenanceMode((uint)Hub.Model.ServerInfo.InstanceId, ref endTime);
        if (!stack && !instance)
        {
            if (InMaintenanceMode)
                LeaveMaintenanceMode();
            return;
        }

        // Where two kinds come at once, the one that was announced stays.
        var mode = stack && (!instance || _currentMode != MaintenanceModes.Instance) ? MaintenanceModes.Stack : MaintenanceModes.Instance;
        if (InMaintenanceMode)
            _currentMode = mode;
        else
            EnterMaintenanceMode(mode, stack ? _unknownEndtime : endTime);
    }

    IEnumerator HandleEnterMaintenanceMode(DateTime endTime)
    {
        ExpectedEndTime = endTime;
        while (SectionManager.IsChanging)
            yield return null;

        // Maintenance may be over by now.
        if (!InMaintenanceMode)
            yield break;

        if (InLogin)
        {
            _lastLoginButtonClick = Clock.RealTime;
            if (Login != null)
                Login.OpenMaintenanceModePopup(ExpectedEndTime, OnLoginMaintenanceModePopupClick);
            yield break;
        }

        var context = MessageBoxContext.Message(_title, _description);
        context.OnSelection = _ => App.Reload();
        context.ShowInTurn();
    }

    static bool CanPoll(string operation)
    {
        if (!App.PlatformServerInitialized)
            Debug.LogErrorFormat("MaintenanceModeManager:{0}() Platform SDK not yet initialized", operation);
        return App.PlatformServerInitialized;
    }

    static void RestartLogin()
    {
        if (Login == null)
            return;
        Login.ErrorPopup.Close();
        Login.CurrentLoginStage = LoginSequence.LoginStage.LoadingEndpoints;
    }
}
