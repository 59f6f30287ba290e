/*
 * Passes questions and additions about dynamic texts on to the database, for content known by name
 * or by number. Numbers become strings first, so 42 and "42" mean the same entry. Additions leave
 * the category's other texts in place. Missing and failed texts are stored too, as empty entries
 * with a status.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>The store of texts, as those see it who complete the server's content.</summary>
public class ContentCacheWrapper(LocalizationCacheDatabase db) : IContentCache<string>, IContentCache<long>
{
    public List<bool>? Check(string category, List<string> ids) => db.CheckTranslations(category, ids);

    public List<bool>? Check(string category, List<long> ids) => db.CheckTranslations(category, ids);

    public void Add(string category, IList<Translation> values) => db.AddTranslations(category, true, GetTranslationData(values), false);

    public void AddMissing(string category, List<string> ids) => AddEmptyTranslations(category, ids, ContentIdStatus.MissingData);

    public void AddMissing(string category, List<long> ids) => AddMissing(category, ids.ConvertAll(Text));

    public void AddFailedToDownload(string category, List<string> ids) => AddEmptyTranslations(category, ids, ContentIdStatus.RequestFailed);

    public void AddFailedToDownload(string category, List<long> ids) => AddFailedToDownload(category, ids.ConvertAll(Text));

    /// <summary>
    /// Entries of another type than Translation are dropped, and null gives an empty list.
    /// </summary>
    public static List<TranslationData> GetTranslationData(IEnumerable<ITranslation<int, string>> entries) =>
        (entries ?? []).OfType<Translation>().Select(static entry => new TranslationData(entry.Id, entry.KeyHash, entry.Text, ContentIdStatus.Ok)).ToList();

    void AddEmptyTranslations(string category, List<string> ids, ContentIdStatus status) =>
        db.AddTranslations(category, true, ids.ConvertAll(id => new TranslationData(id, MurMurHash3.Hash(id), "", status)), false);

    /// <summary>
    /// Has to write numbers as CheckTranslations does, or the ids wouldn't match.
    /// </summary>
    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
