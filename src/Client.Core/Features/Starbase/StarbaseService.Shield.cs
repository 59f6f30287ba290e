using System;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>The station's protection, and its moves through the galaxy.</summary>
public partial class StarbaseService
{
    StarbaseShieldData? _shieldData;
    TimerDataContext _relocationContext = new(0);

    [DataContract]
    struct StarbaseRelocationRequest
    {
        [DataMember(Name = "node_id")] public long NodeId;
    }

    [DataContract]
    struct UsePeaceShieldRequest
    {
        [DataMember(Name = "resource_id")] public long ResourceId;
        [DataMember(Name = "target_type")] public int TargetType;

        /// <summary>Minutes for which the shield holds.</summary>
        [DataMember(Name = "shield_duration")] public long Duration;
    }

    [MemberNotNullWhen(true, nameof(_shieldData))]
    public bool IsShielded => _shieldData?.IsShieldActive == true;

    public StarbaseShieldData? GetShield() => _shieldData;

    /// <param name="shield">Null takes it away.</param>
    public void UpdatePlayerShield(PlayerShield? shield)
    {
        var (before, wasShielded) = (_shieldData, IsShielded);
        _shieldData = SpecService.GetShieldData(shield);
        PlayerStarbaseData?.UpdateShieldData(_shieldData);
        before?.TimerData.DirtyFlagsObservable.Unsubscribe(OnShieldTimeChanged);
        _shieldData?.TimerData.DirtyFlagsObservable.Subscribe(OnShieldTimeChanged);

        if (IsShielded && !wasShielded)
            StarbaseEvents.TriggerStarbaseShieldActivatedEvent(_shieldData);
        else if (wasShielded && !IsShielded)
            StarbaseEvents.TriggerStarbaseShieldDisabledEvent();
        if (before != null && _shieldData != null && (before.ShieldResourceID != _shieldData.ShieldResourceID || before.TimerData.DueTime != _shieldData.TimerData.DueTime))
            StarbaseEvents.OnStarbaseShieldChangedEvent(_shieldData);
    }

    public void ManuallyRemoveLocalPlayerShield() => UpdatePlayerShield(null);

    public void NotifyIncomingAttack()
    {
        if (_shieldData is { TimerData: var timer } shield && (shield.IsShieldActive || timer.RemainingTime > TimeSpan.Zero))
            Debug.LogException($"[ATTACK] StarbaseService:NotifyIncomingAttack() Active: {shield.IsShieldActive}, ResourceID: {shield.ShieldResourceID}, " +
                               $"Remaining Time: {timer.RemainingTime.TotalSeconds}s, Start: {timer.StartTime}, Expiry: {timer.DueTime}, TimerType: {timer.TimerType}, " +
                               $"TimerState: {timer.TimerState}, Direction: {timer.CountDirection}, TotalDuration: {timer.TotalDuration}");
        StarbaseEvents.TriggerStarbaseAttackIncomingEvent();
    }

    public void UsePeaceShield(ResourceData peaceShieldToken, CallbackContainer<int> callbacks)
    {
        var shield = peaceShieldToken.Spec.PeaceShieldParams;
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.USE_SHIELD_TOKEN, SyncLevel.Regular, new UsePeaceShieldRequest
        {
            ResourceId = peaceShieldToken.ID, TargetType = (int)shield.ShieldType, Duration = shield.DurationInSeconds / 60
        }), callbacks, static () => 1);
    }

    public void RelocateStarbase(long nodeId, CallbackContainer<bool> callbacks) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.RELOCATE_STARBASE, SyncLevel.Regular, new StarbaseRelocationRequest { NodeId = nodeId }), callbacks, static () => true);

    public ResourceData GetRelocationCost() => SpecService.GetResourceSpec(StarbaseConfig?.RelocationResourceId ?? 0) is { } spec
        ? new ResourceData(spec, StarbaseConfig?.RelocationCost ?? 0)
        : throw new InvalidOperationException($"[STARBASE SERVICE] No spec found for relocation resource with ID {StarbaseConfig?.RelocationResourceId}.");

    public TimeSpan GetRelocationCooldown() => TimeSpan.FromSeconds((double)(StarbaseConfig?.RelocationCooldownSeconds ?? 0));

    /// <summary>How long the station can't move, in the same object each time. Negative when it may.</summary>
    public ITimerData GetRelocationCooldownRemaining()
    {
        _relocationContext.SetNewData((int)(_playerStarbase.LastRelocation + GetRelocationCooldown() - DateTimeUtils.UtcNow).TotalSeconds);
        return _relocationContext;
    }

    void OnShieldTimeChanged(int flags)
    {
        if (!IsShielded)
            StarbaseEvents.TriggerStarbaseShieldDisabledEvent();
    }

    void OnShieldUpdated(GSModel model) => UpdatePlayerShield(model as PlayerShield);

    void OnStationScanned(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload.Data))
            return;
        JsonParser.Parse<QuickScanStarbaseResult>(payload.Data, scan =>
        {
            if (scan?.PlayerShield != null && scan.UserId == Services.GetRequiredService<GameService>().GetUserId())
                UpdatePlayerShield(scan.PlayerShield);
        });
    }
}
