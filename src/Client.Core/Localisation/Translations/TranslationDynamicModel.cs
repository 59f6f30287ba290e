using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>The texts that were fetched for pieces of content, and the ids for which the server has none.</summary>
/// <typeparam name="T">Content is known by a number or by a name.</typeparam>
public class TranslationDynamicModel<T>
{
    /// <param name="originalIds">What was asked for in each category.</param>
    public TranslationDynamicModel(TranslationsContainer? model, List<List<T>> originalIds, string[] categories)
    {
        Model = model;
        Categories = categories.ToList();
        MissingIdsMultiple = categories.Zip(originalIds, FindMissing).ToList();
    }

    /// <summary>Null when the reply brought no texts at all.</summary>
    public TranslationsContainer? Model { get; }

    public List<string> Categories { get; }
    public List<List<T>> MissingIdsMultiple { get; }

    List<T> FindMissing(string category, List<T>? ids)
    {
        var found = (Model?.Sections ?? []).Where(section => section.Section == category).SelectMany(static section => section.Translations)
            .Select(static translation => translation.Id).ToHashSet();
        return (ids ?? []).Where(id => !found.Contains(Convert.ToString(id, CultureInfo.InvariantCulture) ?? "")).Distinct().ToList();
    }
}
