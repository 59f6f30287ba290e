using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Texts;
using Vantro.Client.Localization;

namespace Orvex.LocalServer.Shop;

/// <summary>
/// An offer without a title of its own is called after what it brings, one of the refinery also after what it takes. A plan has one recipe only and a long name,
/// so it stands alone. Whoever buys a crate or has one reads how likely each thing in it is, and whoever comes back what each tier of loyalty brings.
/// </summary>
internal sealed class OfferTexts(Offers offers, Chests chests, MissionBook missions, StaticTables tables) : IComposedTexts
{
    public const string Category = "bundle";

    private const string Loyalty = "loyalty", Crates = "chests";

    private readonly Dictionary<long, ResourceSpec> _resources = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.ToDictionary();
    private readonly Dictionary<long, long> _boosts = tables.Get<StaticSyncConsumableSpecsResponse>().Spec.ToDictionary(static spec => spec.Id, static spec => spec.IdRefs.LocaId);
    private readonly Dictionary<long, long> _hulls = tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.ToDictionary(static spec => spec.Key, static spec => spec.Value.IdRefs.LocaId);
    private readonly Dictionary<long, long> _plans = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.ToDictionary(static spec => spec.Key, static spec => spec.Value.OutputReference);

    public IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written)
    {
        if (!written.ContainsKey(Category))
        {
            return [];
        }

        var texts = written.ToDictionary(static category => category.Key, static category => category.Value.DistinctBy(static text => text.Key).ToDictionary(static text => text.Key));
        return offers.All.SelectMany(Describe).Select(static text => (Category, text))
            .Concat(offers.All.Where(static offer => offer.Category == Loyalty && offer.Loyalty > 0).SelectMany(WhatTierBrings).Select(static text => (Loyalty, text)))
            .Concat(chests.AllKinds.Select(kind => (Crates, new TextEntry($"chest_finds_{kind}", "", FindsIn(kind)))));

        IEnumerable<TextEntry> Describe(Offer offer)
        {
            var id = offer.Id.ToString(CultureInfo.InvariantCulture);
            if (!texts[Category].ContainsKey("title_" + id))
            {
                var name = offer.Crate > 0 ? texts[Crates][$"chest_name_{offer.Crate}"] : NameOf(offer.Goods[0]);
                var title = offer.Category.StartsWith("refining", StringComparison.Ordinal) && offer.Goods[0].Type != InventoryItemType.InventoryBlueprint
                    ? Fill(texts[Category]["refined_0"], ShortNameOf(offer.Prices[0].Resource), name)
                    : name;
                yield return title with { Key = "title_" + id, Id = id };
            }

            if (offer.Crate > 0)
            {
                yield return new TextEntry("odds_info_" + id, id, OddsOf(offer.Crate));
                yield return new TextEntry("odds_finds_" + id, id, FindsIn(offer.Crate));
            }
        }

        Dictionary<string, string> OddsOf(long crate) => EachIn(crate, (language, find, name, chance) =>
            string.Format(CultureInfo.InvariantCulture, texts[Category]["odds_line_0"].In(language), chance, name, CountedText.Number(language, find.Amount)));

        // The client shows each with its picture.
        Dictionary<string, string> FindsIn(long crate) => EachIn(crate, static (_, find, name, chance) =>
            string.Create(CultureInfo.InvariantCulture, $"{find.ToContent().Type}\t{find.Id}\t{find.Amount}\t{chance}\t{name}"));

        Dictionary<string, string> EachIn(long crate, Func<string, Find, string, double, string> line)
        {
            var content = chests.ContentOf(crate).OrderByDescending(static thing => thing.Chance).Select(thing => (thing.Find, Name: NameOf(thing.Find), thing.Chance)).ToList();
            return texts[Category]["odds_line_0"].ByLanguage.Keys.ToDictionary(static language => language, language =>
                string.Join('\n', content.Select(thing => line(language, thing.Find, thing.Name.In(language), thing.Chance))));
        }

        // The client asks for the boosts of a tier apart from the rest.
        IEnumerable<TextEntry> WhatTierBrings(Offer offer) =>
            from kind in offer.Goods.GroupBy(static find => find.Type == InventoryItemType.InventoryConsumable ? "buff_collection_" : "")
            from line in kind.Select((find, index) => Fill(texts[Loyalty]["tier_brings"], NameOf(find), find.Amount) with { Key = $"tier_{offer.Loyalty}_{kind.Key}reward_description_{index + 1}" })
            select line;

        TextEntry ShortNameOf(long resource) => texts["materials"][$"resource_name_short_{_resources[resource].IdRefs.LocaId}"];

        TextEntry NameOf(Find find) => find switch
        {
            { IsOpen: true, Id: Find.AnyRelic } => texts[Category]["odds_relic_0"],
            { IsOpen: true, Type: InventoryItemType.InventoryOfficerShard } => texts[Category][$"odds_officer_{-find.Id}"],
            { IsOpen: true } => texts[Category][$"odds_tech_{-find.Id}"],
            { Type: InventoryItemType.InventoryOfficerShard } => texts["officer_names"][$"officer_name_{find.Id}"],
            { Type: InventoryItemType.InventoryForbiddenTechShard } => texts["forbidden_tech"][$"forbidden_tech_name_{find.Id}"],
            { Type: InventoryItemType.InventoryConsumable } => texts["consumables"][$"consumable_name_{_boosts[find.Id]}"],
            { Type: InventoryItemType.InventoryChest } => texts[Crates][$"chest_name_{find.Id}"],
            { Type: InventoryItemType.InventoryBlueprint } => Fill(texts[Category]["odds_plan_0"], texts["ships"][$"ship_name_{_hulls[_plans[find.Id]]}"]),
            { Type: InventoryItemType.InventoryMissionAccess } => missions.Texts.First(text => text.Key == $"title_{find.Id}"),
            { Type: InventoryItemType.InventoryResource } => texts["materials"][$"resource_name_{_resources[find.Id].IdRefs.LocaId}"],
            _ => throw new InvalidOperationException($"An offer of {find.Type} {find.Id} needs a title."),
        };
    }

    /// <param name="words">Texts and numbers.</param>
    private static TextEntry Fill(TextEntry form, params object[] words)
    {
        return form with { ByLanguage = form.ByLanguage.ToDictionary(static text => text.Key, text => Written(text.Key, text.Value)) };

        string Written(string language, string text) =>
            string.Format(CultureInfo.InvariantCulture, text, [.. words.Select(word => word is TextEntry name ? name.In(language) : CountedText.Number(language, (long)word))]);
    }
}
