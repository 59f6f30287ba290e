using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Google.Protobuf;
using Orvex.LocalServer;
using Orvex.LocalServer.Messages.Platform;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class TextTests() : ServerBench(ContentWithTexts())
{
    [Fact]
    public async Task TextsComeInTheirLanguageAndUnderTheirHash()
    {
        var hints = ProductInfoHolder.Parser.ParseFrom(await Record("game_info/orvex")).CacheHints.TranslationCacheUpdate;
        Assert.Equal(["entity", "officer_names", "officer_short_names", "officers", "utility"], hints.Select(hint => hint.Section).Order());

        var section = Assert.Single(TranslationsContainer.Parser.ParseFrom(await Record("translations/orvex/utility,nothing?language=DE")).Sections);
        var text = Assert.Single(section.Translations);
        Assert.Equal(("connection_error", -204648072, "Keine Verbindung, \"leider\""), (text.Key, text.KeyHash, text.Text));

        // A star also has its Latin name, under which others may have told of it.
        var names = Assert.Single(TranslationsContainer.Parser.ParseFrom(await Record("translations/orvex?language=ja&entity=1001")).Sections).Translations;
        Assert.Equal([("latin_title_1001", "1001", "Aldermere"), ("title_1001", "1001", "オルダーミア")], names.Select(name => (name.Key, name.Id, name.Text)).Order());
        Assert.Equal(758389312, names.Single(name => name.Key == "title_1001").KeyHash);
    }

    [Theory]
    [InlineData("en", "Orla Venn", "Venn", "Imre the Walker", "Imre")]
    [InlineData("ja", "オーラ・ヴェン", "ヴェン", "旅人イムレ", "イムレ")]
    [InlineData("pt", "Orla Venn", "Venn", "Imre, o Andarilho", "Imre")]
    public async Task PeopleHaveAFullAndAShortNameInEachLanguage(string language, params string[] names)
    {
        var texts = TranslationsContainer.Parser.ParseFrom(await Record($"translations/orvex/officer_names,officer_short_names?language={language}"))
            .Sections.SelectMany(section => section.Translations).ToDictionary(text => text.Key, text => text.Text);
        Assert.Equal(names, new[] { "officer_name_445906055", "officer_name_short_445906055", "officer_name_469691140", "officer_name_short_469691140" }.Select(key => texts[key]));
    }

    [Fact]
    public async Task UnchangedTextsKeepTheirTime()
    {
        var before = await Record("game_info/orvex");
        await Control("clock 3600");
        Restart();
        Assert.Equal(before, await Record("game_info/orvex"));
    }

    private static string ContentWithTexts()
    {
        var content = Directory.CreateTempSubdirectory("orvex-content-").FullName;
        Directory.CreateSymbolicLink(Path.Combine(content, "server"), Path.Combine(LocalServerOptions.ShippedContent, "server"));
        Directory.CreateDirectory(Path.Combine(content, "texts"));
        File.WriteAllText(
            Path.Combine(content, "texts", "utility.csv"),
            "Tag,Section,Description,English,German\nconnection_error,,,\"No connection\",\"Keine Verbindung, \"\"leider\"\"\"\n");
        return content;
    }

    private async Task<ByteString> Record(string path)
    {
        using var reply = await Platform(HttpMethod.Get, "/gateway/v2/" + path);
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        return ServiceResponse.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group;
    }
}
