using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;
using Orvex.LocalServer.WaveDefense;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Players go to other servers and come back. What the client shows of it is tested with the client.</summary>
public sealed class MoveTests : GameBench
{
    private const int Halcyon = 2;
    private const int Meridian = 3;

    private Player Me => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task WhoeverCantGoIsToldWhyAndStays()
    {
        await SignIn();
        Assert.Equal(442, await Ask(Meridian));
        await Control("maintenance 2");
        Assert.Equal(441, await Ask(Halcyon));
        await Control("maintenance off");
        await Control("give level 30");
        Do(() => Host.Get<ResourceStock>().Pay(Me, Host.Get<ResourceStock>().Of(Me).Where(static owned => owned.Key == 1).ToDictionary()));
        Assert.Equal(445, await Ask(Halcyon));
        await Control("give resource 1 5000");
        Do(() => Host.Get<FleetOrders>().Send(Me, Host.Get<Ships>().FleetsOf(Me)[0], [Host.Get<Starbases>().HomeSystem(Me)], Host.Get<Starbases>().HomeSystem(Me), default, TargetAction.Null, ""));
        Assert.Equal(443, await Ask(Halcyon));
        Assert.Equal((1, 1, 5000), (Me.Instance, Me.Home, Host.Get<ResourceStock>().Of(Me)[1]));
    }

    /// <summary>The game was off: the next sign-in tells why, and only that one.</summary>
    [Fact]
    public async Task WhoseMoveHasFailedMeanwhileIsToldOnce()
    {
        await SignIn();
        await Control("move fail");
        Assert.Equal(200, await Ask(Halcyon));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Equal((448, 431), await SignInAgain());
        Assert.Equal((200, 0), await SignInAgain());
    }

    [Fact]
    public async Task EachServerHasItsOwnPeople()
    {
        await SignIn();
        await Control("give level 10");
        await Control("give resource 1 5000");
        var owned = Host.Get<ResourceStock>().Of(Me)[1];
        Assert.Equal(200, await Ask(Meridian));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Equal((Meridian, Meridian), (Me.Instance, Me.Home));
        Assert.True(Host.Get<ResourceStock>().Of(Me)[1] < owned);
        foreach (var world in new[] { 1, Meridian })
        {
            var alliances = Host.Get<AllianceBook>().All(world);
            var members = alliances.SelectMany(alliance => Host.Get<AllianceBook>().Members(alliance.Id)).ToList();
            Assert.True(alliances.Count >= 3 && members.Count >= 45, $"{members.Count} members of {alliances.Count} alliances live on server {world}.");
            Assert.All(members, member => Assert.Equal(world, Host.Get<AccountBook>().Find(member.Player)!.Instance));
            Assert.All(alliances, alliance => Assert.Single(Host.Get<AllianceBook>().Members(alliance.Id), static member => member.Rank == 1));
            Assert.Contains(Host.Get<TerritoryMap>().All, territory => alliances.Exists(alliance => alliance.Id == Host.Get<Takeovers>().OwnerOf(world, territory)));
        }

        Assert.Empty(Host.Get<NeighbourList>().On(Halcyon));
        Do(() => Host.Get<AccountBook>().NewPlayer("another", Halcyon, "Somebody New", "en"));
        Assert.NotEmpty(Host.Get<NeighbourList>().On(Halcyon));
    }

    [Fact]
    public async Task WhoeverIsOnAVisitBelongsToHisServerAndComesBackToHisStar()
    {
        await SignIn();
        await Control("give level 10");
        await Control("alliance join AMBER");
        var (before, star, alliance) = (Me, Host.Get<Starbases>().HomeSystem(Me), Host.Get<AllianceBook>().Of(Me.Id)!.Id);
        // Somebody of the same name lives there.
        Do(() => Host.Get<AccountBook>().NewPlayer("another", Halcyon, before.Name, "en"));
        Do(() => Host.Get<Moves>().Visit(Me, Halcyon));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Equal((Halcyon, 1, alliance), (Me.Instance, Me.Home, Host.Get<AllianceBook>().Of(Me.Id)!.Id));
        Assert.NotEqual(before.Name, Me.Name);
        // It is kept for him.
        Do(() => Assert.NotEqual(before.Name, Host.Get<AccountBook>().NewPlayer("a newcomer", 1, before.Name, "en").Name));
        Assert.Equal(447, await Ask(Meridian));

        Assert.Equal(200, (int)(await Post($"/accounts/v1/accounts/instance_accounts/{Me.Id}/recall_home_server", session: (string)Account["session_id"]!))["code"]!);
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Equal((before, star, alliance), (Me, Host.Get<Starbases>().HomeSystem(Me), Host.Get<AllianceBook>().Of(Me.Id)!.Id));
    }

    [Fact]
    public async Task NobodyBringsANameThatLooksLikeSomebodys()
    {
        await SignIn();
        var accounts = Host.Get<AccountBook>();
        Player? guest = null;
        Do(() =>
        {
            accounts.Rename(Me, "Nadia");
            guest = accounts.NewPlayer("another", Halcyon, "N\u0430dia", "en");
            guest = accounts.MoveTo(guest, guest.Name, Me.Instance, Me.Instance, isKept: false);
        });
        Assert.Matches("^N\u0430dia[0-9]{5}$", guest!.Name);
    }

    /// <summary>Two who have played for long may have names that no newcomer would get any more.</summary>
    [Theory]
    [InlineData(true, "^N\u0430dia$")]
    [InlineData(false, "^N\u0430dia[0-9]{5}$")]
    public async Task AVisitorComesHomeUnderHisOwnNameButNotUnderANewOneThatLooksLikeAnothers(bool isHis, string name)
    {
        await SignIn();
        Do(() => Host.Get<AccountBook>().NewPlayer("another", Me.Instance, "Nadia", "en"));
        if (isHis)
        {
            Do(() => Host.Get<Database>().Run($"update player set name = {"N\u0430dia"} where id = {Me.Id}"));
        }

        Do(() => Host.Get<Moves>().Visit(Me, Halcyon));
        Do(() => Host.Get<Moves>().End(Me.Id));
        if (!isHis)
        {
            Do(() => Host.Get<AccountBook>().Rename(Me, "N\u0430dia"));
        }

        Do(() => Host.Get<Moves>().GoHome(Me));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Matches(name, Me.Name);
    }

    [Fact]
    public async Task HisPlaceAtHomeIsKeptForAVisitorAndTheNameThatHeTakesMeanwhile()
    {
        await SignIn();
        await Control("give level 20");
        Assert.Contains("gathers", await Control("armada siege 60"));
        Assert.Contains(Host.Get<ArmadaBook>().All(1), armada => armada.Target == Me.Id);
        await Control("give resource 5 900");
        await Control("wave open");
        Assert.NotNull(Host.Get<DefenceBook>().Of(Me.Id));
        Do(() => Host.Get<Moves>().Visit(Me, Halcyon));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Null(Host.Get<DefenceBook>().Of(Me.Id));
        // The player's star on the other server has the same number.
        Assert.DoesNotContain(Host.Get<ArmadaBook>().All(1), armada => armada.Target == Me.Id);

        var (master, session) = (Account["instance_account"]!["master_id"], (string)Account["session_id"]!);
        Assert.Equal(16, (int)(await Post($"/accounts/v1/accounts/{master}/instance_accounts", new() { ["instance_id"] = "1" }, session))["code"]!);
        Assert.Equal(200, (int)(await Post($"/accounts/v1/accounts/{master}/instance_accounts/{Me.Id}", new() { ["name"] = "Wanderer" }, session))["code"]!);
        Do(() => Host.Get<Moves>().GoHome(Me));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.Equal((1, 1, "Wanderer"), (Me.Instance, Me.Home, Me.Name));
    }

    [Fact]
    public async Task OnAFullServerANewcomerGetsThePlaceOfWhoeverNeverPlayed()
    {
        await SignIn();
        var (starbases, star) = (Host.Get<Starbases>(), Host.Get<Starbases>().HomeSystem(Me));
        Fill(1);
        Player? newcomer = null;
        // Whoever has just begun isn't thrown out while the game loads, nor in the first minute.
        foreach (var moment in new[] { "loading", "there" })
        {
            Assert.Throws<Refusal>(() => Do(() => Host.Get<AccountBook>().NewPlayer(moment, 1, "", "en")));
            Time.Advance(11);
            Assert.Null((await Game("POST sync")).Error);
            Time.Advance(11);
        }

        await Control("clock 60");
        Do(() => newcomer = Host.Get<AccountBook>().NewPlayer("a newcomer", 1, "", "en"));
        Assert.Equal((star, 0), (starbases.HomeSystem(newcomer!), starbases.HomeSystem(Me)));
        Assert.NotNull((await Game("POST sync")).Error);

        // Whoever has played keeps their place.
        Do(() => Host.Get<ProfileBook>().Earn(newcomer!, 1));
        Assert.Equal(20, (await SignInAgain()).Code);
        Do(() => Host.Get<Database>().Run($"delete from starbase where system is null and place = 0"));
        Assert.Equal(200, (await SignInAgain()).Code);
        Assert.Equal(star, starbases.HomeSystem(newcomer!));
        await SignInElsewhere();
        Assert.Null((await Game("POST sync")).Error);

        // The place is kept for good only after more than some minutes of play.
        Fill(1);
        Do(() => Host.Get<ProfileBook>().Earn(Me, 1000));
        Time.Advance(2 * 24 * 3600);
        Assert.Throws<Refusal>(() => Do(() => Host.Get<AccountBook>().NewPlayer("too early", 1, "", "en")));
        Time.Advance(2 * 24 * 3600);
        Player? next = null;
        Do(() => next = Host.Get<AccountBook>().NewPlayer("the next", 1, "", "en"));
        Assert.Equal((star, 0), (starbases.HomeSystem(next!), starbases.HomeSystem(newcomer!)));
        Do(() => Host.Get<ProfileBook>().Earn(next!, 1000));
        Time.Advance(400 * 24 * 3600);
        Assert.Throws<Refusal>(() => Do(() => Host.Get<AccountBook>().NewPlayer("the last", 1, "", "en")));
    }

    [Fact]
    public async Task WhoeverComesTakesNobodysPlaceWhereAnotherStarHasRoom()
    {
        await SignIn();
        var (starbases, level) = (Host.Get<Starbases>(), Host.Get<StarMap>().Find(Host.Get<Starbases>().HomeSystem(Me))!.Level);
        Player? newcomer = null;
        Do(() => newcomer = Host.Get<AccountBook>().NewPlayer("never played", Halcyon, "", "en"));
        Fill(Halcyon, level);
        Time.Advance(60);
        Do(() => Host.Get<Moves>().Visit(Me, Halcyon));
        Do(() => Host.Get<Moves>().End(Me.Id));
        Assert.NotEqual(0, starbases.HomeSystem(newcomer!));
        Assert.Equal((Halcyon, level + 1), (Me.Instance, Host.Get<StarMap>().Find(starbases.HomeSystem(Me))!.Level));
    }

    [Fact]
    public void NoStationLiesInAStar() => Assert.Empty(Host.Get<StarMap>().Systems.SelectMany(static star => star.Bodies).Where(static body => body.Kind == Body.PlayerContainer)
        .Where(planet => Host.Get<StarbasePlaces>().At(planet).Any(place => new Vector2(planet.X + place.X, planet.Y + place.Y).Length() < NavigationUtils.StarRadius)).Select(static planet => planet.Id));

    [Fact]
    public void StationsOfAlliancesLieApartFromPlanetsAndStationsOfPlayers()
    {
        const float Room = 70;
        var crowded = Host.Get<StarMap>().Systems.SelectMany(star => star.Bodies.Where(static body => body.Kind == Body.AllianceContainer).SelectMany(mooring => Places(mooring).Take(1).Prepend(Spot(mooring)))
            .Where(place => star.Bodies.Any(body => body.Kind == "Planet" && Vector2.Distance(Spot(body), place) < Room
                || body.Kind == Body.PlayerContainer && Places(body).Any(station => Vector2.Distance(station, place) < Room)))
            .Select(_ => star.Name));
        Assert.Empty(crowded);

        static Vector2 Spot(Body body) => new(body.X, body.Y);
        IEnumerable<Vector2> Places(Body body) => Host.Get<StarbasePlaces>().At(body).Select(place => Spot(body) + new Vector2(place.X, place.Y));
    }

    /// <summary>All places of a server, or those at stars up to a level.</summary>
    private void Fill(int world, int level = int.MaxValue) => Do(() =>
    {
        foreach (var planet in Host.Get<StarMap>().Systems.Where(star => star.Level <= level).SelectMany(static star => star.Bodies).Where(static body => body.Kind == Body.PlayerContainer))
        {
            for (var place = 0; place < Host.Get<Starbases>().Residents(world, planet).Count; place++)
            {
                Host.Get<Database>().Run($"insert or ignore into starbase (player, instance, planet, place) values ({$"{world} {planet.Id} {place}"}, {world}, {planet.Id}, {place})");
            }
        }
    });

    private void Do(System.Action action) => Host.Get<Database>().InTransaction(action);

    private async Task<(int Code, int Transfer)> SignInAgain()
    {
        var reply = await Post($"/accounts/v1/sessions/{Account["session_id"]}/instances", new() { ["account_id"] = Me.Id }, (string)Account["session_id"]!);
        return ((int)reply["code"]!, (int?)reply["server_transfer"] ?? 0);
    }

    private async Task<int> Ask(int world) =>
        (int)(await Post($"/accounts/v1/accounts/{Account["instance_account"]!["master_id"]}/instance_accounts/{Me.Id}/transfer/{world}", session: (string)Account["session_id"]!))["code"]!;
}
