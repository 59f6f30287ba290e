using System;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Http;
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
}
