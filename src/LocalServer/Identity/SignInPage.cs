using System;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>Asks for address and password.</summary>
internal sealed class SignInPage(SignInWords words)
{
    /// <param name="call">Says in which language.</param>
    /// <param name="wish">Travels in the form, so that the server keeps nothing about people who only look.</param>
    /// <param name="email">As it was typed before.</param>
    /// <param name="problem">The word for what was wrong with the last attempt, if there was one.</param>
    /// <param name="wait">Until the next attempt.</param>
    public Reply Show(Call call, Wish wish, string email = "", string? problem = null, TimeSpan wait = default)
    {
        var language = WebPage.LanguageOf(call, words.Languages);
        return WebPage.Show(language, words.In(language, "title"), $"""
            <p>{Say("hint")}</p>
            <form method="post" action="authorize">
              {(problem == null ? "" : $"""<p class="problem" role="alert">{Say(problem)}</p>""")}
              {Hidden("client_id", Wish.Client)}{Hidden("response_type", "code")}{Hidden("code_challenge_method", "S256")}
              {Hidden("redirect_uri", wish.RedirectUri)}{Hidden("state", wish.State)}{Hidden("code_challenge", wish.Challenge)}
              <label>{Say("email")}<input name="email" type="email" required autocomplete="username" dir="ltr" value="{WebPage.Plain(email)}" {(email == "" ? "autofocus" : "")}></label>
              <label>{Say("password")}<input name="password" type="password" required autocomplete="current-password" dir="ltr" {(email == "" ? "" : "autofocus")}></label>
              <button class="main" name="do" value="enter">{Say("enter")}</button>
              <button name="do" value="join">{Say("join")}</button>
              <button class="plain" name="do" value="leave" formnovalidate>{Say("leave")}</button>
            </form>
            """, problem == null ? 200 : 400);

        string Say(string word) => WebPage.Plain(words.In(language, word, wait));
        static string Hidden(string name, string value) => $"""<input type="hidden" name="{name}" value="{WebPage.Plain(value)}">""";
    }
}
