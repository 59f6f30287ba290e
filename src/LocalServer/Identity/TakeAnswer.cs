/*
 * Handles the posted sign-in form in two steps that share their findings through the call. Prepare
 * does the slow password work and puts the outcome there; Answer fetches it as a Proof, so Prepare
 * has to come first. Both branch on the same "do" field, and any value but "leave" and "join"
 * counts as signing in. Success ends in a redirect with a code, a failed attempt in the page
 * again.
 */
using System;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Identity;

/// <summary>The player has pressed a button of the page. The browser carries the outcome to the game.</summary>
[Route("POST /identity/authorize")]
internal sealed class TakeAnswer(SignInPage page, People people, Codes codes, Passwords passwords, KnownBrowsers browsers, Database database) : Handler, IPreparing
{
    public override void Admit(Call call) => Wish.Read(call.Form);

    public async Task Prepare(Call call)
    {
        var (email, password) = (call.Form("email"), call.Form("password"));
        switch (call.Form("do"))
        {
            case "leave":
                break;
            case "join":
                // Looked up first, so that no password work is spent on a form that will be
                // refused anyway.
                if (database.InTransaction(() => WhyNotJoin(email, password)) == null)
                {
                    call.Put(await passwords.Take(password, call));
                }

                break;
            default:
                // Stays null for an unknown address or a password of impossible length. Try is
                // called all the same, so Answer finds a proof.
                var hash = People.IsPassword(password) ? database.InTransaction(() => people.HashOf(email)) : null;
                call.Put(await passwords.Try(password, hash, browsers.OriginOf(call, email), call));
                break;
        }
    }

    public override Reply Answer(Call call)
    {
        var wish = Wish.Read(call.Form);
        var (email, password) = (call.Form("email"), call.Form("password"));
        switch (call.Form("do"))
        {
            case "leave":
                return Reply.Redirect(wish.Answer("error", "access_denied"));
            case "join":
                // Asked again, since somebody else may have joined with this address after Prepare
                // looked; Add would then collide with the primary key.
                return WhyNotJoin(email, password) is { } problem
                    ? page.Show(call, wish, email, problem)
                    : Enter(people.Add(email, call.Get<Proof>().Hash!), wish);
            default:
                return people.Find(email) is not { } person ? page.Show(call, wish, email, "wrong") : Enter(call, wish, person);
        }
    }

    /// <summary>
    /// A wait goes before "wrong": with 90 seconds left, the page is given 1:30 to show.
    /// </summary>
    private Reply Enter(Call call, Wish wish, Person person)
    {
        var proof = call.Get<Proof>();
        return proof.IsRight ? Enter(person, wish)
            : proof.Wait > TimeSpan.Zero ? page.Show(call, wish, person.Email, SignInWords.Wait, proof.Wait)
            : page.Show(call, wish, person.Email, "wrong");
    }

    /// <summary>
    /// Joining ends here too, so the browser of a new person is remembered from the start.
    /// </summary>
    private Reply Enter(Person person, Wish wish) => browsers.Remember(person, Reply.Redirect(wish.Answer("code", codes.Issue(person, wish))));

    /// <summary>The word for it, or null.</summary>
    private string? WhyNotJoin(string email, string password) =>
        !People.IsEmail(email) ? "odd_email"
        : !People.IsPassword(password) ? "short_password"
        : people.Find(email) != null ? "known"
        : null;
}
