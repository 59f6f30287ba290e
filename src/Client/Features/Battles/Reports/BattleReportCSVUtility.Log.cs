namespace Vantro.Orvex.Combat;

/// <summary>The battle itself, a row for each shot and whatever else happened.</summary>
public partial class BattleReportCSVUtility
{
    void BattleLogToCSV(BattleTargetData report)
    {
        if (report.BattleLog is not { } log)
            return;

        TranslationsToCSV(_localeSettings.BattleLogHeaders.Headers);
        var round = -1;
        for (var i = 0; i < log.Count; i++)
        {
            if (log[i] is not BattleAction action)
                continue;
            if (action.ActionData is BattleRoundDivider title)
            {
                round = title.RoundNumber;
                continue;
            }

            Add(CreateSingleValueTranslation(round));
            Add(CreateSingleValueTranslation(i));
            Add(BattleLogLocaleSettings.With(_localeSettings.BattleActionType, (int)action.ActionType));
            BattleLogProcessAttackerAndTargetInfo(action.ActionData);
            BattleLogProcessAttackAction(action.ActionData);
            BattleLogProcessAbilityAction(action.ActionData);
            Add(action.ActionType == BattleActionType.ShieldDepleted ? _localeSettings.Yes : null);
            Add(action.ActionType == BattleActionType.CombatantDestroyed ? _localeSettings.Yes : null);
            Add(action.ActionData is BattleActionChargeWeaponsData charge ? CreateSingleValueTranslation(charge.ChargePercentage * 100) : null);
            EndRow();
        }

        EndSection();
    }

    void BattleLogProcessAttackerAndTargetInfo(IBattleActionData data)
    {
        var (attackingShip, targetShip) = data switch
        {
            BattleActionAttackData attack => (attack.AttackerShipLocaId, attack.TargetShipLocaId),
            BattleActionChargeWeaponsData charge => (charge.AttackerShipLocaId, charge.TargetShipLocaId),
            BattleAbilityEvent ability => (ability.ShipLocaId, ability.ShipLocaId),
            BattleActionShipData ship => (ship.ShipLocaId, ship.ShipLocaId),
            _ => (NoText, NoText)
        };
        BattleLogProcessCombatantInfo(data.AttackerUserProfile, data.AttackerAllianceProfile, data.IsAttackerArmadaMember, attackingShip);
        BattleLogProcessCombatantInfo(data.TargetUserProfile, data.TargetAllianceProfile, data.IsTargetArmadaMember, targetShip);
    }

    /// <param name="station">The alliance whose station it is, if it is one.</param>
    void BattleLogProcessCombatantInfo(UserProfile? profile, AllianceProfile? station, bool isArmadaMember, long shipLocaleId)
    {
        if (station != null)
        {
            AddAllianceProfileNameValue(station);
            AddAllianceProfileNameValue(station);
        }
        else
        {
            if (IsPlayerHidden(profile))
                profile = UserProfile.HiddenUserProfile;
            AddUserNameValue(profile);
            AddPlayerText(profile is { HasAlliance: true } ? profile.Alliance?.Name : null);
        }

        Add(_localeSettings.NameOfShip(shipLocaleId));
        Add(isArmadaMember ? _localeSettings.Yes : _localeSettings.No);
    }

    void BattleLogProcessAttackAction(IBattleActionData data)
    {
        if (data is not BattleActionAttackData attack)
        {
            AddEmptyValues(7);
            return;
        }

        Add(attack.CriticalHit ? _localeSettings.Yes : _localeSettings.No);
        foreach (var damage in new[]
                 {
                     attack.HullDamageTaken, attack.ShieldDamageTaken, attack.MitigatedDamage, attack.MitigatedQuarrantDamage, attack.StandardDamageDealt, attack.QuarrantDamageDealt
                 })
            Add(CreateSingleValueTranslation(damage));
    }

    void BattleLogProcessAbilityAction(IBattleActionData data)
    {
        if (data is not BattleAbilityEvent ability)
        {
            AddEmptyValues(4);
            return;
        }

        var specs = SpecManager.Instance;
        var isOfOfficer = ability is OfficerEvent { AbilityType: OfficerEvent.AbilityTypeEnum.Officer };
        Add(CreateSingleValueTranslation(ability is OfficerEvent officer ? officer.AbilityType.ToString() : ability.EventType.ToString()));
        Add(CreateSingleValueTranslation(ability.AbilityValue));
        AddName(isOfOfficer ? _localeSettings.OfficerAbilityNameLocaleTextContext : _localeSettings.ShipAbilityNameLocaleTextContext, specs.GetBuffSpec(ability.AbilityId, true)?.IdRefs);
        if (isOfOfficer)
            AddName(_localeSettings.OfficerName, specs.GetOfficerSpec(ability.AbilityOwnerId)?.IdRefs);
        else if (ability is OfficerEvent)
            AddName(_localeSettings.ShipNameLocaleTextContext, specs.GetHull(ability.AbilityOwnerId)?.IdRefs);
        else
            AddName(_localeSettings.ForbiddenTechNameLocaleTextContext, specs.GetForbiddenTechSpec(ability.AbilityOwnerId)?.IdRefs);
    }
}
