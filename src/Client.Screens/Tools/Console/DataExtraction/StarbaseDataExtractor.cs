/*
 * Writes one row for each module, with the time, costs and requirements of its next upgrade.
 * ExtractData runs through both stations as one sequence, and the inherited helpers turn buffs and
 * costs into text. Describe does the same for a requirement, and all of a module's requirements
 * share the last cell.
 */
using System.Linq;
using System.Text;

namespace Vantro.Utilities.DataExtraction;

/// <summary>The modules of the player's station, then those of the alliance's.</summary>
public class StarbaseDataExtractor : DataExtractor
{
    /// <summary>
    /// Has neither outer quotation marks nor a closing comma, because Cells adds them around the
    /// joined parts.
    /// </summary>
    const string TripleFormatNoComma = "[{0}, Id: {1}, Level: {2}]";

    static CachedService<StarbaseService> _starbaseService;
    static CachedService<AllianceStarbaseService> _allianceStarbaseService;

    public static void ExtractData()
    {
        var output = new StringBuilder("Id,Name,Level,Max Level,Upgrade Duration,Seconds,Buffs,Instant Cost,Resource Cost,Requirements\n");
        // The alliance's service may be absent, and then only the player's modules are listed; a
        // missing map of modules counts as empty.
        foreach (var module in Enumerable.Concat(_starbaseService.Required.AllModules?.Values
            ?? Enumerable.Empty<ModuleData>(), _allianceStarbaseService.Service?.AllModules?.Values ?? Enumerable.Empty<ModuleData>()))
        {
            AddLine(output, Cells(
                module.ModuleID, NameOf(module), module.CurrentLevel, module.MaxLevel, module.GetActionTimeCost(ActionType.Upgrade)?.TotalDuration, module.UpgradeDuration,
                ExtractBuffs(module.Buffs), ExtractInstantCosts(module, ActionType.Upgrade), ExtractActionCosts(module, ActionType.Upgrade),
                string.Concat((module.NextLevelData?.Requirements ?? Enumerable.Empty<Requirement>()).Select(Describe))));
        }

        SaveFile(output.ToString(), "Starbase");
    }

    /// <summary>
    /// An empty localized text gives way to the name in the module's configuration.
    /// </summary>
    static string NameOf(ModuleData module) => Text("starbase_module_{0}", "starbase_modules", module.ModuleID) is { Length: > 0 } name ? name : module.ConfigData.Name;

    /// <summary>Empty for what the player couldn't look up in these files.</summary>
    static string Describe(Requirement requirement)
    {
        (string Kind, long? Id) target = requirement.Type switch
        {
            RequirementType.ModuleLevel => ("Module", requirement.TargetModuleData?.ModuleID),
            RequirementType.ResearchLevel => ("Research", requirement.TargetResearchProject?.Id),
            RequirementType.FactionRank => ("Faction", requirement.TargetFactionsData?.Spec?.Id),
            RequirementType.AllianceLevel => ("Alliance Lv", requirement.TargetAllianceProfile?.Id),
            _ => ("", null)
        };
        // A kind not listed above, or a target that is missing, has no id and adds nothing. Module
        // 12 at level 5 becomes [Module, Id: 12, Level: 5].
        return target.Id is { } id ? Format(TripleFormatNoComma, target.Kind, id, requirement.Level) : "";
    }
}
