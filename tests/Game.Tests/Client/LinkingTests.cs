using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Vantro.Client.Core;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Orvex;
using Vantro.Networking.Core;
using Vantro.Orvex.Login.LoginSystem;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class LinkingTests : StartBench
{
    private const string Mail = "ada@players.example";
    private const string Password = "long enough";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task TheDeviceChangesItsAccountOnlyWhenThePlayerAgrees(bool agrees)
    {
        var other = await Post("/accounts/v1/accounts/create_account/android", new() { ["email"] = Mail, ["password"] = Password });
        Launch();
        SignIn();
        var own = Accounts.AccountInfo!.InstanceAccountId;

        var (asked, outcome) = LinkMail(point => point != UserActionPoint.ReAssociation && agrees);
        Assert.Equal([UserActionPoint.ReAssociation, UserActionPoint.LoggedInDifferentAccount], asked);
        Assert.Equal(agrees ? "done" : "User declined to log into account", outcome);
        Assert.Equal(agrees, Accounts.AccountLinking.RestartRequired);

        Launch();
        SignIn();
        Assert.Equal(agrees ? (string)other["instance_account"]!["account_id"]! : own, Accounts.AccountInfo!.InstanceAccountId);
    }

    [Fact]
    public void ANewSignInIsLinkedToTheAccountThatPlays()
    {
        Launch();
        SignIn();
        var (asked, outcome) = LinkMail(_ => true);
        Assert.Equal([UserActionPoint.Association, UserActionPoint.AssociationSuccess], asked);
        Assert.Equal("done", outcome);

        (asked, _) = LinkMail(_ => true);
        Assert.Equal([UserActionPoint.AlreadyLoggedIn], asked);
    }

    /// <summary>Signs in by mail beside the running login.</summary>
    private (List<UserActionPoint> Asked, string Outcome) LinkMail(Func<UserActionPoint, bool> answer)
    {
        var linking = Accounts.AccountLinking;
        linking.InitializeSecondaryLogin(new BasicLoggerAdapter(), Hub.Coroutine);
        linking.GlobalLoginConfiguration = Fake.Of<IGlobalLoginConfiguration>(new()
        {
            ["GetPlatformId"] = _ => "Mail", ["GetPlatform"] = arguments => MailPlatform((IAuthenticationService)arguments[1]!),
        });
        var (asked, waiting, outcome) = (new List<UserActionPoint>(), new Queue<(UserActionPoint, GSError?)>(), "");
        linking.Login("Mail", (point, error) =>
        {
            asked.Add(point);
            waiting.Enqueue((point, error));
        }, new CallbackContainer<int>(_ => outcome = "done", error => outcome = error!.Message));
        StepUntil(() =>
        {
            if (waiting.TryDequeue(out var question))
            {
                linking.SecondaryLoginController.UserResponse(question.Item1, answer(question.Item1), question.Item2);
            }

            return outcome != "";
        }, "the second login");
        return (asked, outcome);
    }

    private static IAuthenticationPlatform MailPlatform(IAuthenticationService service) => Fake.Of<IAuthenticationPlatform>(new()
    {
        ["get_AuthenticationPlatformConfiguration"] = _ => new AuthenticationPlatformConfiguration
        {
            Name = "Mail", PlatformSource = "login", Type = AuthenticationPlatformConfiguration.LoginType.EmailPassword,
        },
        ["get_AuthenticationService"] = _ => service,
        ["get_PlatformSource"] = _ => "login",
        ["get_Platform"] = _ => "android",
        ["get_Email"] = _ => Mail,
        ["get_UserId"] = _ => Mail,
        ["get_AuthCode"] = _ => Password,
        ["Authenticate"] = arguments =>
        {
            ((Action<GSError>)arguments[0]!)(null!);
            return null;
        },
    });
}
