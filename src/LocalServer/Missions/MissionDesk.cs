using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Missions;

/// <summary>Hands out missions, leads players from step to step, and pays them at the end.</summary>
internal sealed class MissionDesk(
    MissionBook book, MissionLog log, Goals goals, Conditions conditions, Rewards rewards, ResourceStock stock, ProfileBook profiles, DeployedFleets fleets,
    Starbases starbases, Timetable timetable, Ships ships, ShipSpecs specs, Patrols patrols,
    GamePush push, ServerClock clock, LocalServerOptions options, Witnesses witnesses) : IPlayerState, IFeatWitness
{
    private const int None = -1;

    /// <summary>The missions that the player could accept at the place or at the star now, given what they ask for.</summary>
    public IEnumerable<MissionPlan> OfferedAt(Player player, long place)
    {
        var errands = log.Of(player);
        return book.All.Where(plan => plan.Places.Any(offered => offered == place || offered / StarMap.BodiesInASystem == place) && IsNext(plan, errands));
    }

    /// <param name="fleet">Which one takes it along, if several are there.</param>
    public void Accept(Player player, long mission, long fleet)
    {
        if (book.Find(mission) is not { Places.Count: > 0 } plan || !IsNext(plan, log.Of(player)))
        {
            throw MissionRefused.Unknown();
        }

        // Somebody has to be there to hear of it; a station is as good as a fleet, unless the mission needs one.
        var stars = plan.Places.Select(static place => place / StarMap.BodiesInASystem).ToList();
        var there = fleets.Of(player.Id).FindAll(found => found.State != DeployedFleetState.Warping && stars.Contains(found.System)).ConvertAll(found => found.Id);
        var isThere = there.Count > 0 || (!plan.Spec.FleetRequired && stars.Contains(starbases.HomeSystem(player)));
        if (!isThere || !conditions.AreMet(player, plan))
        {
            throw MissionRefused.RequirementsNotMet();
        }

        Begin(player, plan, !plan.Spec.FleetRequired ? None : there.Contains(fleet) ? fleet : there[0]);
    }

    /// <summary>Begins a mission that came with something bought or found. Nobody has one twice.</summary>
    public void Begin(Player player, long mission)
    {
        if (log.Find(player, mission) == null && book.Find(mission) is { } plan)
        {
            Begin(player, plan);
        }
    }

    /// <summary>Begins what begins by itself.</summary>
    public void BeginNext(Player player)
    {
        var errands = log.Of(player);
        foreach (var plan in book.All.Where(plan => plan is { Places.Count: 0, IsSold: false } && (options.TellsStory || plan.After.Count > 0)
            && IsNext(plan, errands) && conditions.AreMet(player, plan)))
        {
            Begin(player, plan);
        }
    }

    public void Begin(Player player, MissionPlan plan, long fleet = None)
    {
        var isHome = goals.IsHomeAlready(player, before: null, plan.Step(plan.Spec.FirstObjectiveId));
        log.Store(player, new Errand(plan.Id, plan.Spec.FirstObjectiveId, isHome ? 1 : 0, [], MissionState.InProgress, clock.Now, Fleet: fleet));
        CallWarships(player, plan.Step(plan.Spec.FirstObjectiveId));
        if (plan.Wear == 0)
        {
            return;
        }

        // A newcomer has one ship. Whoever has more loses no more by it.
        if (ships.FleetsOf(player).Where(fleet => !ships.IsOut(fleet)).SelectMany(ships.In).FirstOrDefault() is { } ship)
        {
            ships.HurtHull(ship, plan.Wear * specs.Of(ship).Hull);
        }

        push.AskToSync(player.Id);
    }

    /// <summary>The player says that a step is done: nothing else can know it, as in a choice.</summary>
    /// <param name="option">Which of the steps that may follow, by its place; -1 without a choice.</param>
    public void Finish(Player player, long mission, int option)
    {
        var (errand, step) = StepOf(player, mission);
        if (step.Type is not (ObjectiveType.DilemmaObjective or ObjectiveType.DummyObjective or ObjectiveType.MinigameStage) && !IsUpToThePlayer(player, errand, step))
        {
            throw MissionRefused.NotYet();
        }

        if (option >= Math.Max(1, step.CompletionOptions.Count) || option < (step.Type == ObjectiveType.DilemmaObjective ? 0 : None))
        {
            throw MissionRefused.Unknown();
        }

        Follow(player, errand, step, Math.Max(0, option));
    }

    public void Donate(Player player, long mission, IReadOnlyDictionary<long, long> gift)
    {
        var (errand, step) = StepOf(player, mission);
        if (step.Type != ObjectiveType.DonateResources)
        {
            throw MissionRefused.NotYet();
        }

        var wish = step.Attributes.DonateResourcesAttributes;
        if (gift.Count != 1 || gift.GetValueOrDefault(wish.ResourceId) != wish.ResourceAmount)
        {
            throw MissionRefused.PriceHasRisen();
        }

        stock.Pay(player, gift);
        GoOn(player, errand, step, 0);
    }

    /// <summary>The player collects the reward.</summary>
    public void Pay(Player player, long mission)
    {
        if (log.Find(player, mission) is not { IsPaid: false } errand || book.Find(mission) is not { } plan)
        {
            throw MissionRefused.Unknown();
        }

        if (errand.State != MissionState.ObjectivesComplete)
        {
            throw MissionRefused.NotYet();
        }

        log.Store(player, errand with { IsPaid = true });
        rewards.Give(player, plan.Rewards[errand.Step]);
        profiles.Earn(player, plan.Experience);
        witnesses.Tell(player.Id, new Feat.Fulfilled(mission));
    }

    /// <summary>Whatever it takes, the step is done.</summary>
    public void Skip(Player player, Errand errand, int option = 0) => GoOn(player, errand, book.Find(errand.Mission)!.Step(errand.Step), option);

    public void See(Player player, Feat feat)
    {
        var isNews = false;
        foreach (var errand in Running(player))
        {
            var step = book.Find(errand.Mission)!.Step(errand.Step);
            if (goals.CountOf(player, step, feat) is > 0 and var more)
            {
                log.Store(player, errand with { Counter = errand.Counter + more });
                isNews = true;
            }
        }

        if (feat is Feat.BeganToMine)
        {
            AwaitFreight(player);
        }

        if (isNews)
        {
            push.AskToSync(player.Id);
        }
    }

    public void AddTo(GameReply reply, Player player)
    {
        GoOn(player);
        AwaitFreight(player);
        var errands = log.Of(player).Where(errand => !errand.IsPaid && book.Find(errand.Mission) != null).ToList();
        reply.Add(EntityGroup.Types.Type.MissionSpecs, SpecsOf(errands.Select(errand => book.Find(errand.Mission)!)));
        reply.AddOwn(EntityGroup.Types.Type.ActiveMissions, new ActiveMissionsResponse { ActiveMissions = { errands.Select(errand => Describe(player, errand)) } });
    }

    /// <summary>Names the places where they can be had, too.</summary>
    public static MissionSpecsResponse SpecsOf(IEnumerable<MissionPlan> plans)
    {
        var specs = new MissionSpecsResponse();
        foreach (var plan in plans)
        {
            specs.MissionSpecs.Add(plan.Spec);
            specs.MissionMapping[plan.Id] = new MissionLocationContainer
            {
                MissionLocations = { plan.Places.Select(static place => new MissionLocation { NodeAddress = new NodeAddress { Galaxy = 0,
                    System = place / StarMap.BodiesInASystem, Planet = place } }) },
            };
        }

        return specs;
    }

    private IEnumerable<Errand> Running(Player player) => log.Of(player).Where(errand => errand.State == MissionState.InProgress && book.Find(errand.Mission) != null);

    /// <summary>Whoever digs hears of the next mission for which it is enough, also when that has begun since.</summary>
    private void AwaitFreight(Player player)
    {
        if (Running(player).Select(errand => goals.DoneAt(player, book.Find(errand.Mission)!.Step(errand.Step), errand.Counter)).Min() is { } time)
        {
            timetable.Set<HoldIsFull>(player.Id, time);
        }
    }

    private (Errand Errand, MissionObjective Step) StepOf(Player player, long mission) => log.Find(player, mission) is { State: MissionState.InProgress } errand && book.Find(mission) is { } plan
        ? (errand, plan.Step(errand.Step))
        : throw MissionRefused.Unknown();

    private static bool IsNext(MissionPlan plan, List<Errand> errands) => !errands.Exists(errand => errand.Mission == plan.Id) && plan.After.All(
        done => errands.Exists(errand => errand.IsPaid && (errand.Mission == done || errand.History.Contains(done))));

    /// <summary>Goes on where a step is done: one at a time, as each has something to tell.</summary>
    private void GoOn(Player player)
    {
        BeginNext(player);
        var hasMore = false;
        foreach (var errand in Running(player).ToList())
        {
            var step = book.Find(errand.Mission)!.Step(errand.Step);
            if (IsDone(player, errand, step))
            {
                var next = Follow(player, errand, step, 0);
                hasMore |= next.State == MissionState.InProgress && IsDone(player, next, book.Find(next.Mission)!.Step(next.Step));
            }
        }

        if (hasMore)
        {
            push.AskToSync(player.Id);
        }
    }

    /// <summary>Whether the player has come to the place, and now does there what is to be done.</summary>
    private bool IsUpToThePlayer(Player player, Errand errand, MissionObjective step) => step.Type is ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination
        && step.TargetCounterValue == Goals.ThereAndDone && goals.Measure(player, step, errand.Counter) > 0;

    private bool IsDone(Player player, Errand errand, MissionObjective step) => !Goals.IsAsked(step) && goals.Measure(player, step, errand.Counter) >= step.TargetCounterValue;

    /// <summary>Goes on from what the player has really done, and doesn't ask a fleet home that is there by now.</summary>
    private Errand Follow(Player player, Errand errand, MissionObjective step, int option)
    {
        var next = GoOn(player, errand, step, option);
        if (next.State == MissionState.InProgress && goals.IsHomeAlready(player, step, book.Find(next.Mission)!.Step(next.Step)))
        {
            next = next with { Counter = 1 };
            log.Store(player, next);
        }

        return next;
    }

    private Errand GoOn(Player player, Errand errand, MissionObjective step, int option)
    {
        var next = errand with { History = [.. errand.History, step.Id] };
        next = step.CompletionOptions.Count == 0
            ? next with { State = MissionState.ObjectivesComplete, Counter = step.TargetCounterValue, IsPaid = book.Find(errand.Mission)!.IsForNothing }
            : next with { Step = step.CompletionOptions[option], Counter = 0 };
        log.Store(player, next);
        CallWarships(player, book.Find(next.Mission)!.Step(next.Step));
        // Whoever has beaten at once a hostile that was only to be met needn't go there again, nor needs help for that.
        return errand.Counter >= Goals.MetAndBeaten && book.IsEncounter(step) ? GoOn(player, next, book.Find(next.Mission)!.Step(step.Id + 1), 0) : next;
    }

    /// <summary>A faction that the player is to fight also comes for fleets that are there already.</summary>
    private void CallWarships(Player player, MissionObjective step)
    {
        if (step.Type == ObjectiveType.DefeatFactionShips)
        {
            fleets.Of(player.Id).ForEach(fleet => patrols.Notice(fleet, clock.Now));
        }
    }

    private ActiveMission Describe(Player player, Errand errand)
    {
        var step = book.Find(errand.Mission)!.Step(errand.Step);
        var isDone = errand.State == MissionState.ObjectivesComplete;
        return new ActiveMission
        {
            Id = errand.Mission,
            MissionId = errand.Mission,
            AssignedFleetId = errand.Fleet,
            ObjectiveHistory = { errand.History },
            State = errand.State,
            Created = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(errand.Began),
            ActiveObjective = new ActiveObjective
            {
                Id = step.Id,
                State = isDone ? ObjectiveState.Complete : ObjectiveState.Active,
                CurrentCounterValue = isDone ? step.TargetCounterValue : Math.Min(step.TargetCounterValue, goals.Measure(player, step, errand.Counter)),
                OverrideAttributes = isDone ? null : goals.PlaceOf(player, step),
            },
        };
    }
}
