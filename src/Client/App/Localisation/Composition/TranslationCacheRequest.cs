/*
 * Asks the cache which ids need no fetching, reports these as complete and returns the others for
 * the next requester, category by category. Neither Fetch uses OnMissing or OnError.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.DataComposition;

/// <summary>Finds the texts that the client holds already.</summary>
public class TranslationCacheRequest(IContentCache cache) : ICompositeRequest<long>, ICompositeRequest<string>
{
    public string LocaleID { get; set; } = "";

    public List<List<long>> Fetch(string[] categories, List<List<long>> ids, LocalizationCallback<long> OnComplete, LocalizationCallback<long> OnMissing,
        LocalizationErrorCallback<long> OnError) => Find(categories, ids, OnComplete);

    public List<List<string>> Fetch(string[] categories, List<List<string>> ids, LocalizationCallback<string> OnComplete, LocalizationCallback<string> OnMissing,
        LocalizationErrorCallback<string> OnError) => Find(categories, ids, OnComplete);

    /// <summary>
    /// The final ToList makes the callbacks run now and once, since Zip alone would wait until
    /// somebody reads it.
    /// </summary>
    List<List<T>> Find<T>(string[] categories, List<List<T>> ids, LocalizationCallback<T> onComplete) => categories.Zip(ids, (category, wanted) =>
    {
        var isHeld = ((IContentCache<T>)cache).Check(category, wanted);
        // Without an answer from the cache nothing is settled, and all ids go on.
        if (isHeld == null)
            return wanted;

        // If 7 and 8 are wanted and the answer is true, false, then 7 is completed and 8 returned.
        onComplete(wanted.Where((_, i) => isHeld[i]).ToList(), null, category);
        return wanted.Where((_, i) => !isHeld[i]).ToList();
    }).ToList();
}
