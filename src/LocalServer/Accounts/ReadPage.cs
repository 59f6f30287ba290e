using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Accounts;

/// <summary>What players read in their browser: terms, privacy, how to delete an account. Its words are in content/server/pages.csv.</summary>
[Route("GET /pages/{page}")]
internal sealed class ReadPage(LocalServerOptions options) : Handler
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

        var language = LanguageOf(call.Header("Accept-Language"), page[0].ByLanguage);
        var words = page.ConvertAll(entry => WebUtility.HtmlEncode(entry.ByLanguage[language]));
        return Reply.Text($$"""
            <!doctype html>
            <html lang="{{language}}" dir="{{(language == "ar" ? "rtl" : "ltr")}}">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>{{words[0]}} · Orvex</title>
            <style>
              body { margin: 0; background: linear-gradient(#121d30, #05080f) fixed; color: #a9bad3; font: 1.15rem/1.6 system-ui, sans-serif }
              main { max-width: 36rem; margin: 12vh auto; padding: 0 2rem }
              h1 { color: #edf2fa; font-size: 2.2rem; line-height: 1.2 }
              h1::after { content: ""; display: block; width: 5rem; height: 3px; margin-top: 1rem; background: #7fd4f5; border-radius: 2px }
            </style>
            <main>
              <h1>{{words[0]}}</h1>
              {{string.Concat(words.Skip(1).Select(paragraph => $"<p>{paragraph}</p>"))}}
            </main>
            """, "text/html; charset=utf-8");
    }

    /// <summary>The first that the browser asks for and the page has.</summary>
    private static string LanguageOf(string wanted, IReadOnlyDictionary<string, string> available) => wanted.Split(',')
        .Select(language => language.Trim().Split('-', ';')[0].ToLowerInvariant()).FirstOrDefault(available.ContainsKey, TextEntry.English);
}
