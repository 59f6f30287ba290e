/*
 * Finds the locale setting of an action in two steps: ListOf picks the list of the domain, and
 * that list is asked for the action type. The three public methods share this path and differ in
 * how they report a miss. A domain that ListOf does not know is an error and throws, even from the
 * Try methods, so a new domain needs a field and a case there.
 */
using System;

namespace Vantro.Orvex.Actions;

/// <summary>The words and looks of all actions of the game.</summary>
public class ActionLocaleDomainSettingsList : SettingsAsset
{
    [Stored] ActionLocaleSettingsList _ship = null!;
    [Stored] ActionLocaleSettingsList _officers = null!;
    [Stored] ActionLocaleSettingsList _resources = null!;
    [Stored] ActionLocaleSettingsList _starbase = null!;
    [Stored] ActionLocaleSettingsList _modules = null!;
    [Stored] ActionLocaleSettingsList _research = null!;
    /// <summary>
    /// May be left unset, and the lookup then finds nothing for this domain.
    /// </summary>
    [Stored(Optional = true)] ActionLocaleSettingsList? _fleet;
    [Stored] ActionLocaleSettingsList _shop = null!;
    [Stored] ActionLocaleSettingsList _missions = null!;
    [Stored] ActionLocaleSettingsList _alliances = null!;
    [Stored] ActionLocaleSettingsList _dialogues = null!;
    [Stored(Optional = true)] ActionLocaleSettingsList? _users;
    [Stored] ActionLocaleSettingsList _poi = null!;
    [Stored(Optional = true)] ActionLocaleSettingsList? _chat;
    [Stored] ActionLocaleSettingsList _awayTeams = null!;
    [Stored] ActionLocaleSettingsList _minigames = null!;

    /// <summary>
    /// Null comes from an Invalid domain, from an optional list that is not set, or from the list
    /// itself.
    /// </summary>
    public ActionLocaleSetting? GetSettingsForType(Domain domain, ActionType type) => ListOf(domain)?.GetSettingsForType(type);

    /// <summary>
    /// Writes result on a miss too: what the caller had in it is replaced by null.
    /// </summary>
    public bool TryGetSettingsForType(Domain domain, ActionType type, ref ActionLocaleSetting? result) => (result = GetSettingsForType(domain, type)) != null;

    /// <summary>
    /// A null spec gives false before anything is looked up, so here result keeps its old value.
    /// </summary>
    public bool TryGetSettingsForType(ActionSpec? actionSpec, ref ActionLocaleSetting? result) =>
        actionSpec != null && TryGetSettingsForType(actionSpec.Domain, actionSpec.ActionType, ref result);

    ActionLocaleSettingsList? ListOf(Domain domain) => domain.Value switch
    {
        Domain.Values.Invalid => null,
        Domain.Values.Ship => _ship,
        Domain.Values.Officers => _officers,
        Domain.Values.Resources => _resources,
        Domain.Values.Starbase => _starbase,
        Domain.Values.Modules => _modules,
        Domain.Values.Research => _research,
        Domain.Values.Fleet => _fleet,
        Domain.Values.Shop => _shop,
        Domain.Values.Missions => _missions,
        Domain.Values.Alliances => _alliances,
        Domain.Values.Dialogues => _dialogues,
        Domain.Values.Users => _users,
        Domain.Values.Poi => _poi,
        Domain.Values.Chat => _chat,
        Domain.Values.Awayteams => _awayTeams,
        Domain.Values.Minigames => _minigames,
        _ => throw new ArgumentOutOfRangeException(nameof(domain), $"Missing value for {domain}")
    };
}
