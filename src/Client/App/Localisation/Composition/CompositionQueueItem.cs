using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.DataComposition;

/// <summary>Models that wait for their texts, and what happens once each of these is there or known to be missing.</summary>
public class CompositionQueueItem
{
    readonly HashSet<(string Category, object Id)> _inProgress = new();
    Action? _onFinish;

    public CompositionQueueItem(List<ICompositedData> models, Action onFinish)
    {
        Categories = models.SelectMany(static model => model.LocalizationCategories).Distinct().ToArray();
        Ids = Collect<long>(models);
        StringIds = Collect<string>(models);
        _onFinish = onFinish;
    }

    public string[] Categories { get; }

    /// <summary>What is wanted in each category, by number and by name.</summary>
    public List<List<long>> Ids { get; }

    public List<List<string>> StringIds { get; }

    public bool HasAnyIds => _inProgress.Count > 0;

    /// <summary>Settles ids in one category: the same id may have texts in several, and each is awaited.</summary>
    public void Settle<T>(string category, List<T> ids) where T : notnull
    {
        foreach (var id in ids)
            _inProgress.Remove((category, id));
        if (!HasAnyIds)
            TriggerOnFinish();
    }

    /// <summary>Tells that it is done: once, however often it is called.</summary>
    public void TriggerOnFinish()
    {
        var onFinish = _onFinish;
        _onFinish = null;
        onFinish?.Invoke();
    }

    List<List<T>> Collect<T>(List<ICompositedData> models) where T : notnull
    {
        var wanted = Categories.ToDictionary(static category => category, static _ => new HashSet<T>());
        foreach (var model in models.OfType<ICompositedData<T>>())
            foreach (var (category, ids) in model.LocalizationCategories.Zip(model.ContentIdentifiers ?? []))
                wanted[category].UnionWith(ids ?? []);
        foreach (var (category, ids) in wanted)
            _inProgress.UnionWith(ids.Select(id => (category, (object)id)));
        return Array.ConvertAll(Categories, category => wanted[category].ToList()).ToList();
    }
}
