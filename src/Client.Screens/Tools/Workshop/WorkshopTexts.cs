/*
 * Fills the language manager with texts from the csv tables in content/texts below the program's
 * directory, unless it already has an initialised database. On start a routine initialises a new
 * database, has Read fill it, and only then hands it over and announces the language change, so
 * that listeners find the texts in place.
 */
using System;
using System.Collections;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Vantro.Client.Tools;

/// <summary>Gives a scene the game's texts without a login: it reads the tables that lie beside the program for the server.</summary>
public sealed class WorkshopTexts : Behaviour
{
    protected override void OnStarted() => StartRoutine(Load());

    static IEnumerator Load()
    {
        var languages = LanguageManager.Instance;
        if (languages.LocaleDB is { Initialized: true })
            yield break;

        var code = languages.SelectedLanguageCode.ToLowerInvariant();
        var store = new LocalizationCacheDatabase(null, code, "", "", "", "");
        yield return store.Initialize(Hub.Coroutine, LanguageManager.GetLocaleDbPath());
        // They are megabytes, and the first pictures would wait for them.
        yield return Hub.Coroutine.StartCoroutineAsync(Read(store, languages, code));

        languages.LocaleDB = store;
        LocalizationEvents.TriggerOnLanguageChanged();
    }

    static IEnumerator Read(LocalizationCacheDatabase store, LanguageManager languages, string code)
    {
        // Each table is parsed before the first is added, because a text may quote an entry of
        // another table. The file name without its extension serves as category and as the first
        // half of a quote.
        var tables = Tables().ToDictionary(static table => Path.GetFileNameWithoutExtension(table), static table => ShippedTexts.Read(File.ReadAllText(table)));
        foreach (var (category, texts) in tables)
            store.AddTranslations(category, languages.IsDynamicCategory(category), texts.Select(text => new TranslationData("", MurMurHash3.Hash(text.Key), WithQuotes(text.Value), ContentIdStatus.Ok)), true);
        // There is nothing to wait for; the yield only makes this method an iterator, as its
        // caller needs.
        yield break;

        string WithQuotes(LanguageToStringMapping[] text) => Regex.Replace(In(text), "@([a-z_]+)/([a-z0-9_]+)", quote => In(tables[quote.Groups[1].Value][quote.Groups[2].Value]));
        // A text that lacks the language falls back to its first entry, so it needs at least one.
        // The comparison is exact, and the code was put in lower case before.
        string In(LanguageToStringMapping[] text) => (text.FirstOrDefault(entry => entry.Language == code) ?? text[0]).Translation;
    }

    static string[] Tables()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content", "texts");
        // Without the folder there are no tables, and the database is still handed over.
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.csv") : [];
    }
}
