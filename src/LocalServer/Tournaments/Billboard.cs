using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Minigames;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.ServerTransfer;
using EventBundles = Orvex.LocalServer.Messages.Platform.Bundles;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Describes events to a player, as the client reads them.</summary>
internal sealed class Billboard(EventBook book, Calendar calendar, Entries entries, EventBoard board, Prizes prizes, Chests chests, Marks marks, Worlds worlds, PlatformPush push, ServerClock clock)
{
    public const string ForPlayers = "generic::player";
    public const string ForAlliances = "generic::alliance";
    public const string ForServers = "generic::instance";

    /// <summary>Lists the events of some categories, and what lies in their crates.</summary>
    /// <returns>The reply names all categories that were asked for: whatever it doesn't list is over.</returns>
    public ServiceResponse Show(Player player, IReadOnlyCollection<int> categories)
    {
        // What had ended before the player came was never theirs to win.
        var shown = book.All.Where(plan => categories.Contains((int)plan.Category)).Select(plan => (Plan: plan, Round: calendar.RoundOf(plan, player)))
            .Where(turn => turn.Round != null && turn.Round.Closes >= WireTime.Read(player.Created)).ToList();
        var events = new Messages.Platform.Events
        {
            Categories = { categories },
            Tournaments = { shown.Select(turn => Describe(player, turn.Plan, turn.Round!)) },
        };
        var steps = shown.SelectMany(static turn => turn.Plan.Winner is { } first ? turn.Plan.Steps.Prepend(first) : turn.Plan.Steps);
        var crates = new EventBundles { Bundles_ = { steps.Where(static step => step.Crate != 0).Select(step => DescribeCrate(player, step)) } };
        return new ServiceResponse { EntityGroups = { Group(EntityGroup.Types.Type.TournamentBundles, crates), Group(EntityGroup.Types.Type.EventsModel, events) } };
    }

    public static EventRank Row(Standing standing) => new()
    {
        Id = standing.Id,
        Position = standing.Place,
        Rank = standing.Place,
        InstanceId = standing.Instance,
        ScoreDouble = standing.Points,
        Delta = standing.Risen,
    };

    public static EventRanking Ranking(string key, IEnumerable<Standing> rows) => new() { ConfigId = key, Ranks = { rows.Select(Row) } };

    /// <summary>Tells the player how they stand now.</summary>
    public void TellPoints(Player player, EventPlan plan, Round round)
    {
        if (push.Hears(player.Id))
        {
            push.Send(player.Id, new ServiceResponse
            {
                EntityGroups =
                {
                    Group(EntityGroup.Types.Type.EventNotification, new Messages.Platform.Notifications
                    {
                        TournamentNotifications =
                        {
                            new EventNotification
                            {
                                ConfigId = plan.Key,
                                Modified = Timestamp.FromDateTime(clock.Now),
                                PlayerRank = Row(board.RowOf(player, plan, round)),
                                EntryData = DescribeEntry(player, plan, round),
                            },
                        },
                    }),
                },
            }.ToByteArray());
        }
    }

    private static EntityGroup Group(EntityGroup.Types.Type type, IMessage record) => new() { Type = type, Group = record.ToByteString() };

    private Bundle DescribeCrate(Player player, EventStep step) => new()
    {
        BundleId = step.Crate,
        BundleTypeString = "virtual",
        ExternalId = step.Crate.ToString(CultureInfo.InvariantCulture),
        Metadata = new Metadata { AssetId = "chests/lootchest_1", AssetFilename = "None" },
        Content = new BundleContent { Static = new ContentItemList { Items = { chests.Exchange(player, step.Goods).Select(static good => good.ToContent()) } } },
    };

    private EventReward DescribeStep(Player player, EventStep step)
    {
        var good = chests.Exchange(player, step.Goods)[0].ToContent();
        var reward = new EventReward { Position = { step.From, step.To } };
        (reward.Type, reward.Amount) = step.Crate != 0 ? (string.Create(CultureInfo.InvariantCulture, $"chest_{step.Crate}"), 1) : ($"{good.Type}_{good.Id}", good.Quantity);
        return reward;
    }

    /// <summary>Clients want to know what so many stars bring; the first victory always brings the same.</summary>
    private static IEnumerable<EventStep> ForEachStar(EventStep prize) => Enumerable.Range(1, StageBook.MostStars).Select(stars => prize with { To = stars });

    /// <summary>Describes a film, which speaks no language.</summary>
    private static EventVideoAssets DescribeFilm(string file) => new()
    {
        En = file, Es = file, Fr = file, De = file, It = file, Ja = file, Pt = file, Ru = file, Cn = file, Ko = file, Hk = file, Tr = file,
    };

    private EventModel Describe(Player player, EventPlan plan, Round round)
    {
        var rival = plan.IsClash ? worlds.RivalOf(player.Home) : null;
        var model = new EventModel
        {
            ConfigId = plan.Key,
            Source = plan.IsClash ? ForServers : plan.IsForAlliances ? ForAlliances : ForPlayers,
            Category = plan.Category,
            PlacementType = plan.IsRace ? PlacementType.Position : PlacementType.Milestone,
            GroupName = plan.Key,
            CategoryGroupId = plan.Whole,
            Schedule = new EventSchedule
            {
                Term = plan.Lasts <= TimeSpan.FromDays(1) ? "daily" : plan.Lasts <= TimeSpan.FromDays(7) ? "weekly" : "monthly",
                RoundNumber = round.Number,
                Announce = Timestamp.FromDateTime(round.Announced),
                Start = Timestamp.FromDateTime(round.Starts),
                Display = Timestamp.FromDateTime(round.Closes),
                End = Timestamp.FromDateTime(round.Expires),
                NextStart = Calendar.StartAfter(plan, round) is { } next ? Timestamp.FromDateTime(next) : null,
            },
            MetaData = new EventMetadata
            {
                IsAutoRegister = plan.JoinsItself,
                ImmediateReward = !plan.IsRace,
                CanShowcase = plan.IsPromoted,
                IconAssetId = plan.Icon,
                IconAssetFilename = plan.IconFile,
                VisualAsset = plan.Picture,
                // A clash shows where the others live.
                VisualAssetFilename = rival == null ? plan.PictureFile : string.Create(CultureInfo.InvariantCulture, $"{plan.Key}_{rival}"),
                Cta = plan.Rules.Count > 0 ? plan.Rules[0].For.Way : 0,
                Priority = plan.Order,
                Bucket = plan.Bucket is { } bucket ? new Bucket { Id = bucket.Id, TransId = bucket.Name, ArtId = bucket.Name, SortOrder = bucket.Order } : null,
                IsUniqueWinner = plan.Winner != null,
                RespectPriority = plan.IsInOrder,
                BattlePassLink = plan.Season,
                BattlePassType = plan.IsOfTerritories ? BattlePassType.TerritoryCapture : BattlePassType.Standard,
                UnlockItemId = plan.Pass == 0 ? "" : plan.Pass.ToString(CultureInfo.InvariantCulture),
                VisualVideoId = plan.Film,
                VisualVideoAssets = plan.Film is "" ? null : DescribeFilm(plan.Film + ".webp"),
                ScoringInfo = { plan.Rules.Select(static (rule, place) => new EventScoringInfo { Id = place + 1, Icon = rule.For.Icon }) },
            },
            Segments = { new EventSegment { Rewards = { (plan.Category == EventCategories.MinigameStage ? ForEachStar(plan.Steps[0]) : plan.Steps)
                .Select(step => DescribeStep(player, step)) }, UniqueWinner = plan.Winner is { } first ? DescribeStep(player, first) : null } },
            Ranking = Row(board.RowOf(player, plan, round)),
            EntryData = DescribeEntry(player, plan, round),
        };
        if (marks.Of(player, plan) is { } marked)
        {
            model.MetaData.Highlights.Add(marked);
        }

        if (plan.Winner != null)
        {
            // Cards show whether the best has the points for that prize, before anybody asks for the ranking.
            model.Ranks.Add(board.Of(plan, round, player.Home).Take(1).Select(Row));
        }

        if (plan.IsClash)
        {
            model.MetaData.IsCrossServer = true;
            model.MetaData.GroupInstances.Add(new[] { player.Home, rival }.OfType<int>().Select(static world => new RepeatedInt32 { Values = { world } }));
            if (plan.Way is { Amount: > 0 } way)
            {
                model.MetaData.ServerTransferCost = new Resource { Id = way.Resource.ToString(CultureInfo.InvariantCulture), Type = "resource", AmountUlong = (ulong)way.Amount };
            }
        }

        model.JoinCost.AddRange(plan.Price.Select(static price => new Resource { Id = price.Key.ToString(CultureInfo.InvariantCulture), Type = "resource", AmountUlong = (ulong)price.Value }));
        return model;
    }

    private EventEntryData DescribeEntry(Player player, EventPlan plan, Round round)
    {
        var entry = entries.Find(player, plan, round);
        return new EventEntryData
        {
            // What somebody has gathered alone takes no part in the work of an alliance.
            IsRegistered = entry != null && (!plan.IsForAlliances || board.HasGathered(player, plan, round)),
            CanClaim = prizes.Waiting(player, plan, round).Steps.Count > 0,
            LastClaimedRewardIndex = entry?.Claimed ?? Entry.NothingClaimed,
        };
    }
}
