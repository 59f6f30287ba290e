using System;
using System.Collections;
using Vantro.Engine.Login.Orvex;
using static Vantro.OrvexPlatform.Models.PlatformError;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>
/// Takes the player to another server: for good, for an event, and home again. Once the platform has agreed nothing else is asked of any server; whatever comes of it, the game then starts
/// anew and finds the player there.
/// </summary>
public class ServerTransferManager : MonoSingleton<ServerTransferManager>
{
    const int ProgressCategory = (int)SectionID.ServerTransferProgress;

    [Stored] ServerTransferLocaleSettings _localeSettings;

    /// <summary>Seconds. A bar that fills at once would look like a mistake.</summary>
    [Stored] float _transferProgressBarMinTime = 5;

    /// <summary>Seconds that a move may take.</summary>
    [Stored] int _transferTimeout = 60;

    CachedService<StarbaseService> _starbases;
    ServerTransferContext _context = null!;
    IServerTransferOperation? _transferOperation;
    float _throttledProgressTimer;
    bool _isOnHisWay;
    bool _pollingForProgress;
    bool _isStopping;

    /// <summary>Moves that didn't reach their end since the program began. A new start of the game doesn't forget them.</summary>
    public int ServerTransferFailedCount { get; private set; } = Hub.Bequest.FailedTransfers;

    static ServerTransferHandler Transfers => App.AccountSystem.ServerTransfer;
    static SectionManager Sections => Hub.SectionManager;
    static OrvexApp App => Hub.App;

    /// <summary>Greets who is a guest there.</summary>
    public static LocaleTextContext VisitTo(long server) =>
        new("server_clash_hud_invading_label", "server_clash", [new LocaleTextContext("server_number", "server_clash", [server]), NameOf((uint)server)]) { ForceLocalizeParams = true };

    public static LocaleTextContext NameOf(uint server) => Text("server_transfer_server_{0}", server);

    public static LocaleTextContext RegionOf(uint region) => Text("server_transfer_region_{0}", region);

    /// <summary>Why a server takes nobody, by the code of its answer.</summary>
    public static LocaleTextContext ReasonFor(int code) =>
        Text("server_transfer_refused_{0}", (uint)Math.Max(0, code)) is var reason && LocaleUtilities.HasTranslation(reason) ? reason : Text("server_transfer_refused_{0}", 0);

    /// <summary>Nobody leaves in the middle of a fight: of their fleets, for their station or for a star. Only visitors set out for home while their station is attacked, and leave when that is over.</summary>
    /// <returns>What to tell the player, or null.</returns>
    public MessageBoxContext? WhyNotDuringAFight()
    {
        var isInFight = FleetsManager.Instance.HaveFleetsInCombat() || LocalPlayer.IsAtHome && _starbases.Service?.GetLocalUserStarbase() is { State: StarbaseState.BATTLING };
        var reason = isInFight ? "fight" : WaveDefenseManager.Instance.GetCurrentWaveDefense() is { Status: WaveDefenseStatus.OnGoing } ? "waves_first" : null;
        return reason == null ? null : MessageBoxContext.Message(new LocaleTextContext("fight_title", "server_clash"), new LocaleTextContext(reason, "server_clash"));
    }

    /// <param name="callbacks">Null when nobody waits for the answer; also for the other two.</param>
    public void SendStartServerTransferRequest(uint targetInstanceId, CallbackContainer<bool>? callbacks) =>
        Send(answer => Transfers.StartServerTransfer(targetInstanceId, answer), Answer(targetInstanceId, callbacks, isForGood: true));

    public void SendStartTemporaryServerTransferRequest(uint targetInstanceId, string eventId, CallbackContainer<bool>? callbacks) =>
        Send(answer => Transfers.StartTemporaryServerTransfer(targetInstanceId, eventId, answer), Answer(targetInstanceId, callbacks, isForGood: false));

    public void SendStartRecallToHomeServerTransfer(uint targetInstanceId, CallbackContainer<bool>? callbacks) =>
        Send(answer => Transfers.StartRecallToHomeServerTransfer(targetInstanceId, answer), Answer(targetInstanceId, callbacks, isForGood: false));

    /// <summary>The one context, made anew: ask for it just before it is shown.</summary>
    public ServerTransferContext GetServerTransferContext(bool isTempServerTransfer, bool isOnRivalServer)
    {
        _context.Initialise(GatewayManager.Instance.GameInfo, isTempServerTransfer, isOnRivalServer);
        return _context;
    }

    public void StartPollForProgress()
    {
        StopEverythingElse();
        // Not before: a change of sections that was under way may have had to ask.
        if (App.GameServer is { } left)
            left.IsSilent = true;
        (_pollingForProgress, _throttledProgressTimer) = (true, _transferProgressBarMinTime);
        // A new start of the game has dropped all who listened for it.
        SemaphoreManager.SemaphoreTimeoutEvent += OnSemaphoreTimedOutEventHandler;
        SemaphoreManager.RaiseSemaphore(ProgressCategory, long.MaxValue, _transferTimeout);
        Transfers.PollServerTransferProgress(ref _transferOperation);
    }

    /// <summary>The game starts anew as soon as it can.</summary>
    /// <returns>False when that has begun already, or nobody is on the way.</returns>
    public bool TryStopPollingForProgress()
    {
        if (_isStopping || _transferOperation is not { } operation)
            return false;

        if (operation.IsDone)
        {
            var isThere = operation.State == ServerTransferState.Completed;
            SemaphoreManager.ClearSemaphore(ProgressCategory, long.MaxValue, isThere ? SemaphoreManager.Reason.Success : SemaphoreManager.Reason.Error);
            ChatManager.Instance.ClearCache();
        }
        else
        {
            Transfers.StopServerTransferPolling();
        }

        if (operation.State != ServerTransferState.Completed)
            ServerTransferFailedCount++;
        _isStopping = true;
        Stop().RunApart();
        return true;
    }

    protected override void Initialize()
    {
        _context = ServerTransferContext.GenerateContext(_localeSettings);
        _context.SetupProgressData(_transferProgressBarMinTime);
    }

    protected override void OnUpdate()
    {
        if (!_pollingForProgress || _transferOperation is not { } operation)
            return;

        if (_throttledProgressTimer > 0)
            _throttledProgressTimer -= Clock.UnscaledDelta;
        var (real, shown) = (_context.RealProgressData, _context.ThrottledProgressData);
        real.CurrentValue = operation.Progress;
        shown.NormalizedValue = Math.Min(1 - Math.Max(0, _throttledProgressTimer) / _transferProgressBarMinTime, real.NormalizedValue);

        // Whoever can't go has nothing to wait for.
        if (operation.HasError || real.NormalizedValue >= 1 && shown.NormalizedValue >= 1)
            TryStopPollingForProgress();
    }

    /// <summary>The end of a clash calls home also those who have set out a moment ago.</summary>
    void Send(Action<CallbackContainer<int>> start, CallbackContainer<int> answer)
    {
        if (_isOnHisWay)
            answer.OnError!(new GSError(ServerTransferHandler.StartedAlready, "The player is on the way already.", "Server Transfer", "", GSError.ErrorType.CLIENT, "", 400));
        else
            start(answer);
    }

    CallbackContainer<int> Answer(uint target, CallbackContainer<bool>? callbacks, bool isForGood) => new(
        _ =>
        {
            _isOnHisWay = true;
            callbacks?.OnSuccess?.Invoke(true);
            var isGoingOut = LocalPlayer.IsAtHome;
            StopEverythingElse();
            GoToProgress(target, isForGood, isGoingOut).RunApart();
        },
        error =>
        {
            if (error?.Code == ServerTransferHandler.StartedAlready)
            {
                // The player hears of the first request.
                callbacks?.OnError?.Invoke(error);
                return;
            }

            if (error != null)
                Debug.LogError($"The way to server {target} was refused: {error}");
            callbacks?.OnError?.Invoke(error);
            if (error is { Type: not (GSError.ErrorType.PLATFORM or GSError.ErrorType.CLIENT) } or { Code: 0 or (int)ReponseCodes.Ok })
            {
                // The answer got lost or can't be read, and the player may be on the way all the same. A new start finds out, and tells it.
                App.Reload();
                return;
            }

            Transfers.ForgetTransfer();
            MaintenanceModeManager.Instance.CheckNow();
            ShowFailure(isForGood, error?.Code ?? 0);
        },
        CallbackErrorHandling.Ignore);

    /// <summary>Shows the way. Nothing answers any more, so without that screen the game starts anew at once.</summary>
    IEnumerator GoToProgress(uint target, bool isForGood, bool isGoingOut)
    {
        yield return new WaitForSectionChange(Sections);
        var context = isForGood ? null : GetServerTransferContext(true, isGoingOut);
        _context.DestinationId = target;
        if (!Sections.TriggerSectionChange(SectionID.ServerTransferProgress, context, forcedSectionChange: true))
            App.Reload();
    }

    IEnumerator Stop()
    {
        _pollingForProgress = false;
        yield return new WaitForSectionChange(Sections);
        App.Reload();
        (_transferOperation, _isStopping) = (null, false);
    }

    void ShowFailure(bool isForGood, int code)
    {
        // Whoever looks at the servers of a region goes on looking at them.
        var context = SectionID.ServerTransfer.IsCurrent ? _context : GetServerTransferContext(false, false);
        var box = SettingsAsset.Create<MessageBoxContext>();
        box.Copy(isForGood ? _localeSettings.TransferFailedMessageBoxContext : _localeSettings.TemporaryTransferFailedMessageBoxContext);
        box.DescriptionContext.OverrideBaseIdentifier = true;
        box.DescriptionContext.TextParameters = [Localize(context.HomeRegionContext), Localize(isForGood ? context.HomeServerContext : context.CurrentServerContext), Localize(ReasonFor(code))];
        MessageBox.Show(box);
    }

    void OnSemaphoreTimedOutEventHandler(int category, long identifier)
    {
        if (category != ProgressCategory)
            return;

        Debug.LogError($"ServerTransferManager:OnSemaphoreTimedOutEventHandler() Category {category} Identifier {identifier} ServerTransferProgress timed out so we will reload.");
        TryStopPollingForProgress();
    }

    static void StopEverythingElse()
    {
        GSService.StopAllServices();
        MaintenanceModeManager.Instance.StopPoll();
        App.KillAllNetworkRequests();
    }

    static string Localize(LocaleTextContext text) => LocaleUtilities.Localize(text, false, false);

    static LocaleTextContext Text(string identifier, uint number) => new(identifier, "server_transfer") { OverrideBaseIdentifier = true, IdentifierParameters = [number] };
}
