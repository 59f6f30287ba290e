/*
 * Sends the wanted ids of all categories together and splits the reply or the failure into
 * callbacks for each category. The callbacks carry the ids that were asked for, so the batch that
 * waits for them can finish.
 */
using System.Collections.Generic;

namespace Vantro.Networking.DataComposition;

/// <summary>Fetches from the platform all texts that are still wanted, in one request.</summary>
public class TranslationServiceRequest(TranslationService service) : ICompositeRequest<long>, ICompositeRequest<string>
{
    public string LocaleID { get; set; } = "";

    public List<List<long>> Fetch(string[] categories, List<List<long>> ids, LocalizationCallback<long> OnComplete, LocalizationCallback<long> OnMissing,
        LocalizationErrorCallback<long> OnError) => Request(categories, ids, OnComplete, OnMissing, OnError);

    public List<List<string>> Fetch(string[] categories, List<List<string>> ids, LocalizationCallback<string> OnComplete, LocalizationCallback<string> OnMissing,
        LocalizationErrorCallback<string> OnError) => Request(categories, ids, OnComplete, OnMissing, OnError);

    List<List<T>> Request<T>(string[] categories, List<List<T>> ids, LocalizationCallback<T> onComplete, LocalizationCallback<T> onMissing, LocalizationErrorCallback<T> onError)
    {
        // When the places before have found everything, no request goes out.
        if (ids.Exists(static wanted => wanted.Count > 0))
            service.RequestDynamicCategory(LocaleID, categories, ids, new CallbackContainer<TranslationDynamicModel<T>>(Take, Fail));
        // Leaves nothing for a requester that comes after this one.
        return [];

        void Take(TranslationDynamicModel<T> texts)
        {
            for (var i = 0; i < categories.Length; i++)
            {
                // Comes before onComplete, which may finish the batch: by then the cache must know
                // what is missing.
                if (texts.MissingIdsMultiple[i].Count > 0)
                    onMissing(texts.MissingIdsMultiple[i], texts, categories[i]);
                // Passes all wanted ids, the missing ones included. If 7 and 8 were wanted and 8
                // is missing, onMissing gets 8 and onComplete gets both.
                if (ids[i].Count > 0)
                    onComplete(ids[i], texts, categories[i]);
            }
        }

        void Fail(GSError? error)
        {
            for (var i = 0; i < categories.Length; i++)
                if (ids[i].Count > 0)
                    onError(categories[i], ids[i], error);
        }
    }
}
