/*
 * Takes sign-ins through the OpenID authorizer without a browser or a service. PageAuthorizer
 * keeps the address it is told to show, and Answer hands back the query a browser would bring.
 * CustomCodeExchanger takes the place of the token request and notes what it was given. Since an
 * answer must bear the state of the running sign-in, the tests read it from the kept page with
 * Query.
 */
using System;
using System.Collections.Generic;
using System.Reflection;
using Halvane.Identity;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

/// <summary>A sign-in on the publisher's page, and what is kept of one.</summary>
public sealed class IdentityTests : HubTest
{
    readonly List<AuthResult> results = [];
    readonly List<string> exchanged = [];
    string page = "";

    public IdentityTests()
    {
        var config = SettingsAsset.Create<HalvaneIdConfig>();
        Set(config, "_clientId", "orvex");
        Set(config, "_authorizationEndpoint", "https://id.example/authorize");
        Set(config, "_logoutUrl", "https://id.example/logout?hint=ID_TOKEN");
        HalvaneIdConfig.Initialize(config);
        HalvaneIdApi.CustomCodeExchanger = (code, client, redirect, verifier) =>
        {
            exchanged.Add($"{code} {client} {redirect}");
            // The page carried only a hash of the verifier. Here the verifier itself must hash to
            // that challenge, which ties the exchange to the sign-in that began it.
            Assert.Equal(Query("code_challenge"), DataStringUtility.ToUrlEncodedBase64(DataStringUtility.ComputeSha256(verifier)));
            return new JwtResponse { AccessToken = "access", IdToken = "id token" };
        };
    }

    public override void Dispose()
    {
        // Exchanger and clock are static and would reach into later tests.
        HalvaneIdApi.CustomCodeExchanger = null;
        IdTokenStorage.OverrideCurrentTime = null;
        base.Dispose();
    }

    [Fact]
    public void TheBrowsersAnswerEndsTheSignIn()
    {
        var authorizer = new PageAuthorizer(this);
        authorizer.Login(results.Add, false);
        // The code is escaped in the query, so a%2Bb must arrive at the exchange as a+b.
        Answer(authorizer, "code=a%2Bb&state=" + Query("state"));
        Assert.Equal([$"a+b orvex {PageAuthorizer.Home}"], exchanged);
        Assert.Equal(("access", true), (Assert.Single(results).AccessToken, results[0].Success));
        Assert.Equal("id token", IdTokenStorage.IdToken);
        // The stored preference must not show the token in plain text.
        Assert.DoesNotContain("id token", Preferences.GetText(IdTokenStorage.IdTokenKey));

        // Whoever asks to sign in is asked anew: the browser forgets the last player first.
        authorizer.Login(results.Add, true);
        // The kept token replaces ID_TOKEN in the logout address, and the sign-in page follows as
        // the place to return to.
        Assert.StartsWith("https://id.example/logout?hint=id token&post_logout_redirect_uri=https%3A%2F%2Fid.example%2Fauthorize", page);
    }

    /// <summary>
    /// A state that doesn't match is refused with the same words as a missing one. No code is
    /// exchanged in any of these cases.
    /// </summary>
    [Theory]
    [InlineData("error=access_denied", "OAuth authorization error: access_denied")]
    [InlineData("code=X", "Malformed authorization response: query string was missing code or state")]
    [InlineData("code=X&state=guessed", "Malformed authorization response: query string was missing code or state")]
    public void AnythingElseThanOurAnswerIsRefused(string query, string error)
    {
        // A token from before must be gone after a refused answer.
        IdTokenStorage.IdToken = "old";
        var authorizer = new PageAuthorizer(this);
        authorizer.Login(results.Add, false);
        Answer(authorizer, query);

        Assert.Equal((false, error), (Assert.Single(results).Success, results[0].Error));
        Assert.Empty(exchanged);
        Assert.Null(IdTokenStorage.IdToken);
    }

    /// <summary>The service takes its time, and meanwhile somebody else signs in.</summary>
    [Fact]
    public void AnAnswerThatComesLateIsForNobodyElse()
    {
        var authorizer = new PageAuthorizer(this);
        var (exchange, others) = (HalvaneIdApi.CustomCodeExchanger, new List<AuthResult>());
        // The second sign-in begins inside the exchange of the first, so the first token comes
        // back when another player is already waiting.
        HalvaneIdApi.CustomCodeExchanger = (_, _, _, _) =>
        {
            // Put back before the second sign-in, whose own answer then takes the usual way.
            HalvaneIdApi.CustomCodeExchanger = exchange;
            authorizer.Login(others.Add, false);
            return new JwtResponse { AccessToken = "the first one's" };
        };
        authorizer.Login(results.Add, false);
        BringAnswer();
        // The late token must not reach the second caller; the first hears nothing more either, as
        // the last assertion shows.
        Assert.Empty(others);

        BringAnswer();
        Assert.Equal("access", Assert.Single(others).AccessToken);
        Assert.Empty(results);

        // The state is read anew at each call, so the second answer bears that of the second
        // sign-in.
        void BringAnswer() => Answer(authorizer, "code=a&state=" + Query("state"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutABrowserNobodyWaitsForOne(bool isFoundOutLater)
    {
        var openUrl = OidcAuthorizer.OpenUrl;
        Action? tell = null;
        // False tells at once that no browser opened. True leaves it open, and the callback brings
        // the bad news later.
        OidcAuthorizer.OpenUrl = (_, onUnopened) =>
        {
            tell = onUnopened;
            return isFoundOutLater;
        };
        var authorizer = new OpenAuthorizer();
        authorizer.Login(results.Add, false);
        OidcAuthorizer.OpenUrl = openUrl;
        // Called in both cases. Where the failure was known at once, this second word must not
        // yield a second result.
        tell!();
        Assert.Equal("Unable to open browser for authentication", Assert.Single(results).Error);
        Assert.False(authorizer.Waits);
    }

    [Fact]
    public void ATokenCountsAsLongAsTheBrowserRemembers()
    {
        IdTokenStorage.IdToken = "token";
        var stored = DateTimePrefsStorage.GetDateTime(IdTokenStorage.IdTokenTimeKey, default);
        Assert.Equal(DateTimeKind.Local, stored.Kind);
        // The last second still counts: the token is there at exactly the session's length and
        // gone one second later.
        IdTokenStorage.OverrideCurrentTime = stored.AddSeconds(HalvaneIdConfig.DefaultAuthBrowserSessionDurationSeconds);
        Assert.Equal("token", IdTokenStorage.IdToken);
        IdTokenStorage.OverrideCurrentTime += TimeSpan.FromSeconds(1);
        Assert.Null(IdTokenStorage.IdToken);
    }

    static void Answer(OidcAuthorizer authorizer, string query) => authorizer.HandleLoginRequest(HttpParser.ParseQueryString("?" + query));

    string? Query(string key) => HttpParser.ParseQueryString(page)[key];

    static void Set(object target, string field, object value) =>
        target.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(target, value);

    /// <summary>Keeps the page instead of opening a browser with it.</summary>
    sealed class PageAuthorizer(IdentityTests test) : OidcAuthorizer
    {
        public const string Home = "http://localhost/";

        protected override string GetLoginRedirectUri() => Home;
        protected override string GetLogoutRedirectUrl() => Home;

        /// <summary>
        /// True claims that the page was shown, so the sign-in goes on waiting for its answer.
        /// </summary>
        protected override bool PresentLoginUrlToUser(string url)
        {
            test.page = url;
            return true;
        }
    }

    sealed class OpenAuthorizer : LoopbackAuthorizer
    {
        /// <summary>
        /// Opens the protected state to the test, which checks that nothing is left waiting after
        /// the failure.
        /// </summary>
        public bool Waits => IsPreparedToPresentUrl;
    }
}
