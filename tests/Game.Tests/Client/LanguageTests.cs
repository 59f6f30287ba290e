using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Networking.DataComposition;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.Login;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class LanguageTests : StartBench
{
    private readonly string _content;

    public LanguageTests()
        : this(ContentWithOwnTexts())
    {
    }

    private LanguageTests(string content)
        : base(content) => _content = content;

    [Fact]
    public void TextsAreFetchedOnceAndAgainOnlyWhereTheyChanged()
    {
        Load();
        var all = Assert.Single(Downloads()).Split(',');
        Assert.Contains("login", all);
        Assert.Equal(all.Order(StringComparer.Ordinal), all);
        Assert.DoesNotContain("entity", all);
        Assert.Equal("CANCEL", Text("shared_common", "shared_cancel_caps"));
        Save();

        Load();
        Assert.Single(Downloads());
        Assert.Equal("CANCEL", Text("shared_common", "shared_cancel_caps"));

        File.AppendAllText(Path.Combine(_content, "texts", "numbers.csv"), "new_one,,,New,,,Neu,,,,,,\n");
        Restart();
        Load();
        Assert.Equal("numbers", Downloads()[^1]);
        Assert.Equal(2, Downloads().Length);
        Assert.Equal(("New", "CANCEL"), (Text("numbers", "new_one"), Text("shared_common", "shared_cancel_caps")));
    }

    [Theory]
    [InlineData(Languages.English, "02 Jan")]
    [InlineData(Languages.French, "2 janv.")]
    [InlineData(Languages.Italian, "2 gen")]
    [InlineData(Languages.German, "2. Jan.")]
    [InlineData(Languages.Spanish, "2 ene")]
    [InlineData(Languages.Russian, "2 янв.")]
    [InlineData(Languages.Portuguese, "2 jan.")]
    [InlineData(Languages.Arabic, "2 يناير")]
    [InlineData(Languages.Japanese, "1月2日")]
    [InlineData(Languages.Korean, "1월 2일")]
    public void DayAndMonthStandInTheOrderOfTheLanguage(Languages language, string words)
    {
        Load();
        LanguageManager.Instance.SelectedLanguage = language;
        Assert.Equal(words, LocaleUtilities.DayAndMonth(new DateTime(2027, 1, 2)));
    }

    [Theory]
    [InlineData(Languages.English, 4019, "+4,019")]
    [InlineData(Languages.English, -0.5, "−0.5")]
    [InlineData(Languages.German, 4019, "+4.019")]
    public void AChangeIsWrittenLikeOtherNumbers(Languages language, double change, string words)
    {
        Load();
        LanguageManager.Instance.SelectedLanguage = language;
        Assert.Equal(words, LocaleUtilities.Localize(new LocaleTextContext("number_signed", "numbers") { TextParameters = [change] }, false, false));
    }

    [Theory]
    [InlineData(Languages.English, 401, 20, "Karsk Standing: 20")]
    [InlineData(Languages.French, 421, 1, "1 vis bizarre")]
    [InlineData(Languages.Russian, 1, 22, "22 самоцвета")]
    [InlineData(Languages.Russian, 2, 12500, "12 500 ед. сталита")]
    public void APriceIsCountedAsTheLanguageCountsIt(Languages language, int name, long amount, string words)
    {
        Launch();
        LanguageManager.Instance.SelectedLanguage = language;
        Run(new LanguageLoader());
        Assert.Equal(words, LocaleUtilities.Amount(new ResourceData(new ResourceSpec { IdRefs = new IdRefs { LocaId = name } }, amount)).Replace('\u00a0', ' '));
    }

    [Fact]
    public void ATextCallsAButtonByItsWords()
    {
        Load();
        Assert.Contains($" {Text("job_queue", "speedup_button")} ", Text("materials", "resource_description_303"));
    }

    /// <summary>A page may be opened from nowhere, and everything has a first frame.</summary>
    [Fact]
    public void ATextWaitsForWhatBelongsIntoItsPlaces()
    {
        Load();
        var label = new SceneObject("label", ui: true).AddComponent<Label>().SceneObject.AddComponent<TextLocalizer>();
        label.SetContext(new LocaleTextContext("list_of_two", "shared_common"));
        Assert.Equal("", label.Target!.Text);
        label.SetTextParameters("ore", "gas");
        Assert.Equal("ore, gas", label.Target.Text);
    }

    /// <summary>A single holds a little less than most hundredths.</summary>
    [Theory]
    [InlineData(0.01f, "1%")]
    [InlineData(0.29f, "29%")]
    [InlineData(0.999f, "99%")]
    public void AShareLosesNothingByBeingCut(float share, string words)
    {
        Load();
        Assert.Equal(words, Localizer.Localise(new LocaleTextContext("{0:0.#%}", "", [share]), forceCommas: false, TextLocalizer.TextCase.Default));
    }

    [Theory]
    [InlineData("il {0:0.#%} in più", 0.08, "l’8% in più")]
    [InlineData("del {0}%", 11.6, "dell’11,6%")]
    [InlineData("del {0}%", 1.5, "dell’1,5%")]
    [InlineData("Al {0}", 8000, "All’8.000")]
    [InlineData("il {0}", 80, "l’80")]
    [InlineData("il {0}", 18, "il 18")]
    [InlineData("il {0}", 110, "il 110")]
    [InlineData("il {0}", 1200, "il 1.200")]
    public void ItalianArticlesFitTheirNumber(string text, double number, string words)
    {
        Load();
        LanguageManager.Instance.SelectedLanguage = Languages.Italian;
        Assert.Equal(words, Localizer.Localise(new LocaleTextContext(text, "", [number]), forceCommas: false, TextLocalizer.TextCase.Default));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void ADamagedFileIsReplacedByTheCopyBesideIt(double rest)
    {
        Load();
        // Each saving keeps what was there before.
        Save();
        Save();
        Cut(StorePath, rest);

        Load();
        Assert.Single(Downloads());
        Assert.Equal("CANCEL", Text("shared_common", "shared_cancel_caps"));
        Assert.Empty(ClientLog);

        Save();
        Cut(StorePath, rest);
        Cut(StorePath + ".bak", rest);
        Load();
        Assert.Equal(2, Downloads().Length);
        Assert.Equal("CANCEL", Text("shared_common", "shared_cancel_caps"));
    }

    [Fact]
    public void OneWrongByteCostsTheKeptTextsAndNotTheLogin()
    {
        Load();
        Save();
        File.Delete(StorePath + ".bak");
        var kept = File.ReadAllBytes(StorePath);
        kept[45] ^= 0x80;
        File.WriteAllBytes(StorePath, kept);

        Load();
        Assert.Equal(2, Downloads().Length);
        Assert.Equal("CANCEL", Text("shared_common", "shared_cancel_caps"));
    }

    [Theory]
    [InlineData(Languages.German, "17.220", 17220.0)]
    [InlineData(Languages.German, "17.22", 17.22)]
    [InlineData(Languages.German, "1,5", 1.5)]
    [InlineData(Languages.German, "12.05.2030", null)]
    [InlineData(Languages.Portuguese, "1.234.567", 1234567.0)]
    [InlineData(Languages.English, "17,220", 17220.0)]
    public void ANumberThatIsWrittenAlreadyIsReadAsItsLanguageWritesIt(Languages language, string text, double? number)
    {
        Load();
        LanguageManager.Instance.SelectedLanguage = language;
        var box = new BoxedDouble();
        Assert.Equal(number, Localizer.TryConvertToNumber(text, box) ? box.DoubleValue : null);
    }

    [Fact]
    public void AStoreThatCannotBeKeptIsAFaultOfTheLoginAndNotItsEnd()
    {
        Load();
        Directory.Delete(LanguageManager.GetLocaleDbPath(), recursive: true);
        File.WriteAllText(LanguageManager.GetLocaleDbPath(), "");
        var loader = new LanguageLoader();
        var run = Hub.Coroutine.StartCoroutine(loader.Initialize());
        StepUntil(() => run.IsDone, "the end");
        Assert.Equal(LoginError.LogicErrorTypes.Localization_InitializeDatabase, loader.ErrorType);
    }

    [Fact]
    public void AnotherLanguageIsFetchedWholeAndReachesLabelsAndNumbers()
    {
        Load();
        var label = new SceneObject("label").AddComponent<Label>();
        var localizer = label.SceneObject.AddComponent<TextLocalizer>();
        localizer.SetContext(new LocaleTextContext("shared_cancel_caps", "shared_common"));
        Assert.Equal("CANCEL", label.Text);

        LanguageManager.Instance.SelectedLanguage = Languages.German;
        Assert.Empty(Directory.GetFiles(LanguageManager.GetLocaleDbPath()));
        Run(new LanguageLoader());
        localizer.ForceLocalize();
        Assert.Equal("ABBRECHEN", label.Text);

        LanguageManager.Instance.SelectedLanguage = Languages.Arabic;
        Run(new LanguageLoader());
        localizer.ForceLocalize();
        Assert.Equal("إلغاء", label.Text);
        Assert.Equal(3, Downloads().Length);
    }

    [Theory]
    [InlineData(Languages.English, "9,999", "12.34K", "123.45K", "-12.34M", "1.5B", "1 min 30 s", "2 h, 1 d 3 h", "0.50K")]
    [InlineData(Languages.German, "9.999", "12,34 Tsd.", "123,45 Tsd.", "-12,34 Mio.", "1,5 Mrd.", "1 min 30 s", "2 h, 1 T 3 h", "0,50 Tsd.")]
    [InlineData(Languages.Japanese, "9,999", "12,345.67", "12.34万", "-1,234万", "15億", "1分30秒", "2時間, 1日3時間", "0.50千")]
    [InlineData(Languages.Korean, "9,999", "12,345.67", "12.34만", "-1,234만", "15억", "1분 30초", "2시간, 1일 3시간", "0.50천")]
    public void NumbersAndTimesReadAsTheLanguageHasThem(
        Languages language, string commas, string thousands, string manyThousands, string millions, string billions, string time, string brief, string part)
    {
        Launch();
        LanguageManager.Instance.SelectedLanguage = language;
        Run(new LanguageLoader());

        Assert.Equal(commas, Number(9999));
        Assert.Equal(thousands, Number(12345.678));
        Assert.Equal(manyThousands, Number(123_456));
        Assert.Equal(millions, Number(-12_345_678f));
        Assert.Equal(billions, Number(1_500_000_000));
        Assert.Equal(time, LocaleUtilities.LocalizeTimeToTwoDegrees(90_000));
        Assert.Equal(part, LocaleUtilities.LocalizeNumberToThousands(500));

        // Two units at most, and nothing that is 0.
        Assert.Equal(time, LocaleUtilities.LocalizeTimeBriefly(90_000));
        Assert.Equal(brief, $"{LocaleUtilities.LocalizeTimeBriefly(7_200_000)}, {LocaleUtilities.LocalizeTimeBriefly(100_000_000)}");

        static string Number(object number) => Localizer.Localise(
            new LocaleTextContext("{0}", "", [number]) { AbbreviateNumbers = true }, forceCommas: true, TextLocalizer.TextCase.Default);
    }

    [Fact]
    public void ContentGetsItsNamesBeforeAnybodySeesIt()
    {
        Load();
        var store = LanguageManager.Instance.LocaleDB!;
        var cache = new ContentCacheWrapper(store);
        var texts = new LocalisedContentManager("en", cache, new TranslationCacheRequest(cache), new TranslationServiceRequest(Service<TranslationService>()));

        Assert.Equal(1, Compose([1001, Unknown]));
        Assert.NotEqual("", Text("entity", "title_1001"));
        Assert.Equal(Text("shared_common", "shared_content_missing_release"), Text("entity", "title_" + Unknown));
        Assert.Equal(1, Compose([Unknown, 1001]));
        Assert.Single(ContentRequests());

        // What couldn't be fetched holds nobody up, and is fetched the next time.
        Control("answer /translations/ 404").Wait();
        Assert.Equal(1, Compose([1002]));
        Control("heal").Wait();
        Assert.Equal(1, Compose([1002]));
        Assert.NotEqual("", Text("entity", "title_1002"));

        int Compose(List<long> ids)
        {
            var finished = 0;
            texts.DataRequired(new Content { ContentIdentifiers = [ids] });
            texts.Start(() => finished++);
            StepUntil(() => finished > 0, "the names");
            Step(frames: 3);
            return finished;
        }
    }

    private const long Unknown = 987654321;

    private sealed class Content : ICompositedData<long>
    {
        public IList<string> LocalizationCategories => ["entity"];

        public required List<List<long>> ContentIdentifiers { get; init; }
    }

    private string[] ContentRequests() => Log.Split('\n').Where(line => line.Contains("/translations/orvex ") || line.Contains("/translations/orvex?")).ToArray();

    private static string ContentWithOwnTexts()
    {
        var content = Directory.CreateTempSubdirectory("orvex-texts-").FullName;
        foreach (var shipped in Directory.GetFileSystemEntries(LocalServerOptions.ShippedContent).Where(entry => Path.GetFileName(entry) != "texts"))
        {
            File.CreateSymbolicLink(Path.Combine(content, Path.GetFileName(shipped)), shipped);
        }

        Directory.CreateDirectory(Path.Combine(content, "texts"));
        foreach (var texts in Directory.GetFiles(Path.Combine(LocalServerOptions.ShippedContent, "texts")))
        {
            File.Copy(texts, Path.Combine(content, "texts", Path.GetFileName(texts)));
        }

        return content;
    }

    private static string StorePath => Path.Combine(LanguageManager.GetLocaleDbPath(), "locale_en.bin");

    private static string Text(string category, string key) => LocaleUtilities.Localize(new LocaleTextContext(key, category), false, false);

    private static void Cut(string file, double rest)
    {
        var bytes = File.ReadAllBytes(file);
        File.WriteAllBytes(file, bytes[..(int)(bytes.Length * rest)]);
    }

    private void Load()
    {
        Launch();
        Run(new LanguageLoader());
    }

    private void Run(LanguageLoader loader)
    {
        var steps = new List<float>();
        loader.ProgressChanged += steps.Add;
        var run = Hub.Coroutine.StartCoroutine(loader.Initialize());
        StepUntil(() => run.IsDone, "the texts");
        Assert.True(loader.Success);
        Assert.Equal([0, 0.33f, 0.66f, 1], steps);
    }

    private void Save()
    {
        var run = Hub.Coroutine.StartCoroutine(LanguageManager.Instance.SaveDB());
        StepUntil(() => run.IsDone, "the saving");
    }

    /// <summary>The categories of each request for whole ones.</summary>
    private string[] Downloads() => Log.Split('\n').Where(line => line.Contains("/translations/orvex/"))
        .Select(line => Uri.UnescapeDataString(line.Split("/translations/orvex/")[1].Split('?', ' ')[0])).ToArray();
}
