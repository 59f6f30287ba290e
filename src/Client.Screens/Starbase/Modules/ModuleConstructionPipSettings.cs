using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>The news that a module's badges count.</summary>
public class ModuleConstructionPipSettings : SettingsAsset
{
    [Stored] ModuleIdToPipType[] _moduleIdToPipTypes = [];

    Dictionary<int, ModuleIdToPipType>? _moduleIdToPipTypesDictionary;

    public void Initialize() => _moduleIdToPipTypesDictionary = _moduleIdToPipTypes.ToDictionary(static entry => entry.moduleId);

    /// <returns>An empty record for a module without news in that place.</returns>
    public ModuleIdToPipType GetPipTypesForModuleId(int moduleId, ModulePipPlacement placement)
    {
        if (_moduleIdToPipTypesDictionary == null)
            Initialize();
        return _moduleIdToPipTypesDictionary!.TryGetValue(moduleId, out var entry) && (entry.Placement & placement) != 0 ? entry : default;
    }

    /// <summary>Lets a badge count the module's news, or nothing.</summary>
    public void Apply(NotificationPipWidget pip, int moduleId, ModulePipPlacement placement)
    {
        var entry = GetPipTypesForModuleId(moduleId, placement);
        pip.PipType = new PipTypeFilter(entry.pipTypes ?? []);
        if (entry.pipTypes is { Length: > 0 })
            pip.IconType = entry.notificationIconType;
    }

    [Serializable]
    public struct ModuleIdToPipType
    {
        [Stored] public int moduleId;
        [Stored] public PipNotificationIconType notificationIconType;
        [Stored] public PipType[]? pipTypes;
        [Stored] public ModulePipPlacement Placement;
    }
}

[Flags]
public enum ModulePipPlacement
{
    /// <summary>The icon over the module.</summary>
    Floaty = 1,

    /// <summary>The module's screen.</summary>
    Details = 2
}
