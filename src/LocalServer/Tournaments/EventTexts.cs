using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Texts;
using Vantro.Client.Localization;

namespace Orvex.LocalServer.Tournaments;

/// <summary>
/// Writes the texts that follow from an event's rules: how its points are earned, what a goal of the day is called. The second half of a season is called
/// like the first.
/// </summary>
internal sealed class EventTexts(EventBook book, StaticTables tables) : IComposedTexts
{
    private const string Category = "event";

    private static readonly string[] s_texts = ["title", "subtitle", "desc"];

    private readonly Dictionary<long, ResourceSpec> _resources = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.ToDictionary();

    public IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written)
    {
        if (!written.TryGetValue(Category, out var own))
        {
            return [];
        }

        var texts = own.ToDictionary(static text => text.Key);
        return book.All.SelectMany(Describe).Select(static text => (Category, text)).ToList();

        IEnumerable<TextEntry> Describe(EventPlan plan)
        {
            if (plan.Category == EventCategories.Dailygoals && !texts.ContainsKey("title_" + plan.Key))
            {
                yield return Ask("title_" + plan.Key, plan);
            }

            if (plan.Whole is not "" && plan.Rules.Count > 0)
            {
                yield return Ask("desc_" + plan.Key, plan);
            }

            foreach (var text in s_texts.Where(text => plan.Pass != 0 && !texts.ContainsKey($"{text}_{plan.Key}")))
            {
                yield return new TextEntry($"{text}_{plan.Key}", plan.Key, texts[$"{text}_{plan.Season}"].ByLanguage);
            }

            foreach (var (rule, place) in plan.Rules.Select(static (rule, index) => (rule, index + 1)))
            {
                var isSmall = rule is { IsByLevel: false, Points: > 0 and < 1 };
                var (worthKey, each) = (rule.IsByLevel ? "worth_level" : isSmall ? "worth_many" : "worth_each", isSmall ? Math.Round(1 / rule.Points) : rule.Points);
                var (worth, from) = (texts.GetValueOrDefault($"{worthKey}_{rule.For.Key}", texts[worthKey]), texts["worth_from"]);
                yield return new TextEntry($"scoring_info_title_{place}_{plan.Key}", plan.Key, NameOf(rule).ByLanguage);
                yield return new TextEntry($"scoring_info_table_{place}_{plan.Key}", plan.Key, worth.ByLanguage.Keys.ToDictionary(static language => language, language =>
                    string.Format(CultureInfo.InvariantCulture, CountedText.For(language, (long)each, worth.In(language)), Number(each)) + (rule.From > 0 ? "\n" + string.Format(CultureInfo.InvariantCulture, from.In(language), rule.From) : "")));
            }
        }

        TextEntry Ask(string key, EventPlan plan) => texts.TryGetValue($"goal_{plan.Rules[0].For.Key}", out var goal)
            ? new(key, plan.Key, goal.ByLanguage.ToDictionary(static text => text.Key,
                text => string.Format(CultureInfo.InvariantCulture, CountedText.For(text.Key, (long)plan.Steps[0].To, text.Value), Goal(plan, text.Key))))
            : Fill(key, plan, texts["goal_count"], NameOf(plan.Rules[0]).In, language => Goal(plan, language));

        TextEntry NameOf(PointRule rule)
        {
            var name = texts[$"deed_{rule.For.Key}{(rule.IsAbroad ? "_abroad" : "")}"];
            return rule.Resource == 0 ? name : Fill(name.Key, null, name, written["materials"].First(text => text.Key == $"resource_name_{_resources[rule.Resource].IdRefs.LocaId}").In);
        }
    }

    /// <summary>The number that a goal asks for, as the language writes it: 5,000 or 5.000.</summary>
    private static string Goal(EventPlan plan, string language) => CountedText.Number(language, (long)plan.Steps[0].To);

    private static string Number(double number) => number.ToString(CultureInfo.InvariantCulture);

    private static TextEntry Fill(string key, EventPlan? plan, TextEntry form, params Func<string, string>[] words) => new(key, plan?.Key ?? "", form.ByLanguage.Keys.ToDictionary(
        static language => language, language => string.Format(CultureInfo.InvariantCulture, form.In(language), [.. words.Select(word => word(language))])));
}
