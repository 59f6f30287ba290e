/*
 * Wraps content in a complete HTML page and hands it to Reply.Text as UTF-8. Show encodes the
 * title itself, in both places where it stands, but inserts language and content as they are, so
 * callers must pass what people typed through Plain first. Style and icon are part of the page,
 * which therefore needs no further request for them. LanguageOf puts the "lang" of the query
 * before the entries of the Accept-Language header, cuts each down to its first part, so that
 * "de-AT;q=0.8" becomes "de", and takes the first that is available, in the order written and
 * without regard to the weights, or else English.
 */
using System.Collections.Generic;
using System.Linq;
using System.Net;

namespace Orvex.LocalServer.Http;

/// <summary>Builds the pages that people see in their browser, all in the same dress.</summary>
internal static class WebPage
{
    /// <param name="language">In which the page is written.</param>
    /// <param name="title">Plain text.</param>
    /// <param name="content">HTML below the title; whatever isn't ours in it has gone through <see cref="Plain"/>.</param>
    public static Reply Show(string language, string title, string content, int status = 200) => Reply.Text($$"""
        <!doctype html>
        <html lang="{{language}}" dir="{{(language == "ar" ? "rtl" : "ltr")}}">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <meta name="referrer" content="no-referrer">
        <title>{{Plain(title)}} · Orvex</title>
        <link rel="icon" href="data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 32 32'%3E%3Cpath d='M16 3l9 25-9-6-9 6z' fill='%237fd4f5'/%3E%3C/svg%3E">
        <style>
          * { box-sizing: border-box }
          body { margin: 0; min-height: 100vh; color: #a9bad3; font: 1.15rem/1.6 system-ui, sans-serif;
            background:
              radial-gradient(1px 1px at 12% 18%, #cfe6ff, transparent 2px), radial-gradient(1px 1px at 31% 64%, #8fb4dd, transparent 2px),
              radial-gradient(1.5px 1.5px at 47% 9%, #fff, transparent 2px), radial-gradient(1px 1px at 66% 41%, #9cc0e6, transparent 2px),
              radial-gradient(1.5px 1.5px at 83% 74%, #dcecff, transparent 2px), radial-gradient(1px 1px at 91% 22%, #a8c8ea, transparent 2px),
              radial-gradient(ellipse 60rem 26rem at 85% 0, #1d4a6a66, transparent), linear-gradient(#121d30, #05080f) fixed }
          main { max-width: 36rem; margin: 0 auto; padding: 12vh 2rem 4rem }
          h1 { margin: 0 0 1.5rem; color: #edf2fa; font-size: 2.2rem; line-height: 1.2 }
          h1::after { content: ""; display: block; width: 5rem; height: 3px; margin-top: 1rem; background: #7fd4f5; border-radius: 2px }
          form { margin-top: 2rem; padding: 2rem; background: #0c1524d9; border: 1px solid #24344d; border-radius: 14px; box-shadow: 0 1.5rem 4rem #0008 }
          label { display: block; margin-bottom: 1.2rem; font-size: 1rem }
          input { display: block; width: 100%; margin-top: .4rem; padding: .8rem 1rem; color: #edf2fa; font: inherit; font-size: 1.1rem;
            background: #060b14; border: 1px solid #33465f; border-radius: 8px }
          input:focus, button:focus-visible { outline: 2px solid #7fd4f5; outline-offset: 1px }
          button { width: 100%; margin-top: .8rem; padding: .8rem; color: #c9d7ea; font: inherit; cursor: pointer;
            background: #16233a; border: 1px solid #33465f; border-radius: 8px }
          button:hover { filter: brightness(1.2) }
          button.main { color: #04131d; font-weight: 600; background: linear-gradient(#a5e4fb, #5bbbe2); border: 0 }
          button.plain { background: none; border: 0 }
          .problem { margin: 0 0 1.2rem; padding: .7rem 1rem; color: #ffd9c9; background: #4a1d1a; border-radius: 8px }
        </style>
        <main>
          <h1>{{Plain(title)}}</h1>
          {{content}}
        </main>
        """, "text/html; charset=utf-8", status);

    /// <summary>
    /// Encodes angle brackets, ampersands and both kinds of quotes, so the result fits between tags
    /// as well as inside a quoted attribute, as in the value of the sign-in form's fields: a"b&lt;c
    /// becomes a&amp;quot;b&amp;lt;c and can't end the attribute or open a tag. Use it exactly once
    /// for each text. A second pass would encode the ampersands of the first, and people would read
    /// the entities instead of the characters; for the same reason a title goes to Show unencoded.
    /// </summary>
    public static string Plain(string text) => WebUtility.HtmlEncode(text);

    /// <summary>The language that the game asks for, or the first of the browser's that the page has.</summary>
    public static string LanguageOf(Call call, IReadOnlyDictionary<string, string> available) => call.Header("Accept-Language").Split(',').Prepend(call.Query("lang"))
        .Select(language => language.Trim().Split('-', ';')[0].ToLowerInvariant()).FirstOrDefault(available.ContainsKey, Texts.TextEntry.English);
}
