using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class FleetPlayerData
{
    /// <summary>Has free places for abilities that an officer hasn't got.</summary>
    public override List<IBuffData?> NonGlobalBuffs { get; } = [];

    public override StatModifierContainer ActiveNonOfficerStatModifiers { get; } = new(null);

    /// <summary>The player's buff that belongs to the ship's hull, if any.</summary>
    public IBuffData? ShipBuff { get; private set; }

    /// <summary>Finds out which buffs are in effect.</summary>
    /// <param name="globalBuffs">Those that the player has for all fleets.</param>
    public void EvaluateBuffs(List<BuffData> globalBuffs, BuffService buffService, ForbiddenTechService forbiddenTechService)
    {
        ClearBuffs();
        NonGlobalBuffs.Clear();
        ShipBuff = null;

        if (Captain is { } captain)
        {
            EvaluateOwnBuff(captain.CaptainsManeuver, ActiveCaptainBuffs, buffService);
            EvaluateOwnBuff(captain.OfficerAbility, ActiveCaptainBuffs, buffService);
        }

        if (FirstOfficer is { } first)
            EvaluateOwnBuff(first.OfficerAbility, ActiveOfficerBuffs, buffService);
        if (SecondOfficer is { } second)
            EvaluateOwnBuff(second.OfficerAbility, ActiveOfficerBuffs, buffService);
        for (var seat = FIRST_BELOW_DECK_OFFICER_INDEX; seat < MAX_CREW_SIZE; seat++)
        {
            if (_fleetOfficers[seat]?.BelowDeckAbility is { } ability)
                EvaluateOwnBuff(ability, ActiveBelowDeckBuffs, buffService);
        }

        if (HasShip)
        {
            EvaluateOwnBuff(_ship.ShipBonus, ActiveNonOfficerBuffs, buffService);
            foreach (var bonus in _ship.ShipLevelBonus ?? [])
                EvaluateOwnBuff(bonus, ActiveNonOfficerBuffs, buffService);
            EvaluateForbiddenTechBuffs(buffService, forbiddenTechService);
        }

        foreach (var buff in globalBuffs ?? [])
        {
            if (buff.Id == HullId)
                ShipBuff = buff;
            EvaluateBuff(buff, ActiveNonOfficerBuffs, buffService);
        }
    }

    public void EvaluateBuff(IBuffData? buff, List<IBuffData> activeList, BuffService buffService)
    {
        if (buff == null || buff.Trigger != BuffTrigger.SelfLaunch || buff.HasExpired || !AreConditionsMet(buff, buffService))
            return;
        activeList.Add(buff);
        ActiveBuffs.Add(buff);
    }

    public void EvaluateForbiddenTechBuffs(BuffService buffService, ForbiddenTechService forbiddenTechService)
    {
        if (_ship?.TryGetEquippedForbiddenTechId(out var id) != true || forbiddenTechService?.GetForbiddenTechById(id) is not { } tech)
            return;

        forbiddenTechService.ResolveReferences(tech);
        foreach (var buff in tech.GetActiveBuffs() ?? [])
            EvaluateOwnBuff(buff, ActiveNonOfficerBuffs, buffService);
    }

    void EvaluateOwnBuff(IBuffData? buff, List<IBuffData> activeList, BuffService buffService)
    {
        EvaluateBuff(buff, activeList, buffService);
        NonGlobalBuffs.Add(buff);
    }

    /// <summary>What is aimed at an enemy can't be judged before a fight.</summary>
    bool AreConditionsMet(IBuffData buff, BuffService buffService) =>
        buff.Conditions.Length == 0 || HasShip && buff.Target.Value < BuffTarget.Values.EnemyShip && buffService?.AreAllBuffConditionsMet(buff, this, false) == true;
}
