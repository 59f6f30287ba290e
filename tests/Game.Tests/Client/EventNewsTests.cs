using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player hears of events, and how prizes are taken.</summary>
[Collection("one client")]
public sealed class EventNewsTests : IDisposable
{
    private const long Ironvar = 2;
    private const string Sign = "offers/event/pill";

    private readonly PlayBench _bench = new("MasterScene");

    private static long Purse => OrvexApp.Service<ResourcesService>().TryGetResourceByID(Ironvar, out var owned) ? owned.Amount : 0;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachStepOfAnEventIsToldOnceAndItsPrizeIsPaidOnce()
    {
        _bench.Control("event hunt begin 60 3600");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("hunt") != null);
        var hunt = Find("hunt")!;
        _bench.Frame = 0.2f;
        _bench.StepUntil(() => hunt.RoundSchedule!.CurrentState == TournamentState.Joined, 120);
        Assert.Equal(1, Told("Clear the Lanes has begun"));

        _bench.Control("event hunt points 450");
        _bench.StepUntil(() => hunt.IsRewardClaimable);
        Assert.Equal(1, Told("Clear the Lanes: you’ve won a prize"));
        Assert.Contains("Clear the Lanes", _bench.TextOf(Sign), StringComparison.Ordinal);

        // By the sign and by the key at once, and the first answer never comes.
        _bench.Control("lose claim_reward");
        var before = Purse;
        var prize = hunt.Tiers.Where(static tier => tier.CurrentState == TournamentTierState.ReadyToCollect).SelectMany(static tier => tier.GetRewards(RewardTypes.All)!)
            .Where(static item => item.ID == Ironvar).Sum(static item => item.Amount);
        Assert.True(prize > 0);
        _bench.Click(Sign);
        ShortcutsManager.Instance.OnEventsAction();
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => Purse > before);
        _bench.Control("heal claim_reward");
        _bench.StepUntil(() => !hunt.IsRewardClaimable);
        _bench.Pass(5);
        Assert.Equal(before + prize, Purse);
        Assert.False(_bench.Shows("MessageBoxViewController"));
        _bench.AssertAgreed();
    }

    /// <summary>What ended during the night is in sight the next morning, and is taken from there.</summary>
    [Fact]
    public void WhoComesHomeInTheMorningFindsWhatHeWon()
    {
        _bench.Control("event hunt begin 0 600");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("hunt") != null);
        _bench.Control("event hunt points 150");
        _bench.RestartAll("MasterScene", 8 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("hunt") is { IsRewardClaimable: true, RoundSchedule.CurrentState: TournamentState.Closed });
        _bench.StepUntil(() => _bench.Shows(Sign) && _bench.TextOf(Sign).Contains("Clear the Lanes", StringComparison.Ordinal));
        Assert.Equal(0, Told("Clear the Lanes is over"));
        var before = Purse;
        _bench.Click(Sign);
        _bench.StepUntil(() => Purse > before);
    }

    /// <summary>Races are counted until the player has joined them.</summary>
    [Fact]
    public void ABadgeCountsWhatCanBeJoined()
    {
        _bench.BeginWith("module 25 1");
        foreach (var key in (string[])["lamp_race", "kolms_wager", "last_gate"])
            _bench.Control($"event {key} begin 0 86400");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.Tournaments) == 3);
        TournamentManager.Instance.JoinTournament(Find("lamp_race")!, new(static _ => { }, error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.Tournaments) == 2);
    }

    /// <summary>The event of the first week counts, too, which isn't among those for everybody.</summary>
    [Fact]
    public void EventsOnShowAreNewUntilHeHasLookedAtThem()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Playerlifecycle]) && Hub.PipManager.GetPipCount(PipType.TournamentShowcase) > 0);
        TournamentManager.Instance.ClearNewFlags();
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.TournamentShowcase) == 0);
    }

    [Fact]
    public void TheMenuCountsPrizesUntilTheyAreClaimed()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.HasTournaments([EventCategories.Playerlifecycle]));
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.EventPrizes));
        _bench.Control("event first_week points 60");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.EventPrizes) == 1);
        TournamentManager.Instance.ClaimRewards(TournamentManager.Instance.GetFirstClaimableEvent([EventCategories.Playerlifecycle])!, null, forceRefresh: true);
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.EventPrizes) == 0);
    }

    /// <summary>Two tracks of a season are one, and what belongs together shares a card.</summary>
    [Fact]
    public void WhatBelongsTogetherIsFoundTogether()
    {
        foreach (var key in (string[])["builders_station", "builders_lab", "builders_crew"])
            _bench.Control($"event {key} begin 0 86400");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Find("builders_crew") != null && TournamentManager.Instance.HasActiveBattlePasses());
        Assert.True(TournamentManager.Instance.TryGetTournamentGroups([EventCategories.Standard, EventCategories.BattlePassSeason], out var groups));
        TournamentManager.Instance.SortTournamentGroups(groups);
        Assert.Equal(3, groups.Single(static group => !TournamentManager.IsSyntheticGroup(group.Id)).Tournaments.Count);
        Assert.Equal(groups.Count, groups.Select(static group => group.Id).Distinct().Count());

        var season = TournamentManager.Instance.GetActiveBattlePasses().First(static season => season.FreeEvent!.ConfigId.StartsWith("season_") && season.FreeEvent.ConfigId != "season_borders");
        Assert.Same(season, TournamentManager.Instance.GetBattlePassByEventId(season.PremiumEvent!.Id));
        Assert.Equal((false, 0), (season.HasPremiumBattlePass(), season.GetClaimableRewardsCount()));
        _bench.Control($"event {season.FreeEvent!.ConfigId} points {season.FreeTierRewardsList[1].Tier!.HighScore}");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.BattlePass) == 2);
        Assert.Equal(2, season.GetClaimableRewardsCount());
    }

    private static EventModel? Find(string key) => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out var events)
        ? events.OfType<EventModel>().SingleOrDefault(model => model.ConfigId == key) : null;

    /// <summary>Whatever news come within ten seconds.</summary>
    private int Told(string words)
    {
        var told = 0;
        var wasThere = false;
        for (var i = 0; i < 50; i++)
        {
            _bench.Step();
            var isThere = _bench.Texts.Any(text => text.StartsWith(words, StringComparison.Ordinal));
            told += isThere && !wasThere ? 1 : 0;
            wasThere = isThere;
        }

        return told;
    }
}
