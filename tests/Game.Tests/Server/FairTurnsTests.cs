/*
 * Checks in which order waiting callers get their turn at FairTurns, at the store's StoreTurns and
 * at FairLock. The usual test lets a first caller occupy the place with a task that ends when _end
 * is set, queues others by name through Ask, then sets _end and compares _order with the expected
 * names. The others must queue before _end is set, or nobody would have to wait. The length of a
 * turn is told by _time, which Ask advances within the turn, so no real waiting is needed for it.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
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

public sealed class FairTurnsTests : ServerBench
{
    private readonly SteppedTime _time = new();
    private readonly FairTurns _turns;
    private readonly TaskCompletionSource<bool> _end = new();
    private readonly List<string> _order = [];

    public FairTurnsTests() => _turns = new FairTurns(1, _time);

    /// <summary>
    /// The expected orders fit two choices that alternate: first whoever has waited longest, then
    /// whoever has had least, with the newest winning a tie. For a b c d e friend that gives a
    /// (oldest), friend (newest), b, e, c, d. So a newcomer behind a crowd waits for one turn of
    /// it.
    /// </summary>
    [Theory]
    [InlineData("lark lark lark wren", "lark wren lark lark")]
    [InlineData("a b c d e friend", "a friend b e c d")]
    public async Task WhoeverHasHadLessThanACrowdWaitsForOneOfIt(string come, string letIn)
    {
        var first = _turns.Run("owl", () => _end.Task, default);
        var all = come.Split(' ').Select(name => Ask(name)).ToList();
        _end.SetResult(true);
        await Task.WhenAll([first, .. all]).WaitAsync(Traffic.Patience);
        Assert.Equal(letIn, string.Join(' ', _order));
    }

    [Fact]
    public async Task WhoseTurnsWereLongComesAfterWhoseWereShort()
    {
        var first = _turns.Run("", () => _end.Task, default);
        // By the same alternation: owl is oldest, lark is the newest with nothing yet, wren is
        // oldest, wren has had 0 s, owl is oldest, then lark with 0.1 s goes before owl with 0.2
        // s. Requests of one name keep their order.
        var all = new[] { Ask("owl", 0.2), Ask("lark", 0.1), Ask("wren"), Ask("owl"), Ask("owl"), Ask("wren"), Ask("lark") };
        _end.SetResult(true);
        await Task.WhenAll([first, .. all]).WaitAsync(Traffic.Patience);
        Assert.Equal(["owl", "lark", "wren", "wren", "owl", "lark", "owl"], _order);
    }

    [Fact]
    public async Task WhatSomebodyHadWhileNobodyWaitedIsForgotten()
    {
        // This turn of 10 s meets no queue. If it were remembered, the second choice below would
        // fall on c, the newest with nothing, and not on lark.
        await Ask("lark", 10);
        var first = _turns.Run("owl", () => _end.Task, default);
        var all = new[] { Ask("a"), Ask("b"), Ask("c"), Ask("lark") };
        _end.SetResult(true);
        await Task.WhenAll([first, .. all]).WaitAsync(Traffic.Patience);
        Assert.Equal(["lark", "a", "lark", "b", "c"], _order);
    }

    /// <summary>Each of them has had nothing yet.</summary>
    [Fact]
    public async Task WhoeverMakesUpPlacesWithoutEndKeepsNobodyOut()
    {
        var first = _turns.Run("", () => _end.Task, default);
        var before = Ask("lark", 10);
        var strangers = Come(0);
        var lark = Ask("lark");
        _end.SetResult(true);
        await Task.WhenAll(first, before, lark, strangers).WaitAsync(Traffic.Patience);
        // With 10 s behind it, lark loses to the strangers by time had, so its long wait must let
        // it in: the first lark is at 0, stranger 0 at 1, and this one is due at 2.
        Assert.InRange(_order.LastIndexOf("lark"), 1, 3);

        async Task Come(int number)
        {
            Task? next = null;
            await _turns.Run($"{number}", () =>
            {
                _order.Add($"{number}");
                // The next stranger queues before this turn ends, so one is waiting at each choice
                // until number 100 ends the chain.
                next = number < 100 ? Come(number + 1) : Task.CompletedTask;
                return true;
            }, default);
            await next!;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task WhoeverHangsUpHoldsUpNobody(bool hasGotHisTurn)
    {
        using var line = new CancellationTokenSource();
        var (first, late, usual) = (_turns.Run("owl", () => _end.Task, default), new LateContext(), SynchronizationContext.Current);
        // Awaits in Run that capture this context post their continuation to late, so the test
        // decides when lark notices the cancellation. The usual context comes back before wren
        // asks, or wren could get stuck there too.
        SynchronizationContext.SetSynchronizationContext(late);
        var gone = _turns.Run("lark", static () => true, line.Token);
        SynchronizationContext.SetSynchronizationContext(usual);
        var next = Ask("wren");
        await line.CancelAsync();
        var leave = late.Take();
        if (hasGotHisTurn)
        {
            // He is let in before he has noticed that he is gone.
            _end.SetResult(true);
            await first;
            // The place that owl left has gone to lark, whose continuation hasn't run yet, so wren
            // waits until leave() lets it be passed on.
            Assert.False(next.IsCompleted);
        }

        leave();
        _end.TrySetResult(true);
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => gone);
        await next.WaitAsync(Traffic.Patience);
        await Ask("lark").WaitAsync(Traffic.Patience);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task WhatFailsHoldsUpNobody(bool isLater)
    {
        // With isLater the turn fails after waiting for _end, with a FormatException; otherwise it
        // fails at once, before wren asks, with an InvalidOperationException. Both derive from
        // SystemException, which ThrowsAnyAsync accepts below.
        var failing = _turns.Run("owl", async Task<bool> () => isLater && await _end.Task ? throw new FormatException() : throw new InvalidOperationException(), default);
        var next = Ask("wren");
        _end.SetResult(true);
        await Assert.ThrowsAnyAsync<SystemException>(() => failing);
        await next.WaitAsync(Traffic.Patience);
    }

    [Fact]
    public async Task AsManyAsMayAreInAtATime()
    {
        var turns = new FairTurns(2, _time);
        // The turn of b ends at once and leaves its place to c, so a and c fill both places and d
        // has to wait.
        var (first, second, third) = (turns.Run("a", () => _end.Task, default), turns.Run("b", static () => 2, default), turns.Run("c", () => _end.Task, default));
        Assert.Equal(2, await second);
        var last = turns.Run("d", static () => 4, default);
        Assert.False(last.IsCompleted);
        _end.SetResult(true);
        await Task.WhenAll(first, third, last).WaitAsync(Traffic.Patience);
    }

    /// <summary>Sessions can be made up, and so can lines.</summary>
    [Fact]
    public async Task AtTheStoreAPlayerAndWhoJoinsByTheFolderWaitForOneStranger()
    {
        var (account, turns) = (await NewAccount(), Host.Get<StoreTurns>());
        using var end = new ManualResetEventSlim();
        var begun = new TaskCompletionSource();
        var first = Task.Run(() => turns.Run("", CallOf("", ""), () =>
        {
            begun.SetResult();
            end.Wait();
            return true;
        }));
        await begun.Task;
        var all = Enumerable.Range(0, 5).Select(i => Enter($"made up {i}", "", $"{i}")).ToList();
        all.Add(Enter((string)account["instance_session_id"]!, "", "player"));
        all.Add(Enter("", Host.Address.FriendKey, "friend"));
        end.Set();
        await Task.WhenAll([first, .. all]).WaitAsync(Traffic.Patience);
        // Places 0 to 2 for both names leave room for one of the five strangers ahead of them.
        Assert.InRange(_order.IndexOf("player"), 0, 2);
        Assert.InRange(_order.IndexOf("friend"), 0, 2);

        Task<bool> Enter(string session, string key, string name) => turns.Run(session, CallOf(name, key), () =>
        {
            _order.Add(name);
            return true;
        });

        static Call CallOf(string line, string key) =>
            new(new DefaultHttpContext { Connection = { Id = line }, Request = { Headers = { ["X-Api-Key"] = key } } }.Request, ArraySegment<byte>.Empty, new Dictionary<string, string>());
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
        // The players are null, so SessionOf has to find the session in the call alone.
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
            // WaitSleepJoin shows that wren is blocked at the lock. If the lock were released
            // earlier, lark could get it first without having passed anybody.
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

    private Task<bool> Ask(string name, double seconds = 0) => _turns.Run(name, () =>
    {
        _order.Add(name);
        _time.Advance(seconds);
        return true;
    }, default);

    /// <summary>What is to go on goes on when a test says so.</summary>
    private sealed class LateContext : SynchronizationContext
    {
        private readonly BlockingCollection<Action> _all = [];

        public override void Post(SendOrPostCallback callback, object? state) => _all.Add(() => callback(state));

        public Action Take() => _all.TryTake(out var next, Traffic.Patience) ? next : throw new TimeoutException();
    }
}
