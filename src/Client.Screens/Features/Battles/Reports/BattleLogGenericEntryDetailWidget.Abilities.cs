/*
 * Fills the log line for abilities of officers, hulls and forbidden tech. Both entry methods look
 * up the ability and its owner, and log an error and stop if either is missing. Otherwise they
 * choose the texts and pass them to ShowAbility, which writes them to the acting side's status
 * lines and then sets the names. OnDidBindContext calls them after it has hidden the portraits.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Abilities: whose it is and what it is called, and below that what it does.</summary>
public partial class BattleLogGenericEntryDetailWidget
{
    void ShowOfficerAbility(OfficerEvent officer)
    {
        // The type decides in which table AbilityOwnerId is looked up: as an officer, or else as a
        // hull.
        var (specs, isOfOfficer) = (Specs, officer.AbilityType == OfficerEvent.AbilityTypeEnum.Officer);
        var ability = specs.GetBuffSpec(officer.AbilityId, false)?.IdRefs;
        var owner = isOfOfficer ? specs.GetOfficerSpec(officer.AbilityOwnerId)?.IdRefs : specs.GetHull(officer.AbilityOwnerId)?.IdRefs;
        if (ability == null || owner == null)
        {
            // A missing ability is reported first, even if the owner is missing too.
            var (what, id) = ability == null ? ("ability", officer.AbilityId) : (isOfOfficer ? "officer" : "hull", officer.AbilityOwnerId);
            Debug.LogErrorFormat("{0}::No {1} spec found for {1} with id: {2}", GetType().Name, what, id);
            return;
        }

        var face = m_context.IsPlayerAction ? _playerOfficer : _opponentOfficer;
        // Only officers have a portrait. Binding has hidden both, so the acting side's has to be
        // switched on again here.
        if (isOfOfficer && face != null)
        {
            face.SceneObject.SetActive(true);
            face.SetIdentifierParams(owner.ArtId);
        }

        // The title joins the side's key with the names of owner and ability. For the description,
        // a hull's ability takes the short text of ships. An officer's takes the effect text if
        // one is translated for this ability's LocaId, and otherwise falls back to the short text
        // of officers.
        ShowAbility(
            new LocaleTextContext(_localeSettings.AbilityAttackerLineContext)
            {
                IdentifierParameters = [ActingKey],
                TextParameters =
                [
                    BattleLogLocaleSettings.With(isOfOfficer ? _localeSettings.OfficerNameLocaleTextContext : _localeSettings.ShipNameLocaleTextContext, owner.LocaId),
                    BattleLogLocaleSettings.With(isOfOfficer ? _localeSettings.OfficerAbilityNameLocaleTextContext : _localeSettings.ShipAbilityNameLocaleTextContext, ability.LocaId)
                ]
            },
            !isOfOfficer ? _localeSettings.ShipAbilityShortDescriptionContext
            : LocaleUtilities.HasTranslation(BattleLogLocaleSettings.With(_localeSettings.OfficerAbilityEffectContext, ability.LocaId)) ? _localeSettings.OfficerAbilityEffectContext
            : _localeSettings.OfficerAbilityShortDescriptionContext, ability, officer);
    }

    void ShowForbiddenTech(ForbiddenTechEvent tech)
    {
        // Both ids must resolve, as the owner supplies the title and the ability the description.
        var (ability, owner) = (Specs.GetBuffSpec(tech.AbilityId, false)?.IdRefs, Specs.GetForbiddenTechSpec(tech.AbilityOwnerId)?.IdRefs);
        if (ability == null || owner == null)
        {
            Debug.LogErrorFormat("{0}::No spec found for forbidden tech {1} with ability {2}", GetType().Name, tech.AbilityOwnerId, tech.AbilityId);
            return;
        }

        ShowAbility(BattleLogLocaleSettings.With(_localeSettings.ForbiddenTechNameLocaleTextContext, owner.LocaId), _localeSettings.ForbiddenTechShortDescriptionContext, ability, tech);
    }

    void ShowAbility(LocaleTextContext title, LocaleTextContext description, IdRefs ability, BattleAbilityEvent data)
    {
        // The number of lines depends on the layout: with one there is only a title, and with none
        // just the names are set.
        var lines = ActingStatusLines;
        if (lines.Length > 0)
            lines[0].SetContext(title);
        // The settings' context is copied so that this entry's parameters don't end up in it. The
        // value is passed twice, for two places in the text.
        if (lines.Length > 1)
            lines[1].SetContext(new LocaleTextContext(description) { IdentifierParameters = [ability.LocaId], TextParameters = [data.AbilityValue, data.AbilityValue] });
        ShowNames(data.ShipLocaId, data.ShipLocaId);
    }
}
