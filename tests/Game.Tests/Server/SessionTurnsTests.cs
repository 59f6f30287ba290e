using System.Collections.Generic;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class SessionTurnsTests
{
    [Fact]
    public async Task WhoeverAsksTwiceAtATimeWaitsForHimselfAndNobodyElseDoes()
    {
        var (turns, begun) = (new SessionTurns(), new TaskCompletionSource());
        using var end = new ManualResetEventSlim();
        var first = Task.Run(() => turns.Run("lark", () =>
        {
            begun.SetResult();
            end.Wait();
            return 1;
        }));
        await begun.Task;
        var second = turns.Run("lark", static () => 2);
        Assert.Equal(3, await turns.Run("wren", static () => 3));
        Assert.False(second.IsCompleted);
        end.Set();
        Assert.Equal((1, 2), (await first, await second));
    }

    /// <summary>Or whoever makes up a new header for each line would be many.</summary>
    [Theory]
    [InlineData("lark", "", "")]
    [InlineData("", "session_id=lark", "")]
    [InlineData("", "", "master_session_id=lark")]
    public void ItIsTheSessionThatSignsInWhichWaits(string path, string form, string query)
    {
        var request = new DefaultHttpContext { Request = { QueryString = new QueryString("?" + query), Headers = { ["X-AUTH-SESSION-ID"] = "made up" } } }.Request;
        var call = new Call(request, Encoding.UTF8.GetBytes(form), path is "" ? [] : new Dictionary<string, string> { ["session"] = path });
        Assert.Equal("lark", new ListPlayers(null!, null!).SessionOf(call));
    }

    /// <summary>Or a single player who never stops asking would be the only one who gets an answer.</summary>
    [Fact]
    public void WhoHasJustHadTheStoreGetsItAgainAfterAllWhoWait()
    {
        var (store, order) = (new FairLock(), new List<string>());
        var wren = new Thread(() => Use("wren"));
        store.Run(() =>
        {
            wren.Start();
            return SpinWait.SpinUntil(() => wren.ThreadState.HasFlag(ThreadState.WaitSleepJoin), Traffic.Patience);
        });
        Use("lark");
        wren.Join();
        Assert.Equal(["wren", "lark"], order);

        void Use(string name) => store.Run(() =>
        {
            order.Add(name);
            return true;
        });
    }
}
