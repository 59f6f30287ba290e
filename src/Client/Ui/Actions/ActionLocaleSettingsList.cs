using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>The actions of one domain. Those that are jobs may say something else for each tier.</summary>
public class ActionLocaleSettingsList : SettingsAsset
{
    [Stored] Domain _domain;
    [Stored(Optional = true)] ActionLocaleSetting? _upgrade;
    [Stored(Optional = true)] ActionLocaleSetting? _promote;
    [Stored(Optional = true)] ActionLocaleSetting? _purchase;
    [Stored(Optional = true)] ActionLocaleSetting? _manage;
    [Stored(Optional = true)] ActionLocaleSetting? _harvest;
    [Stored(Optional = true)] ActionLocaleSetting? _repair;
    [Stored(Optional = true)] ActionLocaleSetting? _recall;
    [Stored(Optional = true)] ActionLocaleSetting? _view;
    [Stored(Optional = true)] ActionLocaleSetting? _demote;
    [Stored(Optional = true)] ActionLocaleSetting? _move;
    [Stored(Optional = true)] ActionLocaleSetting? _attack;
    [Stored(Optional = true)] ActionLocaleSetting? _assign;
    [Stored(Optional = true)] ActionLocaleSetting? _add;
    [Stored(Optional = true)] ActionLocaleSetting? _remove;
    [Stored(Optional = true)] ActionLocaleSetting? _claim;
    [Stored(Optional = true)] ActionLocaleSetting? _chat;
    [Stored(Optional = true)] ActionLocaleSetting? _help;
    [Stored(Optional = true)] ActionLocaleSetting? _invite;
    [Stored(Optional = true)] ActionLocaleSetting? _report;
    [Stored(Optional = true)] ActionLocaleSetting? _copy;
    [Stored(Optional = true)] ActionLocaleSetting? _share;
    [Stored(Optional = true)] ActionLocaleSetting? _upgradeTrait;
    [Stored(Optional = true)] ActionLocaleSetting?[]? _upgradeSettings;
    [Stored(Optional = true)] ActionLocaleSetting?[]? _promoteSettings;
    [Stored(Optional = true)] ActionLocaleSetting?[]? _repairSettings;

    ActionLocaleSetting[]? _settingList;

    public Domain Domain => _domain;

    public ActionLocaleSetting? GetSettingsForType(ActionType type) => type.Value switch
    {
        ActionType.Values.Invalid => null,
        ActionType.Values.Upgrade => _upgrade,
        ActionType.Values.Promote => _promote,
        ActionType.Values.Purchase => _purchase,
        ActionType.Values.Manage => _manage,
        ActionType.Values.Harvest => _harvest,
        ActionType.Values.Repair => _repair,
        ActionType.Values.Recall => _recall,
        ActionType.Values.View => _view,
        ActionType.Values.Demote => _demote,
        ActionType.Values.Move => _move,
        ActionType.Values.Attack => _attack,
        ActionType.Values.Assign => _assign,
        ActionType.Values.Add => _add,
        ActionType.Values.Remove => _remove,
        ActionType.Values.Claim => _claim,
        ActionType.Values.Chat => _chat,
        ActionType.Values.Help => _help,
        ActionType.Values.Invite => _invite,
        ActionType.Values.Report => _report,
        ActionType.Values.Copy => _copy,
        ActionType.Values.Share => _share,
        ActionType.Values.UpgradeTrait => _upgradeTrait,
        _ => throw new ArgumentOutOfRangeException(nameof(type), $"Missing value for {type}")
    };

    public bool TryGetSettingsForType(ActionType type, ref ActionLocaleSetting? result) => (result = GetSettingsForType(type)) != null;

    /// <param name="job">The one that the action runs; may be null.</param>
    public bool TryGetSettingsForType(ActionType type, IJob? job, ref ActionLocaleSetting? result) =>
        (result = job == null ? GetSettingsForType(type) : GetSettingsForTypeAndTier(type, job.Tier)) != null;

    /// <summary>A list that is too short for the tier leaves it to the settings of all.</summary>
    public ActionLocaleSetting? GetSettingsForTypeAndTier(ActionType type, int jobTier)
    {
        var tiers = type.Value switch
        {
            ActionType.Values.Repair => _repairSettings,
            ActionType.Values.Promote => _promoteSettings,
            ActionType.Values.Upgrade => _upgradeSettings,
            _ => null
        };
        return tiers != null && jobTier >= 0 && jobTier < tiers.Length ? tiers[jobTier] : GetSettingsForType(type);
    }

    public ActionLocaleSetting[] GetActionList()
    {
        if (_settingList is not { Length: > 0 })
            _settingList = [.. GetActionListInternal()];
        return _settingList;
    }

    /// <summary>The settings stand in the order of the action types.</summary>
    protected virtual List<ActionLocaleSetting> GetActionListInternal()
    {
        var list = new List<ActionLocaleSetting>();
        for (var i = 0; i < ActionType.Length; i++)
        {
            if (GetSettingsForType(new ActionType { Index = i }) is { } settings)
                list.Add(settings);
        }

        return list;
    }
}
