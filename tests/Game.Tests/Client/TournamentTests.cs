using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Missions;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Events as the client keeps them, with the server's calendar.</summary>
[Collection("one client")]
public sealed class TournamentTests : IDisposable
{
    private const long Lumerac = 1;
    private const long Ironvar = 2;
    private const long Dust = 3166971098;

    private readonly PlayBench _bench = new("MasterScene");

    private static TournamentService Service => OrvexApp.Service<TournamentService>();

    private static long Purse => Owned(Ironvar);

    private static long Owned(long resource) => OrvexApp.Service<ResourcesService>().TryGetResourceByID(resource, out var owned) ? owned.Amount : 0;

    public void Dispose() => _bench.Dispose();

    /// <summary>An error that the client logs fails it too.</summary>
    [Fact]
    public void AnEventIsAnnouncedJoinedPaidAndOver()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event hunt begin 120 300");
        _bench.Control("event lamp_race begin 120 300");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("hunt") != null);
        var (hunt, race) = (Find("hunt")!, Find("lamp_race")!);
        Assert.Equal(TournamentState.Upcoming, hunt.RoundSchedule!.CurrentState);
        Assert.Equal(5, hunt.Tiers.Count);
        Assert.All(hunt.Tiers, static tier => Assert.NotEmpty(tier.GetRewards(RewardTypes.All)!));

        _bench.Frame = 0.5f;
        _bench.StepUntil(() => race.RoundSchedule!.CurrentState == TournamentState.Open, 200);
        _bench.StepUntil(() => hunt.RoundSchedule.CurrentState == TournamentState.Joined);
        var joined = new List<ITournament>();
        Service.JoinTournament(race, new CallbackContainer<ITournament>(joined.Add, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => joined.Count > 0);
        Assert.Equal(TournamentState.Joined, race.RoundSchedule!.CurrentState);

        // Nobody asks for them.
        var asked = _bench.Asked("event/tournament");
        _bench.Control("event hunt points 450");
        _bench.StepUntil(() => hunt.IsRewardClaimable);
        Assert.Equal((450, asked), (hunt.PointsAccumulated, _bench.Asked("event/tournament")));

        // The answer gets lost: it is asked again, and paid once.
        _bench.Control("lose claim_reward");
        var (before, claimed) = (Purse, new List<int>());
        Service.ClaimTournamentReward(hunt, new CallbackContainer<int>(claimed.Add, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => _bench.Asked("claim_reward") > 0);
        _bench.Control("heal");
        _bench.StepUntil(() => claimed.Count > 0 && Purse > before);
        Assert.Equal((before + 400, false), (Purse, hunt.IsRewardClaimable));

        _bench.StepUntil(() => race.RoundSchedule.CurrentState == TournamentState.Closed, 2000);
        Assert.Same(race, Find("lamp_race"));
    }

    /// <summary>Among the missions it is closed with the press, until the server says that there is more.</summary>
    [Fact]
    public void WhoHasCollectedOneStepCollectsTheNext()
    {
        _bench.Control("event hunt begin 0 90000");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("hunt")?.RoundSchedule?.CurrentState == TournamentState.Joined);
        var hunt = Find("hunt")!;
        for (var step = 0; step < 2; step++)
        {
            _bench.Control("event hunt points 1000");
            _bench.StepUntil(() => hunt.IsClaimable);
            MissionManager.Instance.CompleteMission(hunt);
            _bench.StepUntil(() => !hunt.IsClaimable);
            _bench.Pass(5);
        }
    }

    /// <summary>The first has the prize of that place in any case.</summary>
    [Theory]
    [InlineData(900, 0)]
    [InlineData(5000, 120)]
    public void TheFirstNeedsThePointsForThePrizeOfTheWinner(int points, int lumerac)
    {
        _bench.Control("event last_gate begin 0 90000");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("last_gate")?.RoundSchedule?.CurrentState == TournamentState.Open);
        ITournament race = Find("last_gate")!;
        var done = 0;
        Service.JoinTournament(race, new CallbackContainer<ITournament>(_ => done++, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => done == 1);
        _bench.Control($"event last_gate points {points}");
        _bench.Control("event last_gate end");
        _bench.StepUntil(() => race.IsRewardClaimable, 300);
        Assert.Equal(lumerac > 0, race.IsFaceOffWon());

        var (before, dust) = (Owned(Lumerac), Owned(Dust));
        Service.ClaimTournamentReward(race, new CallbackContainer<int>(_ => done++, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => done == 2 && Owned(Dust) > dust);
        Assert.Equal(before + lumerac, Owned(Lumerac));
    }

    /// <summary>An error that the client logs fails it too.</summary>
    [Fact]
    public void EveryEventOfTheCalendarHasAStatePrizesAndAName()
    {
        _bench.BeginWith("module 25 1");
        _bench.Control("event last_gate begin 0 90000");
        _bench.Control("event builders_crew begin 0 90000");
        _bench.Control("event kolms_wager begin 0 90000");
        _bench.Control("event old_film begin 0 90000");
        _bench.ArriveAtHome();
        EventCategories[] categories = [EventCategories.Standard, EventCategories.Dailygoals, EventCategories.Dailymilestone, EventCategories.BattlePassSeason,
            EventCategories.BattlePassEvent, EventCategories.Playerlifecycle, EventCategories.Cutscenes];
        _bench.StepUntil(() => Array.TrueForAll(categories, static category => In(category).Count > 0));
        _bench.Step(10);
        Assert.All(categories.SelectMany(In), static model =>
        {
            Assert.NotEqual(TournamentState.Waiting, model.RoundSchedule!.CurrentState);
            Assert.NotEmpty(model.Tiers);
            Assert.All(model.Tiers, static tier => Assert.NotEmpty(tier.GetRewards(RewardTypes.All)!));
            var title = "";
            Assert.True(LanguageManager.Instance.Localize(ref title, new LocaleTextContext("title_" + model.ConfigId, "event")), model.ConfigId);
        });
        Assert.NotNull(Find("last_gate")!.FaceOffTier);
        Assert.Equal(30, Find("kolms_wager")!.Cost.Single().Cost.Amount);
        var marked = Assert.Single(Find("kolms_wager")!.MetaData.Highlights);
        Assert.True(marked is { NodeIds.Count: > 0, SpecialIds.Count: > 0 });
    }

    /// <summary>The player looks right after the login, while events are still coming in.</summary>
    [Fact]
    public void TheStallOfEventsSellsThePassOfTheSeason()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => In(EventCategories.BattlePassSeason).Count > 0);
        _bench.Go(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        _bench.StepUntil(() => _bench.Texts.Contains("OPEN"), 5);
        _bench.ClickText("OPEN");
        _bench.Await(SectionID.Tournament_Detail);
        Hub.SectionManager.TriggerGoBackToLastValidSection(false);
        _bench.Await(SectionID.Tournament_Group_Selection);
        _bench.Pass(1);
        _bench.ClickText("Fair stall");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text is "Lamp Warrant" or "Walking Staff"));
    }

    private static IList<EventModel> In(EventCategories category) => Service.TryGetCategory(category, out var events) ? events : [];

    private static EventModel? Find(string key) => Service.TryGetCategory(EventCategories.Standard, out var events) ? events.SingleOrDefault(model => model.ConfigId == key) : null;
}
