using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The alliances: every one that the game shows, and the player's own with all that happens in it. Requests answer at once; everybody else hears of
/// what they changed from the next tick.
/// </summary>
public partial class AllianceServerService : GSService
{
    public static readonly string RTCChannelName = "alliance";

    const string SyncTask = "Alliance_Sync";
    const int SyncInterval = 30;
    const float TickStep = 0.33f;

    readonly AllianceServiceDataContainer _dataContainer = new();
    readonly AllianceEventContainer _eventContainer = new();

    /// <summary>0 when the player is in none.</summary>
    long _localAllianceProfileId;
    bool _hasSyncStarted;
    bool _isSyncPaused;

    /// <summary>The player has asked to be taken in, or founds one.</summary>
    bool _isEntering;

    /// <summary>The player's own page may name this alliance for a while after the player has left it.</summary>
    long _formerAllianceId;

    public AllianceServerService(ServerContext ctx) : base(ctx) => _gateKeeper.Initialize(TickStep, (float)Clock.RealTime);

    /// <summary>What lies in the bank. Null before it has come.</summary>
    public IList<InventoryItem>? AllianceInventory => InventoryService?.AllianceInventory;

    UserProfileService? UserProfileService => field ??= Services.GetService<UserProfileService>();
    GameService? GameService => field ??= Services.GetService<GameService>();
    InventoryService? InventoryService => field ??= Services.GetService<InventoryService>();
    AllianceSettings? Settings => Services.GetService<AllianceSettingService>()?.Settings;

    /// <summary>0 when the player is in none.</summary>
    public long GetLocalAllianceProfileId() => _localAllianceProfileId;

    /// <summary>False for whoever is in no alliance, and before it has come.</summary>
    public bool TryGetLocalAllianceProfile([NotNullWhen(true)] out AllianceProfile? profile)
    {
        profile = null;
        return _localAllianceProfileId != 0 && _dataContainer.TryGetProfile(_localAllianceProfileId, out profile);
    }

    /// <summary>Keeps the player's alliance up to date from now on.</summary>
    public void StartSync()
    {
        _isSyncPaused = false;
        if (_hasSyncStarted)
            return;

        if (UserProfileService?.GetLocalUserProfile() is { HasAlliance: true } player)
            EnterAlliance(player.AllianceId);
        Scheduler.AddPeriodicTask(SyncTask, SyncInterval, AllianceSync, triggerImmediately: true);
        _hasSyncStarted = true;
    }

    public void StopSync()
    {
        if (_hasSyncStarted)
            Scheduler.RemovePeriodicTask(SyncTask);
        _hasSyncStarted = false;
    }

    public void PauseSync(bool isPaused) => _isSyncPaused = isPaused;

    /// <summary>Members hear what is pushed to their alliance.</summary>
    public void UpdateAllianceRTC()
    {
        if (Services.GetService<RealtimeService>() is not { } pushes)
            Debug.LogErrorFormat("{0}::UpdateAllianceRTC - RealTimeService is null, cannot update RTC!", GetType().Name);
        else if (_localAllianceProfileId != 0)
            pushes.SubscribeToChannel(RTCChannelName);
        else
            pushes.UnsubscribeFromChannel(RTCChannelName);
    }

    public void RequestAllianceInventory(CallbackContainer<List<InventoryItem>>? callbacks) => InventoryService?.RequestAllianceInventory(callbacks);

    public override void Stop() => StopSync();

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<AllianceJobInfoModel>(HandleJobUpdates);
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(_dataContainer, Type.AllianceProfiles);
        registry.TryRegisterDataContainer(_dataContainer, Type.AllianceInvites);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnLocalAllianceSynced);
        Hear(ref GameEvents.SyncCompletedEvent, AskAlliance);
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
        Services.GetService<NotificationsService>()?.AddPostProcessor(NotificationProducerType.AllianceDiplomacyChanged, OnDiplomacyNotificationsPostProcess);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<AllianceJobInfoModel>(HandleJobUpdates);
        Services.GetService<NotificationsService>()?.RemovePostProcessor(NotificationProducerType.AllianceDiplomacyChanged);
    }

    protected override void Tick()
    {
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        LookAtOwnPage();
        ProcessInvites();
        FetchRequestedProfiles();
        TryGetLocalAllianceProfile(out var profile);
        _eventContainer.FireEvents(profile!);
    }

    /// <summary>Looks whether the player has an alliance now though nobody has said so here: the answer couldn't be read, or another device has asked.</summary>
    void LookAtOwnPage()
    {
        if (_hasSyncStarted && !_isEntering && _localAllianceProfileId == 0
            && UserProfileService?.GetLocalUserProfile() is { HasAlliance: true } player && player.AllianceId != _formerAllianceId)
            Join(null, player.AllianceId, null);
    }

    /// <summary>
    /// When the player's page names another alliance than this game, either the page is old, or another device has led the player out of the one or back to the former one. The alliance
    /// knows which.
    /// </summary>
    void AskAlliance()
    {
        if (_isEntering || UserProfileService?.GetLocalUserProfile() is not { } player)
            return;

        if (_localAllianceProfileId != 0 && player.AllianceId != _localAllianceProfileId)
            FetchAllianceProfile(_localAllianceProfileId, null, CallbackErrorHandling.LeaveToCaller);
        if (_localAllianceProfileId != 0 || _formerAllianceId == 0 || player.AllianceId != _formerAllianceId)
            return;

        FetchAllianceProfile(_formerAllianceId, new CallbackContainer<AllianceProfile>(former =>
        {
            if (former.LocalPlayer != null)
                _formerAllianceId = 0;
        }, static _ => { }), CallbackErrorHandling.LeaveToCaller);
    }

    void AllianceSync(Action onComplete)
    {
        if (!_isSyncPaused && _localAllianceProfileId != 0)
            FetchAllianceProfile(_localAllianceProfileId, new CallbackContainer<AllianceProfile>(_ => _eventContainer.TriggerSynced(), null),
                CallbackErrorHandling.LeaveToCaller);
        onComplete();
    }

    void EnterAlliance(long id)
    {
        _localAllianceProfileId = id;
        UpdateAllianceRTC();
    }

    void OnLocalAllianceSynced(AllianceProfile profile) => FetchAllianceJobHelpList(profile, null);

    /// <summary>The player may have another name or portrait, and the members' lists have copies.</summary>
    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles)
    {
        if (UserProfileService?.GetLocalUserProfile() is { } player && profiles.Any(profile => profile.UserId == player.UserId) && TryGetLocalAllianceProfile(out var alliance))
            alliance.LocalPlayer?.UpdateFromUserProfile(player, null);
    }

    void ForgetAlliance()
    {
        if (TryGetLocalAllianceProfile(out var profile))
            profile.LocalPlayer = null;
        ClearDiplomaticStatuses();
        if (_localAllianceProfileId != 0)
            _formerAllianceId = _localAllianceProfileId;
        EnterAlliance(0);
    }
}
