using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class DailyGoalTests : IDisposable
{
    private const string Notice = "A new round for today";

    private readonly PlayBench _bench = new("MasterScene");

    private static MissionContext Shown => MissionManager.Instance.GetSectionContext(false);

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ANewDayIsToldOnceAndItsGoalsArePaidOnce()
    {
        // Whoever has only just begun has the first mission.
        _bench.ArriveAtHome();
        _bench.Control("give level 2");
        _bench.RestartAll("MasterScene", away: 86400);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(Notice));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.TryGetDailies(EventCategories.Dailygoals, out var goals, excludeClosed: true) && goals.Count == 3);
        _bench.Pass(5);
        Assert.DoesNotContain(Notice, _bench.Texts);

        _bench.Go(SectionID.Missions_DailyGoals);
        _bench.Pass(1);
        Assert.Equal(3, Shown.ListCount);
        var goal = (EventModel)Shown.Missions[0];
        _bench.Control($"event {goal.ConfigId} points {goal.MaxValue}");
        _bench.StepUntil(() => goal.IsClaimable);
        _bench.Pass(1);
        _bench.ClickText("COLLECT");
        _bench.StepUntil(static () => Shown.ListCount == 2 && Shown.PointsAccumulated == 10);
        Assert.Equal(1, _bench.Asked($"claim_reward/1/{goal.ConfigId}"));

        // What the postmarks bring.
        _bench.Pass(1);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Asked("claim_reward/1/day_round") == 1);
    }

    /// <summary>A goal of the day, and the first prize of its round.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhatADayHasBroughtIsOfferedAgainAfterANewStart(bool isGoal)
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 2");
        IList<IMission> events = [];
        _bench.StepUntil(() => TournamentManager.Instance.TryGetDailies(isGoal ? EventCategories.Dailygoals : EventCategories.Dailymilestone, out events, excludeClosed: true) && events.Count > 0);
        var won = (EventModel)events[0];
        _bench.Control($"event {won.ConfigId} points {(isGoal ? won.MaxValue : 10)}");
        AwaitOffer();

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        AwaitOffer();
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => _bench.Asked($"claim_reward/1/{won.ConfigId}") == 1);

        void AwaitOffer() => _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
    }
}
