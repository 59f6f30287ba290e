using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using MessagePack;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Sinks;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ChatMannersTests : ServerBench
{
    [Theory]
    [InlineData("  Hoot!\u0007 ", "Hoot!")]
    [InlineData("a\n\n\n\n\n\n\n\nb", "a\n\n\n\n\nb")]
    [InlineData("a\n\u2028\u2029\u2028\u2029\u2028\u2029b", "a\n\u2028\u2029\u2028\u2029b")]
    [InlineData("\u200b\u2063\u3164", "")]
    [InlineData("สวัสดี", "สวัสดี")]
    public void ALineStaysInItsPlace(string said, string shown) => Assert.Equal(shown, ChatManners.Tidy(said));

    /// <summary>Nor by what can't be seen between them.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("\u200d")]
    [InlineData("\u115f")]
    [InlineData("\u0007")]
    public void MarksDontClimb(string between) => Assert.Equal(4, ChatManners.Tidy("e" + string.Join(between, Enumerable.Repeat("\u0301\u0301", 100))).Count(static sign => sign == '\u0301'));

    [Fact]
    public async Task OnesManyLinesLeaveTheOthersTheirs()
    {
        var account = await NewAccount();
        var player = Host.Get<AccountBook>().Find((string)account["instance_account"]!["account_id"]!)!;
        var manners = Host.Get<ChatManners>();
        Assert.Equal(20, Enumerable.Range(0, 100).Count(_ => MaySpeak()));
        Time.Advance(61);
        Assert.True(MaySpeak());

        bool MaySpeak()
        {
            try
            {
                manners.Count(player);
                return true;
            }
            catch (Refusal)
            {
                return false;
            }
        }
    }

    /// <summary>Whoever reads the log in a terminal sees what was said, and nothing that it does to the terminal.</summary>
    [Fact]
    public async Task AComplaintIsOnePlainLineOfTheLog()
    {
        var account = await NewAccount();
        var values = new Dictionary<string, object> { ["reporter_name"] = "Iven", ["reportee_name"] = "Odd", ["message"] = "Red\u001b[31m\nnews" };
        object[] batch = ["device", 0, 0, 0, new object[] { new object?[] { 0, 0, 0, "sys.report_player", null, values } }, 0, new Dictionary<string, object> { ["tenant"] = (string)account["instance_account"]!["account_id"]! }];
        using var message = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}/sdk/collector/orvex/event") { Content = new ByteArrayContent(MessagePackSerializer.Serialize(batch, Collected.Format)) };
        message.Headers.Add("X-AUTH-SESSION-ID", (string)account["instance_session_id"]!);
        (await Http.SendAsync(message)).Dispose();
        Assert.Contains("Iven reports Odd for: Red[31m news", Log, StringComparison.Ordinal);
    }
}
