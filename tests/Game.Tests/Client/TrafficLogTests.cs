using System;
using System.Linq;
using System.Text;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Tools;
using Vantro.Client.TrafficInspector;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class TrafficLogTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose()
    {
        DeveloperTools.AreOn = false;
        _bench.Dispose();
    }

    [Fact]
    public void EveryReplyOfALoginUnfoldsWholeAndTellsNoSecret()
    {
        DeveloperTools.AreOn = true;
        _bench.ArriveAtHome();
        var replies = TrafficLog.Entries.Select(Copy).ToList();
        Assert.Contains(replies, static reply => reply.Contains("/static_sync\n", StringComparison.Ordinal) && reply.Count(static letter => letter == '\n') > 5000);
        Assert.Contains(replies, static reply => reply.Contains("Platform Protobuf Root", StringComparison.Ordinal));
        Assert.DoesNotContain(replies, static reply => reply.Contains("- Damaged", StringComparison.Ordinal) || reply.Contains(" - (Message) null", StringComparison.Ordinal));

        var account = Hub.App.AccountSystem.AccountInfo!;
        string[] secrets = [account.MasterSessionId, account.InstanceSessionId, account.AdHocPassword, _bench.Server.Address.ApiKey];
        Assert.DoesNotContain(secrets, string.IsNullOrEmpty);
        Assert.Contains(TrafficLog.Entries, entry => entry.JsonBody.Contains(account.InstanceSessionId, StringComparison.Ordinal));
        Assert.All(secrets, secret => Assert.DoesNotContain(replies, reply => reply.Contains(secret, StringComparison.Ordinal)));
        // The console shows any text of the game, also where no name says what it is.
        Assert.Equal("***, ***, *** and ***", ToolSecrets.Hide("", $"{secrets[0]}, {secrets[1]}, {secrets[2]} and {secrets[3]}"));
    }

    private static string Copy(LogEntry entry)
    {
        entry.Parse(false);
        Assert.Equal("", entry.ParseError);
        var text = new StringBuilder(entry.URL).Append('\n');
        entry.LogTreeNode!.CopyRecursive(text, 0);
        return text.ToString();
    }
}
