using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Identity;

/// <summary>The player has pressed a button of the page. The browser carries the outcome to the game.</summary>
[Route("POST /identity/authorize")]
internal sealed class TakeAnswer(SignInPage page, People people, Codes codes) : Handler
{
    public override Reply Answer(Call call)
    {
        var wish = Wish.Read(call.Form);
        var (email, password) = (call.Form("email"), call.Form("password"));
        switch (call.Form("do"))
        {
            case "leave":
                return Reply.Redirect(wish.Answer("error", "access_denied"));
            case "join" when !People.IsEmail(email):
                return page.Show(call, wish, email, "odd_email");
            case "join" when !People.IsPassword(password):
                return page.Show(call, wish, email, "short_password");
            case "join" when people.Knows(email):
                return page.Show(call, wish, email, "known");
            case "join":
                return Reply.Redirect(wish.Answer("code", codes.Issue(people.Add(email, password), wish)));
            default:
                return people.Find(email, password) is { } person
                    ? Reply.Redirect(wish.Answer("code", codes.Issue(person, wish)))
                    : page.Show(call, wish, email, "wrong");
        }
    }
}
