using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerClash;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Armadas with neighbours: a player who has some in the alliance never attacks a giant alone. They come when called, and now and then they call.</summary>
internal sealed class Rallies(
    Comrades comrades, AllianceBook alliances, ArmadaBook book, ArmadaDesk desk, ArmadaTargets targets, Strongholds strongholds, AccountBook accounts,
    FleetOrders orders, Navigator navigator, Ships ships, ShipSpecs specs, DeployedFleets fleets, Starbases starbases, StarbaseModules modules,
    ResourceStock stock, StarMap map, Giants giants, Camps camps, Moves moves, Arrivals arrivals, SmallTalk talk, LastCalls calls, Timetable timetable, StaticTables tables, ServerClock clock, Random dice) : IFeatWitness
{
    private const int FarthestStar = 8;

    /// <summary>Among the times at which alliances call: that of all in which nobody plays.</summary>
    private const long Abroad = 0;

    /// <summary>How many neighbours have a place in every armada.</summary>
    private const int Enough = 5;

    /// <summary>Against a station more of them come, and each may be weaker.</summary>
    private const int Many = 15;

    /// <summary>How much stronger than the target an armada should be before nobody else sets off for it.</summary>
    private const double Caution = 1.3;

    /// <summary>Against people they are at most a match, and often less.</summary>
    private const double Kindness = 0.6;

    /// <summary>An alliance with people in it is called together about so often.</summary>
    private static readonly TimeSpan s_quiet = TimeSpan.FromMinutes(40);

    /// <summary>How soon after a start, if the last call is long ago.</summary>
    private static readonly TimeSpan s_start = TimeSpan.FromMinutes(2);

    /// <summary>Where nobody was free, somebody may be back by then.</summary>
    private static readonly TimeSpan s_secondTry = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan s_wait = TimeSpan.FromMinutes(10);

    /// <summary>When they haven't looked for so long, nobody was in the game.</summary>
    private static readonly TimeSpan s_break = TimeSpan.FromMinutes(1);

    private readonly Dictionary<long, DateTime> _nextCalls = [];

    /// <summary>When neighbours have looked after the armadas of each world.</summary>
    private readonly Dictionary<int, DateTime> _looks = [];

    private readonly ArmadasConfig _config = tables.Get<StaticSyncArmadaConfResponse>().ArmadaConfig;

    /// <summary>Alliances in which nobody plays gather too, near those who do: so a giant may be gone before one's own armada strikes.</summary>
    /// <param name="people">Who is here, of one world.</param>
    public void LookAt(IReadOnlyList<Player> people)
    {
        CatchUp(people[0].Instance);
        foreach (var armada in book.All(people[0].Instance).Where(static armada => !armada.IsSolo))
        {
            var alliance = alliances.Find(armada.Alliance)!;
            if (!Join(alliance, armada) && armada.Gate != 0)
            {
                Complete(alliance, armada);
            }
        }

        var known = people.Select(player => alliances.Of(player.Id)).OfType<Alliance>().DistinctBy(static alliance => alliance.Id).ToList();
        foreach (var alliance in known.Where(alliance => IsTime(alliance.Id)))
        {
            if (Call(alliance, people.First(player => alliances.Of(player.Id)?.Id == alliance.Id), s_wait) != null)
            {
                calls.Note(alliance.Id, clock.Now);
            }
            else
            {
                _nextCalls[alliance.Id] = clock.Now + s_secondTry;
                // Whoever went to the other server for an armada may be missed here now.
                if (FreeAbroad(alliance, people[0].Instance).Where(other => other.Home == people[0].Instance).MaxBy(other => StrengthOf([FleetFor(other)])) is { } guest)
                {
                    moves.TrySend(guest, guest.Home, 0);
                }
            }
        }

        var others = alliances.All(people[0].Instance).FindAll(alliance => !known.Exists(other => other.Id == alliance.Id));
        if (others.Count > 0 && IsTime(Abroad))
        {
            Call(others[dice.Next(others.Count)], people[dice.Next(people.Count)], s_wait);
        }
    }

    /// <summary>A neighbour calls the alliance to a giant that is near the guest's home.</summary>
    /// <param name="wait">People need time to notice, and to fly there.</param>
    public Armada? Call(Alliance alliance, Player guest, TimeSpan wait)
    {
        if (GiantFor(alliance, guest) is not { } giant || LeaderFor(alliance, giant, clock.Now + wait) is not { } caller)
        {
            return null;
        }

        var armada = Lead(caller, ArmadaTargetType.Fleet, Text(giant.Id), clock.Now + wait);
        if (armada != null)
        {
            talk.TrySay(caller, alliance, "armada", guest, matters: true, LinkTo(armada));
        }

        return armada;
    }

    /// <summary>Lets the alliance gather against a station.</summary>
    /// <returns>Null when nobody there may attack it, or comes in time.</returns>
    public Armada? Besiege(Alliance alliance, Stronghold station, TimeSpan wait)
    {
        var (kind, place) = (station.Alliance == null ? ArmadaTargetType.Station : ArmadaTargetType.AllianceStation, station.Garrison[0]);
        return comrades.Of(alliance.Id).Where(other => CanLead(other, place, StrengthOf(station), clock.Now + wait, Many))
            .OrderByDescending(other => StrengthOf([FleetFor(other)]))
            .Select(leader => Lead(leader, kind, station.Owner, clock.Now + wait)).FirstOrDefault(static armada => armada != null);
    }

    /// <summary>Whether nobody could set off for a while: neighbours look after armadas only while somebody plays.</summary>
    public bool HasSlept(int world) => clock.IsMakingUp || !_looks.TryGetValue(world, out var last) || last + s_break < clock.Now;

    /// <summary>Nobody could set off for a while: whoever would have joined people is there.</summary>
    public void MakeUpFor(Armada armada)
    {
        if (IsForPeople(armada))
        {
            var (alliance, late) = (alliances.Find(armada.Alliance)!, Postpone(armada));
            while (SendOne(alliance, late) != null)
            {
            }

            Arrive(late);
        }
    }

    /// <summary>The same at a gate: whoever isn't needed there would have led others against its other guards.</summary>
    /// <param name="armadas">All who attack that gate.</param>
    public void MakeUpForGate(List<Armada> armadas)
    {
        armadas.ForEach(MakeUpFor);
        foreach (var armada in armadas.ConvertAll(Postpone))
        {
            while (Complete(alliances.Find(armada.Alliance)!, armada))
            {
            }
        }
    }

    /// <summary>At a gate nobody gathers unless people have begun.</summary>
    private bool IsForPeople(Armada armada) =>
        !armada.IsSolo && (armada.Gate != 0 || book.Fleets(armada).Select(static companion => companion.Player).Append(armada.Owner).Any(player => accounts.Find(player) is { IsPlayedByServer: false }));

    /// <summary>People are back before the time to attack, for which it may be too late to set off now.</summary>
    private void CatchUp(int world)
    {
        var hasSlept = HasSlept(world);
        _looks[world] = clock.Now;
        foreach (var armada in book.All(world).Where(armada => hasSlept && armada.Called + s_break < clock.Now && IsForPeople(armada)))
        {
            // All have just flown out for something else.
            comrades.Of(armada.Alliance).SelectMany(ships.FleetsOf).Select(fleets.Find).OfType<FleetInSpace>()
                .Where(fleet => fleet is { IsFighting: false, Course: not null } && book.Of(fleet.Id) == 0).ToList().ForEach(fleet => arrivals.BringHome(fleet, clock.Now));
            var late = book.Move(armada, clock.Now + (armada.Attacks - armada.Called));
            if (armada.Gate != 0)
            {
                MakeUpForGate([late]);
            }

            foreach (var other in book.All(world).Where(other => other.Id == armada.Id || (armada.Gate != 0 && other.Gate == armada.Gate)))
            {
                MakeUpFor(other);
                desk.StartAt(other, armada.Attacks);
            }
        }
    }

    /// <summary>Brings all neighbours who are on their way there at once.</summary>
    public void Arrive(Armada armada)
    {
        foreach (var fleet in book.Fleets(armada).Where(companion => accounts.Find(companion.Player) is { IsPlayedByServer: true })
            .Select(companion => fleets.Find(companion.Fleet)).OfType<FleetInSpace>().Where(IsComing))
        {
            var left = fleet.System;
            (fleet.System, fleet.Position, fleet.Course, fleet.State) = (armada.System, PlaceIn(armada), null, DeployedFleetState.Idle);
            timetable.Drop<FleetMovesOn>(fleet.Id);
            fleets.TellGone(fleet, left);
            fleets.Save(fleet);
        }
    }

    /// <summary>Leaves as much time from now on as there was after the call.</summary>
    private Armada Postpone(Armada armada) => armada.Attacks > clock.Now ? armada : book.Move(armada, clock.Now + (armada.Attacks - armada.Called));

    /// <summary>At a gate one armada is too few: whoever isn't needed there leads another against one of its other guards.</summary>
    private bool Complete(Alliance alliance, Armada armada)
    {
        var guards = fleets.In(armada.Instance, armada.System).FindAll(fleet => Giants.GateOf(fleet) == armada.Gate && !fleet.IsFighting);
        return guards.Find(guard => !book.All(armada.Instance).Exists(other => other.TargetFleet == guard.Id && other.Alliance == alliance.Id)) is { } free
            && (LeaderFor(alliance, free, armada.Attacks) ?? Fetch(alliance, armada)) is { } leader
            && Lead(leader, ArmadaTargetType.Fleet, Text(free.Id), armada.Attacks) != null;
    }

    private Player? LeaderFor(Alliance alliance, FleetInSpace giant, DateTime attacks) =>
        comrades.Of(alliance.Id).Where(other => CanLead(other, giant, StrengthOf([giant.Id]), attacks)).MaxBy(other => StrengthOf([FleetFor(other)]));

    private Armada? Lead(Player neighbour, ArmadaTargetType kind, string id, DateTime attacks)
    {
        modules.RaiseTo(neighbour, [(_config.ArmadaBuildingModuleId, 1)]);
        try
        {
            var target = targets.Find(neighbour, kind, id);
            stock.Give(neighbour, target.Resource, target.Price);
            var armada = desk.StartAt(desk.Call(neighbour, kind, id, isSure: true), attacks);
            Send(neighbour, armada);
            return armada;
        }
        catch (Refusal)
        {
            return null;
        }
    }

    private bool IsTime(long alliance)
    {
        if (_nextCalls.TryAdd(alliance, FirstCall(alliance)) || _nextCalls[alliance] > clock.Now)
        {
            return false;
        }

        _nextCalls[alliance] = clock.Now + s_quiet * (0.5 + dice.NextDouble());
        return true;
    }

    private DateTime FirstCall(long alliance)
    {
        if (calls.Of(alliance) is not { } last)
        {
            return clock.Now + s_quiet / 4;
        }

        var (soon, due) = (clock.Now + s_start, last + s_quiet);
        return due > soon ? due : soon;
    }

    /// <summary>Nobody fells a giant without hearing of it.</summary>
    public void See(Player player, Feat feat)
    {
        if (feat is Feat.Destroyed destroyed && Giants.Is(destroyed.Loser) && alliances.Of(player.Id) is { } alliance && comrades.Of(alliance.Id) is { Count: > 0 } neighbours)
        {
            talk.TrySay(talk.Choose(neighbours, player), alliance, "armada_won", player, matters: true);
        }
    }

    private bool CanLead(Player neighbour, FleetInSpace target, double strength, DateTime attacks, int companions = Enough) =>
        neighbour.Instance == target.Instance && !book.Leads(neighbour.Id) && WayFor(neighbour, target.System, target.Position) is { } way && way.Arrives < attacks && IsOfUse(way.Fleet, strength, companions);

    /// <summary>Lets one more set off with each look, until they are strong enough. People who come later still find a place.</summary>
    /// <returns>False when nobody has.</returns>
    public bool Join(Alliance alliance, Armada armada)
    {
        if (SendOne(alliance, armada) is not { } neighbour)
        {
            return false;
        }

        talk.TrySay(neighbour, alliance, "armada_joins");
        return true;
    }

    /// <returns>Who has set off; null when nobody is free, or nobody is needed any more.</returns>
    private Player? SendOne(Alliance alliance, Armada armada)
    {
        var companions = book.Fleets(armada);
        var fighters = companions.Select(static companion => companion.Fleet).Where(id => fleets.Find(id) is { } fleet && (IsComing(fleet) || desk.IsThere(armada, fleet)));
        if (companions.Count >= armada.Capacity - 1 || StrengthOf(fighters) > CautionAgainst(armada) * TargetOf(armada))
        {
            return null;
        }

        // Whoever is near comes first.
        return comrades.Of(alliance.Id).Where(other => other.Instance == armada.Instance && !companions.Exists(companion => companion.Player == other.Id))
            .OrderByDescending(other => fleets.Find(FleetFor(other))?.System == armada.System).ThenBy(_ => dice.Next()).FirstOrDefault(neighbour => Send(neighbour, armada))
            ?? (Fetch(alliance, armada) is { } guest && Send(guest, armada) ? guest : null);
    }

    /// <summary>While servers clash the leader may be on another one than the rest of the alliance: somebody comes over.</summary>
    private Player? Fetch(Alliance alliance, Armada armada)
    {
        var free = FreeAbroad(alliance, armada.Instance).Where(other => IsOfUse(FleetFor(other), armada));
        // At a gate they also come for neighbours, who lead the other armadas of whoever has called.
        if (armada.Gate == 0 && accounts.Find(armada.Owner) is not { IsPlayedByServer: false }
            || free.MaxBy(other => StrengthOf([FleetFor(other)])) is not { } helper || !moves.TrySend(helper, armada.Instance, helper.IsAway ? 0 : armada.System))
        {
            return null;
        }

        timetable.Set<VisitEnds>(helper.Id, armada.Attacks);
        return accounts.Find(helper.Id);
    }

    /// <summary>Those on another server who could come to this one at once.</summary>
    private IEnumerable<Player> FreeAbroad(Alliance alliance, int world) => comrades.Of(alliance.Id).Where(other => other.Instance != world
        && ships.FleetsOf(other).TrueForAll(id => book.Of(id) == 0 && fleets.Find(id) is not { IsFighting: true }));

    /// <summary>Others may do something else at that star, and not be back in time.</summary>
    private static bool IsComing(FleetInSpace fleet) => fleet.Course?.Wish == TargetAction.ArmadaAttackJoin;

    /// <summary>The form in which the client writes places in the chat. Each reader sees the star's name as the map shows it there.</summary>
    private static string LinkTo(Armada armada) =>
        string.Create(CultureInfo.InvariantCulture, $"[S:{armada.System} X:{armada.Place.X} Y:{armada.Place.Y} P:{armada.Id}]");

    /// <summary>The way of the fleet that the neighbour would send; null when there is none.</summary>
    private (long Fleet, IReadOnlyList<long> Way, DateTime Arrives)? WayFor(Player neighbour, long system, Spot place)
    {
        if (FleetFor(neighbour) is not (> 0 and var id))
        {
            return null;
        }

        var (ship, fleet) = (specs.Of(ships.In(id)[0]), fleets.Find(id));
        return navigator.FindWay(fleet?.System ?? starbases.HomeSystem(neighbour), system, ship.WarpRange) is { } way
            ? (id, way, navigator.Plot(way, ship, fleet?.PositionAt(clock.Now) ?? starbases.PositionOf(neighbour), place, clock.Now, TargetAction.ArmadaAttackJoin, "").Arrives) : null;
    }

    private bool Send(Player neighbour, Armada armada)
    {
        var place = PlaceIn(armada);
        if (WayFor(neighbour, armada.System, place) is not { } way || way.Arrives >= armada.Attacks || !IsOfUse(way.Fleet, armada))
        {
            return false;
        }

        try
        {
            orders.Send(neighbour, way.Fleet, way.Way, armada.System, place, TargetAction.ArmadaAttackJoin, armada.Subject);
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }

    /// <summary>Finds the neighbour's strongest fleet that isn't busy, or 0. One that hasn't left yet gives up what it was about to do.</summary>
    private long FleetFor(Player neighbour) => ships.FleetsOf(neighbour)
        .Where(id => (fleets.Find(id) is not { } fleet || !fleet.IsFighting && !(fleet.Course?.Departs <= clock.Now)) && book.Of(id) == 0 && !ships.In(id).Exists(ships.IsDestroyed))
            .OrderByDescending(id => StrengthOf([id])).FirstOrDefault();

    /// <summary>Finds a giant for several: near the guest's home, not too strong for them all, and nobody fights it or gathers against it.</summary>
    private FleetInSpace? GiantFor(Alliance alliance, Player guest)
    {
        var his = alliances.Of(guest.Id)?.Id == alliance.Id ? ships.FleetsOf(guest).MaxBy(id => StrengthOf([id])) : 0;
        var strength = StrengthOf(comrades.Of(alliance.Id).Select(FleetFor).Append(his).Where(static id => id != 0).OrderByDescending(id => StrengthOf([id])).Take(Enough));
        var stars = map.Around(starbases.HomeSystem(guest), FarthestStar).FindAll(star => giants.In(star).Any(giant => desk.IsForSeveral(giant.Kind.Hull) && !Giants.IsAtAGate(giant.Camp)));
        foreach (var star in stars.OrderBy(_ => dice.Next()))
        {
            camps.Wake(guest.Instance, star);
            if (fleets.In(guest.Instance, star.Id).Find(fleet => Giants.Is(fleet) && Giants.GateOf(fleet) == 0 && !fleet.IsFighting) is { } giant
                && strength > Caution * StrengthOf([giant.Id]) && !book.All(guest.Instance).Exists(armada => armada.TargetFleet == giant.Id))
            {
                return giant;
            }
        }

        return null;
    }

    private Spot PlaceIn(Armada armada) => armada.Place + Spot.At(dice.NextDouble() * Math.Tau, desk.Radius * 0.8 * Math.Sqrt(dice.NextDouble()));

    private static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);

    private double CautionAgainst(Armada armada) =>
        armada.Kind == ArmadaTargetType.Fleet || accounts.Find(armada.Owner) is { IsPlayedByServer: false }
        || !desk.DefendersOf(armada).Exists(player => accounts.Find(player) is { IsPlayedByServer: false })
        ? Caution : Kindness + armada.Id % 5 * 0.1;

    private double TargetOf(Armada armada) => armada.Kind == ArmadaTargetType.Fleet ? StrengthOf([armada.TargetFleet]) : strongholds.Find(armada.Target) is { } station ? StrengthOf(station) : 0;

    private double StrengthOf(Stronghold station) => StrengthOf(station.Garrison.Select(static fleet => fleet.Id));

    private bool IsOfUse(long fleet, Armada armada) => IsOfUse(fleet, TargetOf(armada), armada.Kind == ArmadaTargetType.Fleet ? Enough : Many);

    /// <summary>Whether so many of its strength could beat the target. Weaker fleets would only die.</summary>
    private bool IsOfUse(long fleet, double strength, int companions) => StrengthOf([fleet]) * companions * companions > strength;

    private double StrengthOf(IEnumerable<long> ids)
    {
        var all = ids.SelectMany(ships.In).Select(specs.Of).ToList();
        return all.Sum(static ship => (double)ship.Firepower) * all.Sum(static ship => (double)(ship.Hull + ship.Shield));
    }
}
