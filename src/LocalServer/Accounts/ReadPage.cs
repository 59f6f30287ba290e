using System.IO;
using System.Linq;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Accounts;

/// <summary>What players read in their browser: terms, privacy, how to delete an account. Its words are in content/server/pages.csv.</summary>
[Route("GET /pages/{page}")]
internal sealed class ReadPage(LocalServerOptions options) : Handler, IWithoutStore
{
    private readonly ILookup<string, TextEntry> _pages =
        TextBook.Read(Path.Combine(options.ContentFolder, "server", "pages.csv")).ToLookup(entry => entry.Key);

    public override Reply Answer(Call call)
    {
        var page = _pages[call.Path["page"]].ToList();
        if (page.Count == 0)
        {
            return Reply.NotFound;
        }

        var language = WebPage.LanguageOf(call, page[0].ByLanguage);
        return WebPage.Show(language, page[0].In(language), string.Concat(page.Skip(1).Select(entry => $"<p>{WebPage.Plain(entry.In(language))}</p>")));
    }
}
