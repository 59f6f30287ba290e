/*
 * Builds the texts of missions from names already written and two lists, steps.csv and
 * names_in_steps.csv. Compose gathers the names by key and sends each objective in the book
 * through Fill. Fill asks Describe for a form and its words, turns the words into names or numbers
 * for each language of the form, and makes the title of the step from them. Compose adds the
 * book's own texts and a title for each speaker, all under the one content category. The spec
 * tables are read once, at construction, and serve Describe as lookups.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Texts;
using Vantro.Client.Localization;

namespace Orvex.LocalServer.Missions;

/// <summary>What people say in missions, and what their steps ask for: that follows from the step itself.</summary>
internal sealed class MissionTexts(LocalServerOptions options, MissionBook book, StaticTables tables) : IComposedTexts
{
    /// <summary>
    /// A blueprint's OutputReference is the key into _hulls, so a step that asks for a ship needs
    /// both tables to reach the ship's name.
    /// </summary>
    private readonly Dictionary<long, BlueprintSpec> _plans = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.ToDictionary();
    private readonly Dictionary<long, HullSpec> _hulls = tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.ToDictionary();
    /// <summary>
    /// Steps hold a resource's id, but the keys of names hold its LocaId; this table leads from one
    /// to the other.
    /// </summary>
    private readonly Dictionary<long, ResourceSpec> _resources = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.ToDictionary();

    /// <summary>
    /// Names are looked up by key across all categories, with the entries of the content category
    /// put first. DistinctBy keeps the first of equal keys, so if that category and another both
    /// have title_7, the content's entry is used, and ToDictionary doesn't meet a key twice.
    /// </summary>
    public IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written)
    {
        // Without this category nothing at all is composed, neither the book's texts nor the
        // speakers' titles, and the two lists aren't opened.
        if (!written.ContainsKey("starbase_modules"))
        {
            return [];
        }

        var forms = new TaggedTexts(Path.Combine(options.ContentFolder, "server", "missions", "steps.csv"));
        var inSteps = new TaggedTexts(Path.Combine(options.ContentFolder, "server", "missions", "names_in_steps.csv"));
        // Offers have numbers that stars have, too.
        var names = written[IContentTexts.Category].Concat(written.Values.SelectMany(static texts => texts)).DistinctBy(static text => text.Key).ToDictionary(static text => text.Key);
        // The spread fills the list at once, so a step or speaker whose name isn't among the keys
        // throws here and not later, when the result is read.
        return [.. book.Texts
            .Concat(book.All.SelectMany(static plan => plan.Spec.Objectives).Select(step => Fill(step, forms, names, inSteps)))
            .Concat(Speakers().Select(person => names[$"officer_name_{person}"] with { Key = $"title_{person}", Id = Text(person) }))
            .Select(static text => (IContentTexts.Category, text))];
    }

    /// <summary>
    /// Numbers become parts of keys and ids, so they mustn't change with the culture of the
    /// machine.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The speakers whom the client doesn't find among its officers.</summary>
    private IEnumerable<long> Speakers() => book.All.SelectMany(static plan => plan.Spec.Objectives)
        .SelectMany(static step => step.Metadata.DialogueStart.Concat(step.Metadata.DialogueEnd).Concat(step.Metadata.DialogueDilemma))
        .Where(static talk => talk.CharacterIdRefs != null).Select(static talk => talk.CharacterIdRefs.LocaId).Distinct();

    /// <summary>
    /// The languages of the result are those of the row in steps.csv. The position of a word in the
    /// array is its placeholder: for "mine_at", {0} is the resource, {1} the amount and {2} the
    /// place, so a row and its case in Describe have to change together. A string is taken as the
    /// key of a name, and anything else is converted to a whole number.
    /// </summary>
    private TextEntry Fill(MissionObjective step, TaggedTexts forms, Dictionary<string, TextEntry> names, TaggedTexts inSteps)
    {
        // The count given to CountedText.For is the step's TargetCounterValue, which needn't be
        // one of the numbers among the words.
        var (form, words) = Describe(step);
        return new TextEntry($"title_{step.Id}", Text(step.Id), forms[form].ByLanguage.ToDictionary(static text => text.Key, text => string.Format(
            CultureInfo.InvariantCulture, CountedText.For(text.Key, step.TargetCounterValue, text.Value), [.. words.Select(word => word is string name ? InStep(names[name], inSteps, text.Key) : CountedText.Number(text.Key, Convert.ToInt64(word, CultureInfo.InvariantCulture)))])), form);
    }

    /// <summary>Languages that decline names have them in a list, as they stand in these lines. Stars and planets needn't be there.</summary>
    private static string InStep(TextEntry name, TaggedTexts inSteps, string language)
    {
        // The list is searched by the English name, whatever the language wanted. Only keys with
        // "title_" may be missing from it, and these go through PlaceNames instead. A row that
        // lacks the language falls back to the plain name.
        string english = name.In(TextEntry.English);
        return name.Key.StartsWith("title_", StringComparison.Ordinal) && !inSteps.Has(english)
            ? PlaceNames.BehindAWord(name.In(language), language)
            : inSteps[english].ByLanguage.GetValueOrDefault(language) ?? name.In(language);
    }

    /// <summary>A row of steps.csv, and what stands in it: numbers, and the keys of names.</summary>
    private (string Form, object[] Words) Describe(MissionObjective step)
    {
        // The first case that fits wins, so the narrow ones must stay above the general ones of
        // the same type. A module step with Level 1 gives "found", while Level 5 falls to the next
        // case and gives "raise" with the 5. Patterns with "is var" always match and only give the
        // attributes a short name.
        var wish = step.Attributes;
        // Zero means "not set" in several cases: a TargetNode of 0 gives "mine" without a place,
        // and an OfficerLevel of 0 makes the step about rank, for one officer if OfficerId is set
        // and for any if not. A ShipGrade of 3 gives "own" with 3, but a grade of 1 or 0 gives
        // "improve" with the tier. Types without a case end as "learn", which has no words.
        return step.Type switch
        {
            ObjectiveType.TargetDestination => ("reach", [$"title_{wish.TargetDestinationAttributes.TargetSystem}"]),
            ObjectiveType.PlanetDestination => (step.TargetCounterValue == Goals.ThereAndDone ? "ring" : "visit", [$"title_{wish.PlanetDestinationAttributes.TargetPlanet}"]),
            ObjectiveType.StarbaseModuleLevel when wish.StarbaseModuleLevelAttribues is { Level: 1 } module => ("found", [$"starbase_module_{module.ModuleId}_name"]),
            ObjectiveType.StarbaseModuleLevel when wish.StarbaseModuleLevelAttribues is var module => ("raise", [$"starbase_module_{module.ModuleId}_name", module.Level]),
            ObjectiveType.DefeatNpcInstantiated when wish.DefeatNpcInstantiatedAttribues is var rival && book.IsEncounter(step) =>
                ("meet", [$"marauder_name_only_{rival.NpcId}", $"title_{rival.TargetSystem}"]),
            ObjectiveType.DefeatNpcInstantiated when wish.DefeatNpcInstantiatedAttribues is var prey => ("hunt", [$"marauder_name_only_{prey.NpcId}", $"title_{prey.TargetSystem}"]),
            ObjectiveType.DefeatNpcGlobal when wish.DefeatNpcGlobalAttribues is { Level: <= 1 } prey => ("beat_any", [prey.Count]),
            ObjectiveType.DefeatNpcGlobal when wish.DefeatNpcGlobalAttribues is var prey => ("beat", [prey.Count, prey.Level]),
            ObjectiveType.StartMining => ("dock", [Resource(wish.StartMiningAttribues.ResourceId)]),
            ObjectiveType.MineResources when wish.MineResourcesAttribues is { TargetNode: not 0 } load =>
                ("mine_at", [Resource(load.ResourceId), load.ResourceAmount, $"title_{load.TargetNode}"]),
            ObjectiveType.MineResources when wish.MineResourcesAttribues is var load => ("mine", [Resource(load.ResourceId), load.ResourceAmount]),
            ObjectiveType.ReturnFleetToStation => ("return", []),
            ObjectiveType.BuildFromBlueprint => ("build", [$"ship_name_{_hulls[_plans[wish.BuildFromBlueprintAttribues.BlueprintId].OutputReference].IdRefs.LocaId}"]),
            ObjectiveType.DilemmaObjective when step.Metadata.DialogueDilemma[0] is var question => ("choose", [$"officer_name_{question.CharacterIdRefs?.LocaId ?? question.CharacterId}"]),
            ObjectiveType.RecruitNewOfficer => ("recruit", [$"officer_name_{wish.RecruitNewOfficerAttribues.OfficerId}"]),
            ObjectiveType.DonateResources when wish.DonateResourcesAttributes is var gift => ("donate", [Resource(gift.ResourceId), gift.ResourceAmount]),
            ObjectiveType.StockpileResources when wish.StockpileResourcesAttributes is var load => ("store", [Resource(load.ResourceId), load.ResourceAmount]),
            ObjectiveType.CompleteFactionMissions when wish.CompleteFactionMissionsAttributes is var service => ("serve", [$"faction_name_{service.FactionId}", service.MissionCount]),
            ObjectiveType.UpgradeShip when wish.UpgradeShipAttributes is { ShipGrade: > 1 and var grade } => ("own", [grade]),
            ObjectiveType.UpgradeShip => ("improve", [wish.UpgradeShipAttributes.ShipTier]),
            ObjectiveType.OfficerLevelAndRank when wish.OfficerLevelAndRankAttributes is { OfficerLevel: 0, OfficerId: not 0 } pupil =>
                ("promote_one", [$"officer_name_{pupil.OfficerId}", $"officer_rank_{pupil.OfficerRank}"]),
            ObjectiveType.OfficerLevelAndRank when wish.OfficerLevelAndRankAttributes is { OfficerLevel: 0 } pupil => ("promote", [$"officer_rank_{pupil.OfficerRank}"]),
            ObjectiveType.OfficerLevelAndRank => ("train", [step.TargetCounterValue]),
            ObjectiveType.DefeatFactionShips when wish.DefeatFactionShipsAttributes is var prey => ("fight", [$"faction_name_{prey.FactionId}", prey.Count]),
            ObjectiveType.AssignOfficerToDrydock => ("seat", [$"officer_name_{wish.AssignOfficerToDrydockAttributes.OfficerId}"]),
            ObjectiveType.MinigameStage => ("duel", []),
            ObjectiveType.MoveStarbase => ("settle", [wish.MoveStarbaseAttributes.MinimumSystemLevel]),
            _ => ("learn", []),
        };
    }

    /// <summary>
    /// The id must be in the table, since the indexer throws for an unknown one.
    /// </summary>
    private string Resource(long id) => $"resource_name_{_resources[id].IdRefs.LocaId}";
}
