using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer.Control;
using Vantro.Engine;
using Vantro.Engine.Login;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Login.Orvex;
using Vantro.Game;
using Vantro.Networking.Core;
using Vantro.Orvex.Accounts;
using Vantro.OrvexPlatform.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class SignInTests : StartBench
{
    [Fact]
    public void TheFirstStartMakesAnAccountAndEachLaterOneFindsIt()
    {
        Launch();
        var first = SignIn();
        Assert.False(first.HasError);
        var player = Accounts.AccountInfo!.InstanceAccountId;
        Assert.NotEmpty(player);
        Assert.Equal(["game_info/orvex", "accounts/login/android", "accounts/create_account/android"], AccountRequests());
        Assert.Empty(ClientLog);

        Launch();
        Assert.False(SignIn().HasError);
        Assert.Equal(player, Accounts.AccountInfo!.InstanceAccountId);
        Assert.Equal(["game_info/orvex", "accounts/login/android"], AccountRequests().Skip(3));
        Assert.Empty(ClientLog);
    }

    [Theory]
    [InlineData("preferences.json", "")]
    [InlineData("preferences.json", "{\"accounts/current_version\":\"3\",\"accounts/3/adh")]
    [InlineData("device.key", "half")]
    public void ADamagedFileLosesNothing(string file, string content)
    {
        Launch();
        SignIn();
        var player = Accounts.AccountInfo!.InstanceAccountId;
        Quit();
        File.WriteAllText(Path.Combine(ClientFolder, file), content);

        Launch();
        SignIn();
        Assert.Equal(player, Accounts.AccountInfo!.InstanceAccountId);
    }

    /// <summary>The reply to a login names the key to the next one. Servers that send no digest can't show that it was damaged.</summary>
    [Theory]
    [InlineData("ad_hoc_username")]
    [InlineData("ad_hoc_password")]
    [InlineData("master_id")]
    public void OneChangedLetterOnTheWayShutsNobodyOut(string member)
    {
        Launch();
        SignIn();
        var player = Accounts.AccountInfo!.InstanceAccountId;

        Host.Get<Faults>().Add("accounts/login", context =>
        {
            context.Response.Body = new ChangedLetter(context.Response, $"\"{member}\":\"");
            return Task.FromResult(false);
        });
        Launch();
        SignIn();
        Host.Get<Faults>().Clear("");
        for (var start = 0; start < 2; start++)
        {
            Launch();
            Assert.False(SignIn().HasError);
            Assert.Equal(player, Accounts.AccountInfo!.InstanceAccountId);
        }
    }

    /// <summary>Nobody knows an older key yet.</summary>
    [Theory]
    [InlineData("ad_hoc_username")]
    [InlineData("ad_hoc_password")]
    public void OneChangedLetterInTheVeryFirstReplyCostsNobodyHisAccount(string member)
    {
        Launch();
        Host.Get<Faults>().Add("accounts/create_account", context =>
        {
            context.Response.Body = new ChangedLetter(context.Response, $"\"{member}\":\"");
            return Task.FromResult(false);
        });
        SignIn();
        var player = Accounts.AccountInfo!.InstanceAccountId;
        Host.Get<Faults>().Clear("");
        for (var start = 0; start < 3; start++)
        {
            Launch();
            Assert.False(SignIn().HasError);
            Assert.Equal(player, Accounts.AccountInfo!.InstanceAccountId);
        }
    }

    /// <summary>The account stands on the folder's own server, which gives it back to nobody else.</summary>
    [Theory]
    [InlineData("device.key*", false, true, true)]
    [InlineData("preferences.json*", false, true, true)]
    [InlineData("preferences.json*", false, true, true, true)]
    [InlineData("preferences.json*", false, false, false)]
    [InlineData("device.key*", true, true, false)]
    public void WhoseAccountCantBeReadAnyMoreGoesOnWithItIfHeWants(string files, bool isGuest, bool wants, bool isBack, bool wasGuest = false)
    {
        if (wasGuest)
        {
            // Somebody else began here, and gave the folder away after that.
            Launch();
            SignIn();
            Quit();
            Directory.Delete(ClientFolder, recursive: true);
            IsGuest = true;
            Launch();
            SignIn();
        }

        IsGuest = isGuest;
        Launch();
        SignIn();
        var player = Accounts.AccountInfo!.InstanceAccountId;
        Quit();
        foreach (var file in Directory.GetFiles(ClientFolder, files))
            File.WriteAllText(file, "half");

        (AppInfo.DataFolder, var questions) = (ClientFolder, 0);
        for (var start = 0; start < 2; start++)
        {
            // The offer comes before the client and its log.
            Debug.Current = null;
            LostAccount.Offer(Host.Address, _ =>
            {
                questions++;
                return wants;
            });
            Launch();
            Assert.False(SignIn().HasError);
            Assert.Equal(isBack, player == Accounts.AccountInfo!.InstanceAccountId);
            Quit();
            AppInfo.DataFolder = ClientFolder;
        }

        Assert.Equal(isGuest ? 0 : 1, questions);
    }

    [Fact]
    public async Task NoFileAndNoLogShowsACredential()
    {
        Launch();
        var lines = new List<string>();
        ((OrvexLoginAdapter)Accounts.LoginAdapter).LoggerAdapter = Fake.Of<ILoggerAdapter>(new()
        {
            ["IsLogAllowed"] = _ => true,
            ["LogMessage"] = arguments =>
            {
                lines.Add((string)arguments[1]!);
                return null;
            },
        });
        SignIn();
        await Control("answer /sessions/ 404");
        Service<AccountService>().PollServerTransferProgress(new CallbackContainer<int>(null, error => lines.Add($"{error}")));
        StepUntil(() => lines[^1].Contains("/sessions/"), "the error");
        var account = Accounts.AccountInfo!;
        string[] secrets = [account.AdHocPassword, account.MasterSessionId, account.InstanceSessionId];
        Assert.All(secrets, Assert.NotEmpty);
        var texts = ClientLog.Concat(lines).Append(account.ToString()!).Append(account.ToString(true)).ToList();
        Quit();

        texts.AddRange(Directory.GetFiles(ClientFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText));
        Assert.Contains(texts, text => text.Contains(Version3Account.ADHOC_PASSWORD_KEY));
        Assert.All(secrets, secret => Assert.DoesNotContain(texts, text => text.Contains(secret, StringComparison.Ordinal)));
    }

    [Fact]
    public async Task ClosedServersEndTheLoginUntilTheyOpen()
    {
        Launch();
        await Control("maintenance all");
        var login = SignIn();
        var (mode, end) = (MaintenanceMode.Unknown, default(DateTime));
        Assert.True(login.HasError);
        Assert.True(Accounts.Authentication.CheckMaintenanceMode(ref mode, ref end));
        Assert.Equal(MaintenanceMode.StackMaintenance, mode);

        await Control("heal");
        await Control("maintenance off");
        Accounts.Authentication.ResetLogin();
        Assert.False(SignIn().HasError);
    }

    [Fact]
    public void BothGenerationsOfRequestsFindTheSameAccount()
    {
        Launch();
        Accounts.CurrentApiVersion = APIVersion.Version1;
        SignIn();
        var player = Accounts.AccountInfo!.InstanceAccountId;
        Assert.NotEmpty(player);

        Accounts.CurrentApiVersion = APIVersion.Version2;
        SignIn();
        Assert.Equal(player, Accounts.AccountInfo!.InstanceAccountId);
    }

    /// <summary>The first one behind some words is another.</summary>
    private sealed class ChangedLetter(Microsoft.AspNetCore.Http.HttpResponse response, string words) : MemoryStream
    {
        private readonly Stream _inner = response.Body;

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default)
        {
            response.Headers.Remove("Content-Digest");
            var changed = buffer.ToArray();
            if (buffer.Span.IndexOf(Encoding.UTF8.GetBytes(words)) is >= 0 and var place)
            {
                ref var letter = ref changed[place + words.Length];
                letter = (byte)(letter == 'a' ? 'b' : 'a');
            }

            return _inner.WriteAsync(changed, cancellation);
        }
    }
}
