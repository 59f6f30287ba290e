using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Abilities that the player fires by hand: their cooldowns, effects and results.</summary>
public class ActivatedAbilityService : GSService
{
    const long NoTarget = -1;

    readonly ActivatedAbilityEventsContainer _eventsContainer = new();
    readonly ActivatedAbilityDataContainer _dataContainer;

    public ActivatedAbilityService(ServerContext ctx) : base(ctx) => _dataContainer = new ActivatedAbilityDataContainer(_eventsContainer);

    [DataContract]
    struct UseAbilityRequest
    {
        [DataMember(Name = "entity_ref")] public EntityReferenceLong EntityReference;
        [DataMember(Name = "ability_id")] public long AbilityId;
        [DataMember(Name = "client_ability_cost")] public Dictionary<string, long> ClientAbilityCost;
        [DataMember(Name = "target_params")] public TargetParams TargetParams;
    }

    [DataContract]
    struct TargetParams
    {
        [DataMember(Name = "target_id")] public long TargetId;
        [DataMember(Name = "target_type")] public string TargetType;
    }

    public bool TryGetActivatedAbilityCooldown(EntityType entityType, long entityId, ActivatedAbilityType activatedAbilityType, [NotNullWhen(true)] out ActivatedAbilityCooldown? cooldown) =>
        _dataContainer.TryGetActivatedAbilityCooldown(entityType, entityId, activatedAbilityType, out cooldown);

    public bool TryGetStatusEffect(EntityType entityType, long entityId, StatusEffectType statusEffectType, [NotNullWhen(true)] out StatusEffect? effect) =>
        _dataContainer.TryGetStatusEffect(entityType, entityId, statusEffectType, out effect);

    public bool DoesEntityHaveActiveStatusEffects(long entityId) => GetActiveStatusCount(entityId) > 0;
    public int GetActiveStatusCount(long entityId) => _dataContainer.GetActiveStatusCount(entityId);

    /// <returns>Whether there are any.</returns>
    public bool TryGetActiveStatusEffects(EntityType entityType, long entityId, out List<StatusEffect> effects) =>
        _dataContainer.TryGetActiveStatusEffects(entityType, entityId, out effects);

    public bool TryGetStatusEffectEndingSoonest(long entityId, [NotNullWhen(true)] out StatusEffect? effect) => _dataContainer.TryGetStatusEffectEndingSoonest(entityId, out effect);

    public bool TryGetActiveAbilityMetaData(EntityType entityType, long entityId, [NotNullWhen(true)] out AbilityMetaData? data, bool removeDataOnceFetched) =>
        _dataContainer.TryGetActiveAbilityMetaData(entityType, entityId, out data, removeDataOnceFetched);

    public void ClearStatusEffects(long entityId) => _dataContainer.ClearStatusEffects(entityId);

    /// <param name="statusEffects">Those that the fleet still has, by <see cref="StatusEffectType"/>.</param>
    public void UpdateRemovedStatusEffects(Dictionary<int, StatusEffect> statusEffects, long fleetId) =>
        _dataContainer.UpdateRemovedStatusEffects(statusEffects, fleetId);

    /// <summary>What it does comes back with the reply.</summary>
    public void ActivateAbility(ActivatedAbility activatedAbility)
    {
        var cost = new Dictionary<string, long>();
        if (activatedAbility.CostData?.Cost is { } resource)
            cost.Add(resource.ID.ToString(CultureInfo.InvariantCulture), resource.Amount);
        var request = new UseAbilityRequest
        {
            EntityReference = new EntityReferenceLong { EntityId = activatedAbility.EntityId, EntityType = activatedAbility.EntityType.ToString() },
            AbilityId = activatedAbility.AbilityId,
            ClientAbilityCost = cost,
            TargetParams = activatedAbility.TargetId == NoTarget
                ? default
                : new TargetParams { TargetId = activatedAbility.TargetId, TargetType = activatedAbility.TargetType.ToString() }
        };

        var callbacks = activatedAbility.CallbackContainer;
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.USE_ACTIVATED_ABILITY, SyncLevel.Regular, request), new CallbackContainer<int>(
            result => callbacks?.OnSuccess?.Invoke(result),
            error =>
            {
                Debug.LogErrorFormat("<color=red>Skill Use Failed</color> :: {0} :: {1}", activatedAbility.EntityId, activatedAbility.AbilityId);
                callbacks?.OnError?.Invoke(error);
            }), static () => 1);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<FleetSkills>(HandleFleetSkillsUpdate);
        Models.RegisterModelListener<ActivatedAbilityModel>(HandleAbilityActivationResponse);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<FleetSkills>(HandleFleetSkillsUpdate);
        Models.UnregisterModelListener<ActivatedAbilityModel>(HandleAbilityActivationResponse);
    }

    protected override void Tick()
    {
        _dataContainer.Tick();
        _eventsContainer.FireEvents();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            _eventsContainer.FireEvents();
    }

    void HandleAbilityActivationResponse(GSModel model)
    {
        if (model is not ActivatedAbilityModel result)
            return;

        if (result.ActivatedAbilityCooldown is { } cooldown && cooldown.ActivatedAbilityType != ActivatedAbilityType.Invalid)
            _dataContainer.SetCooldown(cooldown.ActivatedAbilityType, cooldown.EntityId, cooldown.EntityType, DateTimeUtils.FromTimestamp(cooldown.ExpiryDate));
        foreach (var effect in result.TargetedFleetsStatusEffects ?? [])
        {
            if ((StatusEffectType)effect.StatusEffect is not (StatusEffectType.Invalid or StatusEffectType.NoEffect))
                _dataContainer.SetStatusEffect((StatusEffectType)effect.StatusEffect, effect.EntityId, effect.EntityType, DateTimeUtils.FromTimestamp(effect.ExpiryDate));
        }

        foreach (var data in result.AbilityMetaData ?? [])
            _dataContainer.AddNewAbilityMetaData(data);
    }

    void HandleFleetSkillsUpdate(GSModel model)
    {
        if (model is not FleetSkills { PlayerFleetSkills: { } fleets } skills)
            return;

        _dataContainer.UpdateCooldowns(skills);
        foreach (var (fleetId, fleet) in fleets)
        {
            foreach (var (type, expiry) in fleet.FleetSkills ?? [])
            {
                if ((ActivatedAbilityType)type != ActivatedAbilityType.Invalid)
                    _dataContainer.SetCooldown((ActivatedAbilityType)type, fleetId, EntityType.DeployedFleet, DateTimeUtils.FromTimestamp(expiry));
            }
        }
    }
}
