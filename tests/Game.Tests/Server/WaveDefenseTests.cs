/*
 * Each test plays against the local server through requests (Game) and console commands (Control),
 * while Time.Advance moves the server's clock, so minutes of battle need no waiting. Enter makes a
 * player with a fleet and leaves Session on that player; a test with several players sets Session
 * again before each request. Fight then steps the clock until the "wave" command answers with
 * nothing, and Victories, Hostiles and the services from Host show the outcome.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.WaveDefense;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Server;

/// <summary>Players hold a star together while the Returning come in waves.</summary>
public sealed class WaveDefenseTests(ITestOutputHelper output) : GameBench
{
    /// <summary>
    /// Victories needs a wave plan at this star, and Hostiles counts only what flies here.
    /// </summary>
    private const long Latchford = 1901;
    private const long KeyTags = 409;

    [Fact]
    public async Task WhoIsStrongHoldsAStarAloneAndWhoIsWeakLosesIt()
    {
        // Level 1 gets no extra ships from Enter, so this fleet is the weak one. The second Enter
        // below moves Session on, so the same requests then speak for the strong player.
        var weak = await Enter(1);
        Assert.Null((await Game("POST wave_defense/create", Order(weak.Fleet))).Error);
        Assert.Null((await Game("POST wave_defense/start")).Error);
        await Fight();
        Assert.Equal(0, Victories(weak.Id));

        var strong = await Enter(15);
        Assert.Null((await Game("POST wave_defense/create", Order(strong.Fleet))).Error);
        Assert.Null((await Game("POST wave_defense/start")).Error);
        await Fight();
        Assert.Equal(1, Victories(strong.Id));
        // The fleet is gone after a victory too, so a missing fleet alone doesn't tell a loss from
        // a win.
        Assert.Null(Host.Get<DeployedFleets>().Find(strong.Fleet));

        // The faction whose door it was is grateful.
        Assert.True(Host.Get<ResourceStock>().Of(Host.Get<AccountBook>().Find(strong.Id)!)[KeyTags] > 0);
    }

    [Fact]
    public async Task ThreeHoldItTogetherThoughOneGoesAndTheServerStartsAnew()
    {
        // Session is left on the fourth player here, which is why the loop sets it for each one
        // who joins.
        var players = new[] { await Enter(15), await Enter(15), await Enter(15), await Enter(15) };
        foreach (var player in players.Take(3))
        {
            Session = player.Session;
            Assert.Null((await Game("POST wave_defense/join", Order(player.Fleet))).Error);
        }

        // Session still belongs to the third player, who joined last and may not start. With three
        // inside, the fourth is then turned away until somebody leaves.
        Assert.NotNull((await Game("POST wave_defense/start")).Error);
        Session = players[3].Session;
        Assert.NotNull((await Game("POST wave_defense/join", Order(players[3].Fleet))).Error);

        // The next one leads.
        Session = players[0].Session;
        // The first player's going frees a place for the fourth and passes the right to start to
        // the second, not to the newcomer.
        Assert.Null((await Game("POST wave_defense/leave")).Error);
        Session = players[3].Session;
        Assert.Null((await Game("POST wave_defense/join", Order(players[3].Fleet))).Error);
        Session = players[1].Session;
        Assert.Null((await Game("POST wave_defense/start")).Error);
        Time.Advance(7);
        Assert.Equal(3, Hostiles());

        // The restart falls 27 seconds after the start, in the middle of the battle. Services must
        // be taken from Host again afterwards, as Fight and Victories do with each call.
        Time.Advance(20);
        Restart();
        await Fight();
        // Only the second player, who led at the end, is credited. The two who helped get nothing,
        // nor does the one who left.
        Assert.Equal([0, 1, 0, 0], players.Select(player => Victories(player.Id)));
        Assert.All(players, player => Assert.Null(Host.Get<DeployedFleets>().Find(player.Fleet)));
    }

    [Fact]
    public async Task NeighboursHelpWhoHasNobodyElseAndGoWithHim()
    {
        var player = await Enter(10);
        await Game("POST alliance/join_alliance", "{\"alliance_id\":11}");
        await Gather();
        // The answer must be empty once the only player leaves: a neighbour who stayed behind
        // would keep the defence alive.
        Assert.Null((await Game("POST wave_defense/leave")).Error);
        Assert.Equal("", await Control("wave"));

        await Gather();
        Assert.Null((await Game("POST wave_defense/start")).Error);
        await Fight();
        Assert.Equal(1, Victories(player.Id));

        async Task Gather()
        {
            Assert.Null((await Game("POST wave_defense/create", Order(player.Fleet))).Error);
            // Looks up to twelve times, 13 seconds apart, so a neighbour has 156 seconds to come
            // before the assertion fails.
            for (var look = 0; !(await Control("wave")).Contains("2 players", StringComparison.Ordinal); look++)
            {
                Assert.True(look < 12, await Control("wave"));
                Time.Advance(13);
                await Game("POST sync");
            }
        }
    }

    [Fact]
    public async Task NobodyComesFromAnotherServer()
    {
        var player = await Enter(10);
        await Game("POST alliance/join_alliance", "{\"alliance_id\":11}");
        // The account is looked up again for Join, after the move, so that the defence is opened
        // with the account as it stands on server 2.
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Moves>().Visit(Host.Get<AccountBook>().Find(player.Id)!, 2);
            Host.Get<Moves>().End(player.Id);
            Host.Get<DefenceDesk>().Join(Host.Get<AccountBook>().Find(player.Id)!, Latchford, player.Fleet);
        });
        Time.Advance(50);
        Host.Get<Database>().InTransaction(() => Host.Get<Garrisons>().LookAt(2));
        // Single demands that exactly one defence exists and hands it over, so a second one on any
        // server would fail here as well.
        Assert.Equal(2, Assert.Single(Host.Get<DefenceBook>().All()).Instance);
    }

    [Fact]
    public async Task WhoLostHisShipThereKeepsTheNextOneThatHeSendsElsewhere()
    {
        var (lost, strong) = (await Enter(15), await Enter(15));
        foreach (var player in new[] { lost, strong })
        {
            Session = player.Session;
            Assert.Null((await Game("POST wave_defense/join", Order(player.Fleet))).Error);
        }

        // These may be kept in variables because this test never restarts the server.
        var (fleets, database) = (Host.Get<DeployedFleets>(), Host.Get<Database>());
        // Defenders can't turn on each other.
        Assert.Equal(13, (await Game("POST courses/set_fleet_warp_course", $$"""
            {"fleet_id":{{strong.Fleet}},"target_node":{{Latchford}},"target_x":0,"target_y":0,"target_action":{{(int)TargetAction.Attack}},"target_action_id":"{{lost.Fleet}}","client_warp_path":[{{Latchford}}],"is_instant_warp":false}
            """)).Error.Code);

        await Control("wave begin");
        // Takes the fleet away as if the enemy had destroyed it, while the defence goes on. After
        // the next command a fleet is found under the same id, so the id alone doesn't show that
        // it has left the defence.
        database.InTransaction(() => fleets.Remove(fleets.Find(lost.Fleet)!, DamageSources.EnemyFleet));
        await Control("send 1002");
        Assert.NotNull(fleets.Find(lost.Fleet));

        // Losing removes the fleets that still defend. The strong one must vanish, while the one
        // sent out anew must stay although its owner had joined.
        await Control("wave lose");
        Time.Advance(10);
        Assert.NotNull(fleets.Find(lost.Fleet));
        Assert.Null(fleets.Find(strong.Fleet));
    }

    [Fact]
    public async Task WhoHasHeldAWaveAloneIsMendedBeforeTheNext()
    {
        var player = await Enter(15);
        var (ships, specs) = (Host.Get<Ships>(), Host.Get<ShipSpecs>());
        // Every ship starts with half its hull damaged. With a hull of 1000 that is 500, and the
        // last assertion allows at most 400, so it can't pass without repair, whatever the wave
        // adds.
        Host.Get<Database>().InTransaction(() => ships.In(player.Fleet).ForEach(ship => ships.Store(ship with { Damage = specs.Of(ship).Hull * 0.5 })));
        Assert.Null((await Game("POST wave_defense/create", Order(player.Fleet))).Error);
        await Control("wave begin");
        // Steps of one second catch the second wave as it is announced, before its fighting can
        // add much damage.
        for (var seconds = 0; !(await Control("wave")).Contains("wave 2", StringComparison.Ordinal); seconds++)
        {
            Assert.True(seconds < 400, await Control("wave"));
            Time.Advance(1);
        }

        Assert.All(ships.In(player.Fleet), ship => Assert.InRange(ship.Damage, 0, specs.Of(ship).Hull * 0.4));
    }

    [Fact]
    public void EachVictoryBringsMoreOfThemAndMoreForThem()
    {
        foreach (var plan in Host.Get<WavePlans>().All)
        {
            // Starting from zero makes even the first round need some attackers and some reward.
            var (strength, gain) = (0L, 0L);
            for (var victories = 0; victories <= WavePlan.MostVictories; victories++)
            {
                var waves = plan.WavesAfter(victories);
                // Strength is amount times level over all waves: three of level 10 and one of
                // level 20 make 50. Rewards are summed by amount, whatever the thing is. Both sums
                // must grow strictly with each victory, up to and including MostVictories.
                var now = (waves.Sum(static wave => wave.Attackers.Sum(static some => (long)some.Amount * some.Level)), waves.Sum(static wave => wave.Rewards.Sum(static thing => thing.Amount)));
                Assert.True(now.Item1 > strength && now.Item2 > gain);
                (strength, gain) = now;
                output.WriteLine($"{plan.Star.Id} after {victories,2}: {string.Join("  ", waves.Select(static wave => string.Join('+', wave.Attackers.Select(static some => $"{some.Amount}x{some.Level}"))))}  brings {gain}");
            }
        }
    }

    [Fact]
    public async Task SixtyOfThemCostTheServerNothingThatAnybodyNotices()
    {
        var player = await Enter(15);
        await Game("POST wave_defense/create", Order(player.Fleet));
        await Game("POST wave_defense/start");
        var (desk, book) = (Host.Get<DefenceDesk>(), Host.Get<DefenceBook>());
        // The processor's time: others may keep the machine busy.
        var longest = TimeSpan.Zero;
        // Ends at 60 hostile fleets or after 100 tries, whichever comes first. The range check
        // further down fails if the tries ran out too early.
        for (var number = 0; Hostiles() < 60 && number < 100; number++)
        {
            // Copies of the player's own defence under ids from 100 upward, so that many waves
            // crowd the same star at once.
            var another = book.At(1, Latchford)! with { Id = 100 + number, Wave = 4 };
            book.Enter(another, player.Id, -number);
            var before = Environment.CpuUsage.TotalTime;
            Host.Get<Database>().InTransaction(() => desk.SendWave(another));
            var took = Environment.CpuUsage.TotalTime - before;
            longest = took > longest ? took : longest;
        }

        var start = Environment.CpuUsage.TotalTime;
        Time.Advance(1);
        var all = Environment.CpuUsage.TotalTime - start;
        Assert.InRange(Hostiles(), 60, 100);
        // The slowest single launch and one simulated second with the whole crowd must together
        // stay under a second of processor time.
        Assert.True(longest + all < TimeSpan.FromSeconds(1));
        output.WriteLine($"a wave set off in {longest.TotalMilliseconds:0.0} ms, a second with {Hostiles()} of them took {all.TotalMilliseconds:0.0} ms");
    }

    /// <summary>
    /// The doubled dollar sign makes single braces plain JSON and double braces the places for
    /// values. Both create and join take this body.
    /// </summary>
    private static string Order(long fleet) => $$"""{"system_id":{{Latchford}},"fleet_id":{{fleet}}}""";

    private int Hostiles() => Host.Get<DeployedFleets>().In(1, Latchford).Count(static fleet => DefenceDesk.IsHostile(fleet.Id));

    private int Victories(string player) => Host.Get<DefenceBook>().VictoriesOf(player, Host.Get<WavePlans>().At(Latchford)!);

    /// <summary>Fights until nobody is there any more.</summary>
    private async Task Fight()
    {
        // Seconds are the server's, not real ones, and a battle longer than 1500 of them fails. If
        // no defence exists the loop ends at once, so callers must check the outcome themselves.
        for (var seconds = 0; await Control("wave") != ""; seconds += 2)
        {
            Assert.True(seconds < 1500, await Control("wave"));
            if (seconds % 20 == 0)
            {
                output.WriteLine($"{seconds}: {await Control("wave")}");
            }

            Time.Advance(2);
        }
    }

    /// <summary>
    /// Signs in a new player and equips him; a level above 1 also brings ships of that level.
    /// Session stays on him afterwards.
    /// </summary>
    private async Task<(string Id, string Session, long Fleet)> Enter(int level)
    {
        await SignIn();
        var id = (string)Account["instance_account"]!["account_id"]!;
        await Control($"give level 12 to {id}");
        await Control($"give resource 5 900 to {id}");
        await Control($"give module 18 1 to {id}");
        if (level > 1)
        {
            await Control($"give ship 7 3 {level} to {id}");
        }

        // Read after the gifts so that the answer includes them. Ids are compared as numbers,
        // since as text "9" would come after "10". Without any fleet Max throws and the test stops
        // here.
        var fleet = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max();
        return (id, Session, fleet);
    }
}
