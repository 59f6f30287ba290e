using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Actions;

/// <summary>How a condition of the game's data is called: a module, a project, a ship, and the level that it has to have.</summary>
public static class RequirementTexts
{
    /// <summary>Ranks and officers are counted in points, not in levels.</summary>
    public static bool CountsPoints(Requirement requirement) => requirement.Type is RequirementType.FactionRank or RequirementType.TotalOfficerLevel;

    public static LocaleTextContext NameOf(Requirement requirement) => requirement.Type switch
    {
        RequirementType.ResearchLevel => Named("research_project_name_{0}", "research", requirement),
        RequirementType.FactionRank => Named("resource_name_{0}", "materials", requirement),
        RequirementType.AllianceLevel => Named("main_title", "alliances", requirement),
        RequirementType.OfficerRank => Named("drevaner_commander_rank", "drevaner", requirement),
        RequirementType.OfficerLevel => Named("drevaner_commander_level", "drevaner", requirement),
        RequirementType.TotalOfficerLevel => Named("total_officer_level", "officers", requirement),
        RequirementType.ShipTier => Named("ship_name_{0}", "ships", requirement),
        _ => Named("starbase_module_{0}_name", "starbase_modules", requirement)
    };

    public static LocaleTextContext LevelOf(Requirement requirement) => requirement.Type == RequirementType.ShipTier
        ? new("ship_management_tier", "ship_management") { OverrideBaseIdentifier = true, TextParameters = [requirement.Level] }
        : new("starbase_level", "starbase_modules") { OverrideBaseIdentifier = true, TextParameters = [requirement.Level] };

    /// <summary>The first that isn't met, as a sentence; null when none of them has a name.</summary>
    public static LocaleTextContext? NameMissing(IEnumerable<ActionRequirement>? requirements) =>
        requirements?.OfType<Requirement>().FirstOrDefault(static requirement => !requirement.IsMet) is not { } missing ? null
            : IsToCollect(missing) ? Sentence("requirement_to_collect", NameOf(missing))
            : Sentence(WordsFor(missing.Type), NameOf(missing), missing.Level);

    static string WordsFor(RequirementType type) => type switch
    {
        RequirementType.ShipTier => "requirement_tier",
        RequirementType.FactionRank or RequirementType.TotalOfficerLevel or RequirementType.OfficerRank => "requirement_points",
        _ => "requirement_level"
    };

    /// <summary>The module is built, but nobody has come for it.</summary>
    static bool IsToCollect(Requirement requirement) => requirement is { Type: RequirementType.ModuleLevel, TargetModuleData: { } module }
        && Hub.JobsManager.GetJobForModule(module.ModuleID, JobType.StarbaseConstruction) is { State: JobState.Complete };

    static LocaleTextContext Sentence(string identifier, params object[] parts) =>
        new(identifier, "actions") { OverrideBaseIdentifier = true, ForceLocalizeParams = true, TextParameters = parts };

    static LocaleTextContext Named(string identifier, string category, Requirement requirement) =>
        new(identifier, category) { OverrideBaseIdentifier = true, IdentifierParameters = [requirement.LocaId] };
}
