using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>What the screens of a station show: one of its modules, or the whole station when there is none.</summary>
public class ModuleDataContext : IReactiveObservable, IBackButtonContext, IActionContext
{
    /// <summary>The bit that tells of another <see cref="ResourceList"/>.</summary>
    public const int ResourceListFlag = 1;

    List<long>? _allMilitaryMightsByLevel;
    GenericHudResourcesData? _genericHudResourcesData;

    public ModuleDataContext(StarbaseManager manager, ModuleData? moduleData) => (Owner, ModuleData) = (manager, moduleData);

    public ModuleDataContext(AllianceStarbaseManager manager, ModuleData? moduleData) => (Owner, ModuleData) = (manager, moduleData);

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ModuleData? ModuleData { get; }
    public IActionHandler Owner { get; }
    public GenericButtonContext? ButtonContext { get; set; }
    public Action? OnBackButtonClicked { get; set; }
    public ActionLocaleSetting? ActionSettings { get; set; }
    public IList<ActionLocaleSetting>? ActionSettingsList { get; set; }
    public IActionData? Target => ModuleData;
    public IList<IActionData> Targets => [ModuleData!];
    public object[]? ButtonContextIdentifierParameters => null;

    /// <summary>The resources that the screen shows in its bar.</summary>
    public GenericHudResourcesData? ResourceList
    {
        get => _genericHudResourcesData;
        set
        {
            _genericHudResourcesData = value;
            DirtyFlagsObservable.SetFlag(ResourceListFlag);
        }
    }

    /// <summary>What each level of the module adds to the player's might.</summary>
    public List<long> AllMilitaryMightsByLevel => _allMilitaryMightsByLevel is { Count: > 0 } known ? known
        : _allMilitaryMightsByLevel = ModuleData?.ConfigData?.Levels.Select(static level => (long)level.MilitaryMight).ToList() ?? [];
}
