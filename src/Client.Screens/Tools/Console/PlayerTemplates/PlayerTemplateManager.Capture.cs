/*
 * Builds a template from the live state of the signed-in player: the level of the Operations
 * module, and the modules, researches and officers that have a level. GetCurrentUserData puts the
 * parts together for the form, and CloneUserAsTemplate saves the result at once. The lists are
 * lazy queries, and spreading them into arrays there fixes them at that moment.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate;

/// <summary>Makes a template of whoever is signed in.</summary>
public partial class PlayerTemplateManager
{
    const int Operations = 0;

    CachedService<StarbaseService> _starbaseService;
    CachedService<SpecService> _specService;

    public PlayerTemplateModel GetCurrentUserData() => new()
    {
        templateName = "User " + GameManager.Instance.GetUserId(),
        playerLevel = GetOperationsLevel(),
        modules = new() { data = [.. GetModulesData()] },
        researches = new() { data = [.. GetResearchData()] },
        officers = new() { data = [.. GetOfficersData()] }
    };

    /// <summary>
    /// The name comes from the user's id, so cloning the same user again replaces the former file
    /// and its entry.
    /// </summary>
    public string CloneUserAsTemplate() => SaveFile(GetCurrentUserData());

    /// <summary>
    /// 0 when there is no such module, which is below what FindFault accepts.
    /// </summary>
    public int GetOperationsLevel() => _starbaseService.Required.GetModuleData(Operations)?.CurrentLevel ?? 0;

    /// <summary>
    /// Passes over the first ID, modules that can't rise above level 1, and those still at level 0.
    /// </summary>
    public IEnumerable<PlayerTemplateModel.Module> GetModulesData() => (_starbaseService.Required.AllModuleIDs ?? []).Skip(1)
        .Select(_starbaseService.Required.GetModuleData)
        .OfType<ModuleData>().Where(static module => module is { MaxLevel: > 1, CurrentLevel: > 0 })
        .Select(static module => new PlayerTemplateModel.Module { moduleId = module.ModuleID, level = module.CurrentLevel });

    /// <summary>
    /// Trees are fetched by index, and one that yields null counts as empty.
    /// </summary>
    public IEnumerable<PlayerTemplateModel.Research> GetResearchData() => Enumerable.Range(0, _specService.Required.GetResearchTreeSpecs()?.Count ?? 0)
        .SelectMany(static tree => Hub.ResearchManager.GetOrCreateResearchTreeProjectsAtIndex(tree) ?? [])
        .OfType<ResearchProject>()
        .Where(static project => project.CurrentLevel > 0)
        .Select(static project => new PlayerTemplateModel.Research { researchId = project.Id, level = project.CurrentLevel });

    public IEnumerable<PlayerTemplateModel.Officer> GetOfficersData() => (Hub.InventoryManager.GetInventory(InventoryId.Officers)?.Items ?? [])
        .Select(static item => item.Officer)
        .Where(static officer => officer.Level > 0)
        .Select(static officer => new PlayerTemplateModel.Officer { officerId = officer.Id, level = officer.Level, rank = officer.RankIndex });
}
