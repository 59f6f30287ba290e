/*
 * Leads from a module to the template of its action in two lookups: GetAction finds the entry by
 * module ID, and that entry's ActionType is what GetActionPrefab looks for. Both lists are
 * searched from the front, so the first of duplicate entries wins.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>What a module's screen offers beside the upgrade, by module.</summary>
public class ModuleActionDatabase : SettingsAsset
{
    /// <summary>The template of each kind.</summary>
    [Stored] List<ActionToResourceMap> _actionsMapping = [];
    [Stored] List<ModuleActionDatabaseEntry> _actionsList = [];
    [Stored] ModuleActionDatabaseEntry _default = new(ModuleActionType.None, SectionID.AppInit, 0, 0);

    /// <summary>
    /// Modules without an entry all share the one default object, so a change to its fields would
    /// show for each of them.
    /// </summary>
    public ModuleActionDatabaseEntry GetAction(ModuleData data) => _actionsList.Find(entry => entry.ModuleId == data.ModuleID) ?? _default;

    /// <summary>
    /// Gives null, after logging an error, for a type that has no mapping. That holds for None as
    /// well.
    /// </summary>
    public AssetBundleResource? GetActionPrefab(ModuleActionType type)
    {
        var entry = _actionsMapping.Find(entry => entry.ActionType == type);
        if (entry == null)
            Debug.LogErrorFormat("Unknown ActionType:{0} - no prefab mapped", type);
        return entry?.Resource;
    }
}

public enum ModuleActionType
{
    None, GotoSection, Fleet, Effect, Ship
}

[Serializable]
public class ActionToResourceMap
{
    [Stored] public ModuleActionType ActionType;
    [Stored] public AssetBundleResource Resource = new();
}

[Serializable]
public class ModuleActionDatabaseEntry
{
    [Stored] public int ModuleId;
    [Stored] public ModuleActionType ActionType;

    /// <summary>Where the action leads.</summary>
    [Stored] public SectionID SectionParameter;

    /// <summary>The number in the text id of its button.</summary>
    [Stored] public int LocaId;
    [Stored] public int ArtId;

    public ModuleActionDatabaseEntry()
    {
    }

    /// <summary>
    /// Leaves ModuleId at 0. The default entry needs none, as it is reached by a failed search and
    /// not by its ID.
    /// </summary>
    public ModuleActionDatabaseEntry(ModuleActionType type, SectionID sectionParam, int locaId, int artId) =>
        (ActionType, SectionParameter, LocaId, ArtId) = (type, sectionParam, locaId, artId);
}
