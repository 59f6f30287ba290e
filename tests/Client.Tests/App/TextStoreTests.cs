/*
 * Checks a store of translated texts that is kept in a database: what survives saving and loading,
 * and which ids still have to be asked for. The constructor builds the store and finishes its
 * Initialize routine before each test. Tests put texts in through Add, read them through Text and
 * drive the store's coroutines with Run. Dispose detaches the store's events before the base class
 * cleans up.
 */
using System.Collections;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.MurMur3;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class TextStoreTests : HubTest
{
    readonly LocalizationCacheDatabase store;

    public TextStoreTests()
    {
        // The pair "shared_common" and "missing" names the text shown for an id the server lacks.
        // A test below stores that text under the same category and hash.
        store = new LocalizationCacheDatabase(null, "en", "shared_common", "missing", "shared_common", "failed");
        LanguageManager.EnsureLocaleDbPathExists();
        Run(store.Initialize(Hub.Coroutine, LanguageManager.GetLocaleDbPath()));
    }

    [Fact]
    public void TextsThatArriveDuringASavingAreSavedNext()
    {
        Add("news", ContentIdStatus.Ok, "1");
        var saving = Hub.Coroutine.StartCoroutine(store.Save());
        Assert.Equal(IOState.Saving, store.State);
        // The save already under way does not take this text along, though it can be read at once.
        // ShouldSave therefore stays true afterwards, and only the second Save writes it.
        Add("news", ContentIdStatus.Ok, "2");
        Assert.Equal("text of 2", Text("news", "2"));
        StepUntil(() => saving.IsDone);
        Assert.True(store.ShouldSave);
        Run(store.Save());

        Run(store.Load());
        Assert.Equal(("text of 1", "text of 2"), (Text("news", "1"), Text("news", "2")));
    }

    [Fact]
    public void WhatIsMissingIsAskedForAgainWhenTheServerAllowsIt()
    {
        store.AddTranslations("shared_common", false, [new TranslationData("", MurMurHash3.Hash("missing"), "not here", ContentIdStatus.Ok)], true);
        Add("news", ContentIdStatus.MissingData, "1");
        Add("news", ContentIdStatus.RequestFailed, "2");
        Assert.Equal("not here", Text("news", "1"));
        // True means there is no need to ask: 1 is known to be missing, 2 failed and 3 was never
        // heard of.
        Assert.Equal([true, false, false], store.CheckTranslations("news", new List<string> { "1", "2", "3" }));

        // With a delay of -1 the missing entry is due at once, so the answer for 1 turns to false
        // without a frame passing.
        TranslationService.TriggerLocalizationConfigUpdatedEvent(new LocalizationConfig { AllowRefetchMissingTranslations = true, RefetchMissingTranslationDelay = -1 });
        // The number 1 finds what was stored under the hash of the text "1".
        Assert.Equal([false], store.CheckTranslations("news", new List<long> { 1 }));

        Add("news", ContentIdStatus.Ok, "1");
        Assert.Equal("text of 1", Text("news", "1"));
        Assert.Equal([true], store.CheckTranslations("news", new List<long> { 1 }));
    }

    public override void Dispose()
    {
        store.UnregisterEvents();
        base.Dispose();
    }

    static void Run(IEnumerator routine)
    {
        var running = Hub.Coroutine.StartCoroutine(routine);
        StepUntil(() => running.IsDone);
    }

    void Add(string category, ContentIdStatus status, string id) =>
        store.AddTranslations(category, true, [new TranslationData(id, MurMurHash3.Hash(id), status == ContentIdStatus.Ok ? "text of " + id : "", status)], false);

    string Text(string category, string id)
    {
        var text = "";
        store.TryGetTranslation(category, MurMurHash3.Hash(id), ref text);
        return text;
    }
}
