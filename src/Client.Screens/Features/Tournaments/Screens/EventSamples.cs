using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using Events = Vantro.OrvexPlatform.Models.Events;
using Resource = Vantro.OrvexPlatform.Content.Resource;

namespace Vantro.Orvex.Tournaments;

/// <summary>Events as they might be: one that pays, one under way, a race, one to come and one that is over.</summary>
static class EventSamples
{
    const string Lumerac = "resource_1";

    static readonly string[] Prizes = ["resource_2", "resource_411", "resource_303", "resource_412", Lumerac];

    static GSServiceRegistry Services => Hub.App.Services;

    public static List<TournamentGroup> Groups() => [.. Models(
        Event("hunt", -20, 52, 1300, canClaim: true), Event("freight", -10, 62, 480), Event("lamp_race", -20, 30, 912, place: 7), Event("company_work", -60, 90, 7200),
        Event("kolms_wager", 5, 29, 0, place: 0, price: 30), Event("last_gate", -40, -16, 2210, place: 3, canClaim: true), Event("first_week", -100, 60, 60), Event("old_film", -200, -3, 0))
        .Select(static (model, index) =>
        {
            var group = new TournamentGroup(-1 - index, model);
            group.AddTournament(model);
            return group;
        })];

    public static EventModel Model(string key) => Groups().SelectMany(static group => group.Tournaments).OfType<EventModel>().First(model => model.ConfigId == key);

    /// <summary>A season in which a few steps are done, and some wait.</summary>
    public static BattlePassEvents Season()
    {
        var season = new BattlePassEvents();
        foreach (var pass in (string[])["", "453"])
        {
            var track = Event("season_lamps", -200, 400, 640, canClaim: true, steps: 20, claimed: pass == "" ? 5 : -1);
            (track.Category, track.MetaData.UnlockItemId) = (EventCategories.BattlePassSeason, pass);
            season.SetEvent(Models(track)[0]);
        }

        return season;
    }

    /// <summary>Two servers, and one of them is ahead.</summary>
    public static EventModel Clash()
    {
        var clash = Event("clash", -20, 28, 18420, place: 1, steps: 2);
        (clash.Category, clash.Source, clash.Ranking.Id) = (EventCategories.ServerClashEvent, "generic::instance", "1");
        clash.Segments[0].Rewards[1].Position[1] = 2;
        clash.MetaData.ScoringInfo.Add(new[] { 2, 3 }.Select(static id => new EventScoringInfo { Id = id, Icon = "target" }));
        clash.MetaData.GroupInstances.Add(new[] { 1, 2 }.Select(static server => new RepeatedInt32 { Values = { server } }));
        var ranks = new EventRanking { ConfigId = "clash", Ranks = { new EventRank { Id = "1", Position = 1, ScoreDouble = 18420 }, new EventRank { Id = "2", Position = 2, ScoreDouble = 16975 } } };
        return Models([ranks], clash)[0];
    }

    static List<EventModel> Models(params EventModel[] events) => Models([], events);

    static List<EventModel> Models(EventRanking[] ranks, params EventModel[] events)
    {
        var (container, news) = Fill(events);
        foreach (var page in ranks)
        {
            container.ParseBinaryObject(new EntityGroup { Type = EntityGroup.Types.Type.EventRanking, Group = page.ToByteString() }, true);
            container.UpdateInternalRankings(page.Id, news, Services, RankingFetchType.TopPlayers);
        }

        return [.. events.Select(static model => model.Category).Distinct().SelectMany(category => container.TryGetCategory(category, out var known) ? known : [])];
    }

    static (TournamentServiceDataContainer Container, TournamentsEventContainer News) Fill(EventModel[] events)
    {
        var (container, news) = (new TournamentServiceDataContainer(evaluateRewards: true), new TournamentsEventContainer());
        container.ParseBinaryObject(new EntityGroup
        {
            Type = EntityGroup.Types.Type.EventsModel,
            Group = new Events { Categories = { events.Select(static model => (int)model.Category).Distinct() }, Tournaments = { events } }.ToByteString()
        }, true);
        container.UpdateInternalCache(Services, news, out _);
        foreach (var category in events.Select(static model => model.Category).Distinct())
            container.EvaluateInternalCache(category, news, Services, 0, out _);
        return (container, news);
    }

    static EventModel Event(string key, double startedHours, double endsHours, double points, int place = -1, bool canClaim = false, long price = 0, int steps = 5, int claimed = -1)
    {
        var isRace = place >= 0;
        var model = new EventModel
        {
            ConfigId = key, GroupName = key, Source = key == "company_work" ? "generic::alliance" : "generic::player", PlacementType = isRace ? PlacementType.Position : PlacementType.Milestone,
            Schedule = new EventSchedule { Term = "weekly", RoundNumber = 1, Announce = At(startedHours - 12), Start = At(startedHours), Display = At(endsHours), End = At(endsHours + 48) },
            MetaData = new EventMetadata { IsAutoRegister = price == 0, VisualAsset = key, Priority = 10, ScoringInfo = { new EventScoringInfo { Id = 1, Icon = "battle" } } },
            EntryData = new EventEntryData { IsRegistered = price == 0, CanClaim = canClaim, LastClaimedRewardIndex = claimed },
            Ranking = new EventRank { ScoreDouble = points, Position = Math.Max(0, place), Rank = Math.Max(0, place) },
            Segments = { new EventSegment { Rewards = { Enumerable.Range(0, steps).Select(step => Step(step, isRace, steps)) } } }
        };
        if (price > 0)
            model.JoinCost.Add(new Resource { Id = "1", Type = "resource", AmountUlong = (ulong)price });
        return model;
    }

    static EventReward Step(int step, bool isRace, int steps)
    {
        var (from, to) = isRace ? (step == 0 ? 1 : 5 * step - 3, step == 0 ? 1 : 5 * step + 1) : steps > 5 ? (0, 75 * (step + 1)) : (0, 100 * (step + 1) * (step + 1) * (step + 1));
        return new EventReward { Position = { from, to }, Type = Prizes[step % Prizes.Length], Amount = 400 / (step + 1) };
    }

    static Timestamp At(double hours) => Timestamp.FromDateTime(DateTimeUtils.UtcNow.AddHours(hours));
}

public class TournamentSelectionSectionViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var shop = ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Tournament_Group_Selection)!;
        shop.SelectedTabIndex = (int)TournamentViewTabs.Events;
        return TournamentSelectionSectionViewControllerContext.GenerateContext(TournamentViewType.TournamentGroup, EventSamples.Groups(), shop, -1, false, -1);
    }
}

public class TournamentGroupViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var group = EventSamples.Groups()[1];
        (group.Id, group.TransId) = (101, "builders");
        return TournamentSelectionSectionViewControllerContext.GenerateContext(TournamentViewType.Tournament, [group], null, group.Id, false, -1);
    }
}

public class TournamentDetailSectionViewControllerSample : ScreenSample
{
    public override object Make() => new TournamentDetailSectionViewControllerContext { Event = EventSamples.Model("hunt") };
}

public class BattlePassViewControllerSample : ScreenSample
{
    public override object Make() => new BattlePassSectionContext(EventSamples.Season());
}
