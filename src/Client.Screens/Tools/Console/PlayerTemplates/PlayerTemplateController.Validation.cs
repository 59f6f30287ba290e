/*
 * Finds the first rule that a template breaks and gives it back as a sentence for the tester; an
 * empty string means that it may be saved. Save goes through ValidateData, which adds whether the
 * template is new, because the test of the name depends on it. FindFault takes the name and the
 * player's level first, and then has Check walk the modules, researches and officers.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Only what a player could have reached is worth keeping.</summary>
public partial class PlayerTemplateController
{
    public const int HighestLevel = 50;
    /// <summary>
    /// Also parts the two guesses in MaxLevelOf: without the game's data, rank 3 allows level 15
    /// and rank 5 allows 30.
    /// </summary>
    const int HighestRank = 5;

    /// <returns>What is wrong, or nothing.</returns>
    public string ValidateData(PlayerTemplateModel model) => FindFault(model, _isCreatingNew);

    internal static string FindFault(PlayerTemplateModel model, bool isNew)
    {
        if (string.IsNullOrEmpty(model.templateName))
            return "The Template Name cannot be null";
        // A new name must match no template at all. An edited one may match its own file, which
        // IsNameOfAnother leaves out of the count.
        if (isNew ? Manager.TemplatesWithTheSameName(model.templateName) > 0 : Manager.IsNameOfAnother(model.templateName))
            return "A Template with the same Name already exists";
        if (model.playerLevel is < 1 or > HighestLevel)
            return $"The Player Level must be between 1 and {HighestLevel}";

        // Check gives null for a list without fault, so ?? goes on to the next list only then.
        return Check(model.modules.data, "module", static module => module.moduleId, (module, place) =>
                module.level > model.playerLevel ? $"The level for Module #{place} must be equal or smaller than the Player Level"
                : module.level < 1 ? $"The level for Module #{place} must be higher then 0"
                : null)
            ?? Check(model.researches.data, "research", static research => research.researchId, static (research, place) =>
                research.level < 1 ? $"The level for Research #{place} must be higher then 0" : null)
            ?? Check(model.officers.data, "officers", static officer => officer.officerId, static (officer, place) =>
                officer.level < 1 ? $"The level for Officer #{place} must be higher then 0"
                : officer.rank < 1 ? $"The rank for Officer #{place} must be higher then 0"
                : officer.rank > HighestRank ? $"The rank for Officer #{place} must be lower or equal to {HighestRank}"
                : officer.level > MaxLevelOf(officer) ? $"The level for Officer #{place} must be lower or equal to {MaxLevelOf(officer)}"
                : null)
            ?? "";
    }

    /// <summary>The highest level by the game's data. For an officer that it doesn't know, what is usual for the rank.</summary>
    internal static int MaxLevelOf(PlayerTemplateModel.Officer officer) =>
        (Hub.Initialized ? OrvexApp.Service<SpecService>() : null)?.GetOfficerSpecs(false)
            .Find(spec => spec.Id == officer.officerId)?.Ranks.ElementAtOrDefault(officer.rank - 1)?.MaxLevel ?? (officer.rank < HighestRank ? officer.rank * 5 : 30);

    static string? Check<T>(T[] entries, string kind, Func<T, long> idOf, Func<T, int, string?> judge)
    {
        var known = new HashSet<long>();
        // Evaluated lazily, so it stops at the first fault. With the ids 7, 9, 7 the third Add
        // returns false, and the repeated entry is reported without being judged. Places count
        // from 1, as the labels of the rows do.
        return entries.Select((entry, i) => known.Add(idOf(entry)) ? judge(entry, i + 1) : $"You have two or more instances of the same {kind}").FirstOrDefault(static fault => fault != null);
    }
}
