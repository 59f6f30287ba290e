using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What holds for the fleet for a time, as its records tell, and its buffs.</summary>
public partial class FleetDeployedData
{
    static readonly List<int> StatusToClean = [];

    public IList<StatusCounter>? StatusCounters => _deploymentFleet.StatusCounters;

    /// <summary>Whether somebody of the local player's alliance sees it.</summary>
    public bool IsDetected
    {
        get
        {
            if (_playerProfile?.HasAlliance != true || User?.HasAlliance != true || _deploymentFleet is not { FleetType: DeployedFleetType.Player, DetectedByAllianceIds: { } alliances })
                return false;
            if (_deploymentFleet.StatusEffects != null)
                return alliances.Contains(_playerProfile.AllianceId) && HasActiveStatusEffect(StatusEffectType.Detected);

            Debug.LogErrorFormat("DeploymentFleet.StatusEffects is null");
            return false;
        }
    }

    public List<IBuffData> ShipPassiveBuffs { get; } = [];

    public override List<Officer?>? FleetOfficers { get; set; }

    public bool HasAnyActiveStatusEffect() => StatusEffects.Values.Any(static effect => effect.IsStatusActive);

    /// <param name="statusEffects">The end of each, in seconds since 1970.</param>
    public bool TryGetStatusEffects([NotNullWhen(true)] out IDictionary<int, long>? statusEffects) => (statusEffects = _deploymentFleet?.StatusEffects) != null;

    public override bool TryGetStatusCounter(long id, out long counterValue)
    {
        var counter = _deploymentFleet?.StatusCounters?.FirstOrDefault(counter => counter.StatusId == id);
        counterValue = counter?.Counter ?? -1;
        return counter != null;
    }

    /// <returns>Whether something has changed; always for a record that says nothing of effects.</returns>
    public bool UpdateAllStatusEffects()
    {
        if (!TryGetStatusEffects(out var effects))
        {
            StatusEffects.Clear();
            return true;
        }

        var changed = false;
        foreach (var (type, end) in effects)
            changed |= UpdateStatusEffect(type, end);
        return changed | FixStatusEffectDictionary(effects);
    }

    public bool UpdateStatusEffect(int key, long endTimeInSeconds)
    {
        var end = DateTime.UnixEpoch.AddSeconds(endTimeInSeconds);
        if (end <= DateTimeUtils.UtcNow)
            return StatusEffects.Remove(key);

        if (StatusEffects.TryGetValue(key, out var known))
        {
            known.SetNewTimerData(end);
            return false;
        }

        var effect = new StatusEffect((StatusEffectType)key, ID, EntityType.DeployedFleet, end);
        StatusEffects[key] = effect;
        StatusEffectEvents.TriggerStatusEffectAddedEvent(effect);
        return true;
    }

    public bool FixStatusEffectDictionary(IDictionary<int, long> statusEffects)
    {
        if (StatusEffects.Count == 0)
            return false;

        StatusToClean.Clear();
        foreach (var (type, _) in StatusEffects)
        {
            if (!statusEffects.ContainsKey(type))
                StatusToClean.Add(type);
        }

        StatusToClean.ForEach(type => StatusEffects.Remove(type));
        return StatusToClean.Count > 0;
    }

    public void TickStatusEffects(float deltaTime)
    {
        if (StatusEffects.Count == 0)
            return;

        StatusToClean.Clear();
        foreach (var (type, effect) in StatusEffects)
        {
            if (!effect.IsStatusActive)
                continue;
            effect.Tick();
            if (!effect.IsStatusActive)
                StatusToClean.Add(type);
        }

        if (StatusToClean.Count == 0)
            return;
        MarkUpdated();
        foreach (var type in StatusToClean.ToArray())
        {
            if (StatusEffects.Remove(type, out var effect))
                StatusEffectEvents.TriggerStatusEffectRemovedEvent(effect);
        }
    }

    public void ClearStatusEffect(StatusEffectType type, FleetEventContainer eventContainer)
    {
        if (!StatusEffects.Remove((int)type, out var effect))
            return;

        _deploymentFleet.StatusEffects?.Remove((int)type);
        StatusEffectEvents.TriggerStatusEffectRemovedEvent(effect);
        eventContainer?.AddFleetStateChanged(this);
    }

    /// <summary>Sorts the buffs of the record by whom they come from.</summary>
    public void UpdateBuffs(SpecService specService)
    {
        ClearBuffs();
        ShipPassiveBuffs.Clear();
        foreach (var entry in _deploymentFleet.FleetActiveBuffs)
        {
            // What follows an empty entry is of no use.
            if (entry == null)
                return;
            if (specService.GetBuffSpec(entry.BuffId, true) is not { } spec || !TryFindBuff(entry, spec, out var buff, out var list))
                continue;

            list.Add(buff);
            ActiveBuffs.Add(buff);
            foreach (var bonus in ShipBonusIds)
            {
                if (bonus == buff.Id)
                    ShipPassiveBuffs.Add(buff);
            }
        }

        if (ShipPassiveBuffs.Count >= ShipBonusIds.Count)
            return;
        ShipPassiveBuffs.Clear();
        foreach (var bonus in ShipBonusIds)
        {
            if (specService.GetBuffSpec(bonus, true) is { } spec)
                ShipPassiveBuffs.Add(new BuffData(1, spec, null));
        }
    }

    /// <summary>A hull without a list has the bonus that shares its id.</summary>
    IList<long> ShipBonusIds => Hull is not { } hull ? [] : hull.ShipBonuses.Count > 0 ? hull.ShipBonuses : [hull.Id];

    /// <returns>False for a buff of an officer who doesn't have it.</returns>
    bool TryFindBuff(ActiveBuff entry, BuffSpec spec, [NotNullWhen(true)] out IBuffData? buff, [NotNullWhen(true)] out List<IBuffData>? list)
    {
        (buff, list) = (null, null);
        if (Captain is { CaptainsManeuver: { } maneuver, OfficerAbility: { } ability } captain && captain.Id == entry.ActivatorId)
        {
            buff = entry.BuffId == maneuver.Id ? maneuver : entry.BuffId == ability.Id ? ability : null;
            list = ActiveCaptainBuffs;
            return buff != null;
        }

        foreach (var officer in (ReadOnlySpan<Officer?>)[FirstOfficer, SecondOfficer])
        {
            if (officer?.OfficerAbility is not { } officerAbility || officer.Id != entry.ActivatorId)
                continue;
            buff = entry.BuffId == officerAbility.Id ? officerAbility : null;
            list = ActiveOfficerBuffs;
            return buff != null;
        }

        for (var seat = FIRST_BELOW_DECK_OFFICER_INDEX; seat < FleetOfficers?.Count; seat++)
        {
            if (FleetOfficers[seat] is not { BelowDeckAbility: { } belowDeck } officer || officer.Id != entry.ActivatorId || belowDeck.Id != entry.BuffId)
                continue;
            (buff, list) = (belowDeck, ActiveBelowDeckBuffs);
            return true;
        }

        if (entry.Ranks.Count == 0)
            Debug.LogErrorFormat(LogGroup, "Buff {0} on fleet {1} has no ranks.", entry.BuffId, ID);
        buff = new BuffData(entry.Ranks.Count == 0 ? 0 : (int)entry.Ranks[0] + 1, spec, entry.ExpiryTime?.ToDateTime());
        list = ActiveNonOfficerBuffs;
        return true;
    }
}
