using System;
using System.Buffers.Text;
using System.Collections.Generic;
using System.Net;
using System.Net.Http;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using System.Web;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>The publisher's sign-in against those who would like to be somebody else.</summary>
public sealed class SignInPageTests : ServerBench
{
    private const string Verifier = "a verifier that only the game knows";
    private const string Waiting = "http://localhost:60337/";

    private readonly HttpClient _browser = new(new HttpClientHandler { AllowAutoRedirect = false });

    public override void Dispose()
    {
        _browser.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData("redirect_uri", "https://thief.example/")]
    [InlineData("redirect_uri", "http://localhost@thief.example/")]
    [InlineData("client_id", "other")]
    [InlineData("code_challenge", "")]
    [InlineData("code_challenge_method", "plain")]
    [InlineData("state", "")]
    public async Task ACodeGoesOnlyToTheGameOfThisMachine(string field, string value)
    {
        var form = Wish("join");
        form[field] = value;
        Assert.Equal(HttpStatusCode.BadRequest, (await Press(form)).StatusCode);
    }

    [Fact]
    public async Task ACodeIsGoodOnceAndForWhoeverAskedForIt()
    {
        var code = await Code("join");
        Assert.Null(await Exchange(code, "a guess"));
        Assert.Null(await Exchange(code, Verifier));

        code = await Code("enter");
        Assert.NotNull(await Exchange(code, Verifier));
        Assert.Null(await Exchange(code, Verifier));
    }

    [Fact]
    public async Task ATokenOpensOnlyTheAccountOfItsOwner()
    {
        var mine = (await Exchange(await Code("join", "lark@players.example"), Verifier))!;
        var other = (await Exchange(await Code("join", "wren@players.example"), Verifier))!;
        var account = await NewAccount();
        var (master, session) = ((string)account["instance_account"]!["master_id"]!, (string)account["session_id"]!);

        Assert.Equal(11, await Link("wren@players.example", mine));
        Assert.Equal(200, await Link("lark@players.example", mine));
        Assert.Equal(200, await Login(mine));
        Assert.Equal(12, await Login(other));
        var parts = mine.Split('.');
        Assert.Equal(11, await Login($"{parts[0]}.{other.Split('.')[1]}.{parts[2]}"));
        Assert.Equal(11, await Login("nonsense"));

        async Task<int> Link(string name, string token) => (int)(await Post($"/accounts/v1/accounts/{master}/auth", new()
        {
            ["session_id"] = session, ["username"] = name, ["password"] = token, ["source"] = "halvane_id",
        }))["code"]!;

        async Task<int> Login(string token) => (int)(await Post("/accounts/v1/accounts/login/android", new()
        {
            ["auth_provider"] = "halvane_id", ["auth_token"] = token,
        }))["code"]!;
    }

    [Fact]
    public async Task AWrongPasswordIsToldOnThePageInTheReadersLanguage()
    {
        await Code("join");
        var form = Wish("enter");
        form["password"] = "wrong horse";
        _browser.DefaultRequestHeaders.Add("Accept-Language", "de-AT,en;q=0.5");
        var page = await Press(form);
        Assert.Equal(HttpStatusCode.BadRequest, page.StatusCode);
        Assert.Contains("Adresse und Passwort passen nicht zusammen", await page.Content.ReadAsStringAsync());
    }

    /// <summary>The player has signed in there before.</summary>
    [Fact]
    public async Task WhoeverGuessesElsewhereKeepsNobodyOutOfHisOwnBrowser()
    {
        await Code("join");
        var form = Wish("enter");
        using (var stranger = new HttpClient(new HttpClientHandler { AllowAutoRedirect = false }))
        {
            form["password"] = "wrong horse";
            for (var i = 0; i < 5; i++)
            {
                await Guess();
            }

            form["password"] = "correct horse";
            Assert.Contains("0:10", await Guess());

            async Task<string> Guess()
            {
                using var reply = await stranger.PostAsync(Host.Address.Url + "/identity/authorize", new FormUrlEncodedContent(form));
                return await reply.Content.ReadAsStringAsync();
            }
        }

        await Code("enter");
    }

    [Fact]
    public async Task WhoGuessesWaitsLongerEachTimeAndReadsHowLong()
    {
        await Code("join");
        _browser.DefaultRequestHeaders.Add("Accept-Language", "fr");
        foreach (var (free, wait) in new[] { (5, 10), (1, 20), (1, 40) })
        {
            for (var i = 0; i < free; i++)
            {
                Assert.Contains("ne correspondent pas", await Enter("wrong horse"));
            }

            Assert.Contains($"Réessayez dans 0:{wait}.", await Enter("correct horse"));
            Time.Advance(wait - 1);
            Assert.Contains("Réessayez dans 0:01.", await Enter("wrong horse"));
            Time.Advance(1);
        }

        await Code("enter");
        Assert.Contains("ne correspondent pas", await Enter("wrong horse"));
        await Code("enter");

        async Task<string> Enter(string password)
        {
            var form = Wish("enter");
            form["password"] = password;
            return HttpUtility.HtmlDecode(await (await Press(form)).Content.ReadAsStringAsync());
        }
    }

    private static Dictionary<string, string> Wish(string button, string email = "lark@players.example") => new()
    {
        ["client_id"] = "orvex", ["response_type"] = "code", ["redirect_uri"] = Waiting, ["state"] = "here", ["code_challenge_method"] = "S256",
        ["code_challenge"] = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(Verifier))),
        ["email"] = email, ["password"] = "correct horse", ["do"] = button,
    };

    private Task<HttpResponseMessage> Press(Dictionary<string, string> form) =>
        _browser.PostAsync(Host.Address.Url + "/identity/authorize", new FormUrlEncodedContent(form));

    private async Task<string> Code(string button, string email = "lark@players.example")
    {
        var answer = (await Press(Wish(button, email))).Headers.Location!;
        Assert.StartsWith(Waiting, answer.ToString());
        return HttpUtility.ParseQueryString(answer.Query)["code"]!;
    }

    /// <summary>The access token, or null when the code is refused.</summary>
    private async Task<string?> Exchange(string code, string verifier)
    {
        var query = $"code={code}&redirectUri={Uri.EscapeDataString(Waiting)}&state={Uri.EscapeDataString(verifier)}";
        using var reply = await _browser.GetAsync($"{Host.Address.Url}/identity/v1/auth/OKTA/authorize?{query}");
        return reply.IsSuccessStatusCode ? (string?)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["access_token"] : null;
    }
}
