using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.DataComposition;

/// <summary>
/// Sees to it that the server's content has its texts before game code gets it. Each place is asked in turn for what the places before
/// it lack; a text that can't be had is noted and holds nobody up.
/// </summary>
public class LocalisedContentManager : BasicDataCompositior
{
    readonly ICompositeRequest[] _requesters;
    readonly IContentCache _cache;

    public LocalisedContentManager(string localeId, IContentCache cache, params ICompositeRequest[] requesters)
    {
        (_cache, _requesters) = (cache, requesters);
        SetLocale(localeId);
    }

    public void SetLocale(string localeId) => Array.ForEach(_requesters, requester => requester.LocaleID = localeId);

    public override void Start(Action onFinish)
    {
        base.Start(onFinish);
        while (_compositions.TryDequeue(out var item))
        {
            if (!item.HasAnyIds)
            {
                item.TriggerOnFinish();
                continue;
            }

            Fetch(item, item.Ids);
            Fetch(item, item.StringIds);
        }
    }

    void Fetch<T>(CompositionQueueItem item, List<List<T>> ids) where T : notnull
    {
        var cache = (IContentCache<T>)_cache;
        foreach (var requester in _requesters.OfType<ICompositeRequest<T>>())
            ids = requester.Fetch(item.Categories, ids, OnComplete, OnMissing, OnError);

        void OnComplete(List<T> found, TranslationDynamicModel<T>? texts, string category)
        {
            foreach (var section in texts?.Model?.Sections.Where(section => section.Section == category) ?? [])
                cache.Add(category, section.Translations);
            item.Settle(category, found);
        }

        // The completion of these texts follows.
        void OnMissing(List<T> missing, TranslationDynamicModel<T>? texts, string category) => cache.AddMissing(category, missing);

        void OnError(string category, List<T> failed, Networking.Core.GSError? error)
        {
            cache.AddFailedToDownload(category, failed);
            item.Settle(category, failed);
        }
    }
}
