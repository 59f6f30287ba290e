using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;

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
        foreach (var table in Tables())
        {
            var category = Path.GetFileNameWithoutExtension(table);
            store.AddTranslations(category, languages.IsDynamicCategory(category), TextsOf(table, code), true);
        }

        yield break;
    }

    static string[] Tables()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content", "texts");
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.csv") : [];
    }

    static IEnumerable<TranslationData> TextsOf(string table, string code) =>
        from text in ShippedTexts.Read(File.ReadAllText(table))
        let translation = text.Value.FirstOrDefault(entry => entry.Language == code) ?? text.Value[0]
        select new TranslationData("", MurMurHash3.Hash(text.Key), translation.Translation, ContentIdStatus.Ok);
}
