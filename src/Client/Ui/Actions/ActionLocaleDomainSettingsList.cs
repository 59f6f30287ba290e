using System;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Actions;

/// <summary>The words and looks of all actions of the game.</summary>
public class ActionLocaleDomainSettingsList : SettingsAsset
{
    [Stored(Optional = true)] ActionLocaleSettingsList? _ship;
    [Stored(Optional = true)] ActionLocaleSettingsList? _officers;
    [Stored(Optional = true)] ActionLocaleSettingsList? _resources;
    [Stored(Optional = true)] ActionLocaleSettingsList? _starbase;
    [Stored(Optional = true)] ActionLocaleSettingsList? _modules;
    [Stored(Optional = true)] ActionLocaleSettingsList? _research;
    [Stored(Optional = true)] ActionLocaleSettingsList? _fleet;
    [Stored(Optional = true)] ActionLocaleSettingsList? _shop;
    [Stored(Optional = true)] ActionLocaleSettingsList? _missions;
    [Stored(Optional = true)] ActionLocaleSettingsList? _alliances;
    [Stored(Optional = true)] ActionLocaleSettingsList? _dialogues;
    [Stored(Optional = true)] ActionLocaleSettingsList? _users;
    [Stored(Optional = true)] ActionLocaleSettingsList? _poi;
    [Stored(Optional = true)] ActionLocaleSettingsList? _chat;
    [Stored(Optional = true)] ActionLocaleSettingsList? _awayTeams;
    [Stored(Optional = true)] ActionLocaleSettingsList? _minigames;

    public ActionLocaleSetting? GetSettingsForType(Domain domain, ActionType type) => ListOf(domain)?.GetSettingsForType(type);

    public bool TryGetSettingsForType(Domain domain, ActionType type, ref ActionLocaleSetting? result) => (result = GetSettingsForType(domain, type)) != null;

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
