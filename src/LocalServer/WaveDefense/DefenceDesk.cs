/*
 * Runs the defence of a star from the first fleet that joins to the last that goes home. Join
 * opens a Defence in the book, and the timetable then drives it: WaveComes leads to Begin and
 * later to SendWave, HostileGoesOn to GoOn for a single hostile, and DefendersPart to Part.
 * Whenever a hostile is gone, EndWaveUnlessMore decides between waiting, a pause before the next
 * wave, and End. Defence records are replaced, not changed, so go on with what book.Store returns.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>
/// Stars that players defend together. Whoever takes part sends fleets there, and they stay until it is over. Hostiles fly from the rim to the middle: whoever isn't stopped on
/// the way has to get past the fleets that wait there, and then harms what they defend.
/// </summary>
internal sealed class DefenceDesk(
    DefenceBook book, WavePlans plans, FleetOrders orders, DeployedFleets fleets, Ships ships, ShipSpecs specs, Encounters encounters, AccountBook accounts, ProfileBook profiles,
    ResourceStock stock, Rewards rewards, VisitedSystems visited, Timetable timetable, ServerClock clock, GamePush push, Random dice)
    : IFeatWitness, IMoveFollower
{
    /// <summary>Far from all others; with steps in which no fleet has the number of a place in a system.</summary>
    private const long FirstHostile = 800_000_000;
    /// <summary>
    /// Hostiles have ids that are whole steps from FirstHostile, so two neighbours are 1000 apart.
    /// </summary>
    private const long Step = 1000;
    /// <summary>
    /// The slots for ids. Those of a defence begin at its id times 100, so defences whose ids are
    /// 900 apart use the same ones, and Send has to clear what is left there.
    /// </summary>
    private const long MostHostiles = 90_000;

    /// <summary>
    /// Lies between AtTheMiddle and InnerRing, so hostiles halt at the ring before they come to the
    /// fleets.
    /// </summary>
    private const float FromTheMiddle = 115;
    private const float InnerRing = 160;
    /// <summary>
    /// Spans the ring: a hostile at 160 and a fleet at 115 on the opposite side are 275 apart, so a
    /// fleet that has kept its place can stop it from any side.
    /// </summary>
    private const float Reach = 300;
    private const float AtTheMiddle = 66;
    private const float Rim = 560;
    private const float BehindEachOther = 90;
    private const float FarthestOut = 980;
    /// <summary>
    /// The share of a ship's full hull, not of its damage, that one pause restores.
    /// </summary>
    private const double MendedBetweenWaves = 0.35;

    private static readonly TimeSpan s_beforeTheFirst = TimeSpan.FromSeconds(6);
    /// <summary>
    /// While this pause runs, WaveComes is planned, and EndWaveUnlessMore takes that as the sign
    /// that the wave has already been dealt with.
    /// </summary>
    private static readonly TimeSpan s_betweenWaves = TimeSpan.FromSeconds(14);

    /// <summary>How long a hostile waits at the inner ring.</summary>
    private static readonly TimeSpan s_lookingForAWayIn = TimeSpan.FromSeconds(20);

    /// <summary>Players see how it ended before their fleets go.</summary>
    private static readonly TimeSpan s_aftermath = TimeSpan.FromSeconds(8);

    /// <summary>
    /// Goes by the number alone, from 800,000,000 up to 889,999,999, so it also works for a fleet
    /// that no longer exists.
    /// </summary>
    public static bool IsHostile(long fleet) => fleet is >= FirstHostile and < FirstHostile + Step * MostHostiles;

    /// <summary>The first fleet of a player, or another one. Whoever comes first leads.</summary>
    public Defence Join(Player player, long system, long fleet)
    {
        var plan = plans.At(system) ?? throw WaveRefused.TooLate();
        var defence = book.At(player.Instance, system);
        // No defence yet is fine, as this call then opens one. One that is over still refuses
        // until Part has removed it.
        if (defence is { State: not DefenceState.Forming })
        {
            throw WaveRefused.TooLate();
        }

        // A player is in one defence at a time, but may bring further fleets to the same star.
        if (book.Of(player.Id) is { } other && other.System != system)
        {
            throw WaveRefused.Elsewhere();
        }

        if (profiles.Of(player).Level < plan.Level)
        {
            throw WaveRefused.TooYoung();
        }

        if (fleets.Find(fleet) != null)
        {
            throw WaveRefused.NotAtHome();
        }

        var defenders = defence == null ? [] : book.Defenders(defence);
        var own = defenders.Count(defender => defender.Player == player.Id);
        // The limit on players concerns newcomers only: when all places are taken, those who hold
        // one can still add fleets up to their own limit.
        if (own >= plan.Fleets || (own == 0 && defenders.DistinctBy(static defender => defender.Player).Count() >= plan.Players))
        {
            throw WaveRefused.NoRoom();
        }

        // The price is due once, with a player's first fleet. This is the last of the checks, so
        // being refused by one of them costs nothing.
        if (own == 0 && !stock.TryPay(player, new Dictionary<long, long> { [plan.Resource] = plan.Amount }))
        {
            throw WaveRefused.CantPay();
        }

        if (defence == null)
        {
            // The victories are those of whoever opens the defence, and they set the strength of
            // its waves to the end, even if Withdraw passes the lead to somebody else.
            defence = book.Add(new Defence(0, player.Instance, system, DefenceState.Forming, 0, plan.Hull, clock.Now + plan.Countdown, player.Id, book.VictoriesOf(player.Id, plan)));
            timetable.Set<WaveComes>(defence.Id, defence.Starts);
        }

        // The count is from before this fleet is entered, so the first gets place 0.
        Deploy(player, fleet, plan.Star, defenders.Count);
        book.Enter(defence, player.Id, fleet);
        book.Tell(defence);
        book.Announce(defence.Instance, plan);
        return defence;
    }

    /// <summary>Takes a player out before the waves come, and gives back the price.</summary>
    /// <param name="fleet">Null for all that the player has there.</param>
    public void Leave(Player player, long? fleet)
    {
        if (book.Of(player.Id) is not { State: DefenceState.Forming } defence)
        {
            throw WaveRefused.TooLate();
        }

        Withdraw(defence, player.Id, fleet);
    }

    /// <summary>Lets a player go whose fleets are at home.</summary>
    public void HasMoved(Player before, Player after)
    {
        // Once the waves have begun, moving changes nothing here. The book knows the player by the
        // id from before the move.
        if (book.Of(before.Id) is { State: DefenceState.Forming } defence)
        {
            Withdraw(defence, before.Id, null);
        }
    }

    /// <summary>
    /// Lets the leader begin before the countdown is over. Without this call WaveComes does the
    /// same when it falls due.
    /// </summary>
    public void Start(Player player)
    {
        if (book.Of(player.Id) is not { State: DefenceState.Forming } defence)
        {
            throw WaveRefused.TooLate();
        }

        if (defence.Leader != player.Id)
        {
            throw WaveRefused.NotYours();
        }

        Begin(defence);
    }

    /// <summary>Nobody can join or leave any more.</summary>
    public Defence Begin(Defence defence)
    {
        // The state has to change before WaveComes falls due again, as that sends a wave only for
        // an ongoing defence and would otherwise begin it anew.
        defence = book.Store(defence with { State = DefenceState.Ongoing, Starts = clock.Now });
        timetable.Set<WaveComes>(defence.Id, clock.Now + s_beforeTheFirst);
        book.Tell(defence);
        book.Announce(defence.Instance, plans.At(defence.System)!);
        return defence;
    }

    /// <summary>The next wave sets off from the rim: from one side at first, later from all.</summary>
    public void SendWave(Defence defence)
    {
        // Waves count from 1, and 0 means that none has been sent. Hence the index below is one
        // less.
        defence = book.Store(defence with { Wave = defence.Wave + 1 });
        var wave = WavesOf(defence)[defence.Wave - 1];
        var players = book.Party(defence).Count;
        // The width is an angle in radians: 1.4 for the first wave and 5.9 for the sixth. From the
        // seventh on it would exceed a full circle and is capped there.
        var (place, side, width) = (0, dice.NextDouble() * Math.Tau, 0.5 + defence.Wave * 0.9);
        foreach (var some in wave.Attackers)
        {
            // Each group comes once per player. The place runs on across groups, so that ids
            // differ and later groups line up behind earlier ones.
            for (var i = 0; i < some.Amount * players; i++, place++)
            {
                // The division is between whole numbers, so a row has as many hostiles as there
                // are players. With two players, places 0 and 1 start at 560, 2 and 3 at 650, and
                // from the sixth row on all start at 980.
                var distance = Math.Min(FarthestOut, Rim + place / players * BehindEachOther);
                // Place 3 of defence 12 gets slot 1203 and so the id 801,203,000.
                Send(defence, some, FirstHostile + (defence.Id * 100 + place) % MostHostiles * Step, Spot.At(side + (dice.NextDouble() - 0.5) * Math.Min(Math.Tau, width), distance));
            }
        }

        book.Tell(defence);
    }

    /// <summary>A hostile has come to the inner ring, through it, or out of a fight that it has won.</summary>
    public void GoOn(FleetInSpace hostile, DateTime time)
    {
        // This also clears away hostiles that are still flying when a defence is lost, each at its
        // next turn.
        if (book.At(hostile.Instance, hostile.System) is not { State: DefenceState.Ongoing } defence)
        {
            Vanish(hostile);
            return;
        }

        // Too early to decide: look again a second after it arrives, or in a second if it is in a
        // fight without a course.
        if (hostile.IsFighting || hostile.Course != null)
        {
            timetable.Set<HostileGoesOn>(hostile.Id, (hostile.Course?.Arrives ?? clock.Now) + TimeSpan.FromSeconds(1));
            return;
        }

        // The middle is the origin, so the length of the position is the distance to it. The extra
        // 1 in the comparisons allows for rounding on arrival.
        var distance = hostile.Position.Length;
        if (distance <= AtTheMiddle + 1)
        {
            GetThrough(defence, hostile);
        }
        else if (distance > InnerRing + 1)
        {
            Fly(hostile, InnerRing);
        }
        else if (!IsStopped(hostile, time))
        {
            LookForAWayIn(hostile);
        }
    }

    /// <summary>Nobody has stopped it in time.</summary>
    public void GetIn(FleetInSpace hostile)
    {
        // A hostile that is fighting or flying is left to GoOn, which can plan a new wait for it.
        if (hostile is { IsFighting: false, Course: null })
        {
            Fly(hostile, AtTheMiddle);
        }
    }

    public void See(Player player, Feat feat)
    {
        // The loser's id is handed on so that it doesn't count as a hostile that is left, even if
        // it is still listed.
        if (feat is Feat.Destroyed { Loser: var loser } && IsHostile(loser.Id) && book.At(loser.Instance, loser.System) is { State: DefenceState.Ongoing } defence)
        {
            EndWaveUnlessMore(defence, loser.Id);
        }
    }

    /// <summary>A hostile is no more, whoever has destroyed it.</summary>
    public void Miss() => book.All().FindAll(static defence => defence.State == DefenceState.Ongoing).ForEach(defence => EndWaveUnlessMore(defence, 0));

    /// <summary>The fleets go home, and others can come.</summary>
    public void Part(Defence defence)
    {
        // The book must still know the defenders here, so it forgets the defence only after they
        // and the hostiles are gone.
        FleetsOf(defence).ForEach(SendHome);
        fleets.In(defence.Instance, defence.System).Where(static fleet => IsHostile(fleet.Id)).ToList().ForEach(Vanish);
        book.Remove(defence);
        book.Announce(defence.Instance, plans.At(defence.System)!);
    }

    /// <summary>Each has what the waves that were held have brought.</summary>
    public void End(Defence defence, bool isVictory)
    {
        var plan = plans.At(defence.System)!;
        // A wave that was under way at a defeat doesn't count: whoever loses during the fourth has
        // held three.
        var held = isVictory ? plan.Waves.Count : Math.Max(0, defence.Wave - 1);
        // The same thing from several waves becomes one entry: 100 and 150 of a resource are given
        // as 250.
        var goods = WavesOf(defence).Take(held).SelectMany(static wave => wave.Rewards).GroupBy(static thing => (thing.Type, thing.Id))
            .Select(static same => same.First() with { Amount = same.Sum(static thing => thing.Amount) }).ToList();
        if (isVictory)
        {
            book.CountVictory(defence.Leader, plan);
        }

        timetable.Drop<WaveComes>(defence.Id);
        defence = book.Store(defence with { State = DefenceState.Over });
        // Everybody gets the full goods, not a share. Members whose account is gone are passed
        // over.
        foreach (var player in book.Party(defence).Select(accounts.Find).OfType<Player>())
        {
            rewards.Give(player, goods);
            book.TellEnd(player.Id, defence, isVictory, held, goods);
            push.AskToSync(player.Id);
        }

        book.Announce(defence.Instance, plan);
        timetable.Set<DefendersPart>(defence.Id, clock.Now + s_aftermath);
    }

    /// <summary>Nothing of the wave is left.</summary>
    public void Clear(Defence defence)
    {
        // The list is copied first, as Vanish removes fleets. Hostiles in a fight stay, and the
        // wave lasts until they are gone too.
        fleets.In(defence.Instance, defence.System).Where(static fleet => IsHostile(fleet.Id) && !fleet.IsFighting).ToList().ForEach(Vanish);
        EndWaveUnlessMore(defence, 0);
    }

    /// <summary>
    /// Must be the same for SendWave, GetThrough and End, so all three take the waves from here,
    /// with the victories stored in the defence.
    /// </summary>
    private IReadOnlyList<Wave> WavesOf(Defence defence) => plans.At(defence.System)!.WavesAfter(defence.Victories);

    /// <summary>
    /// Places lie 60 degrees apart around the middle, turned by 0.4 radians.
    /// </summary>
    private void Deploy(Player player, long id, StarSystem star, int place)
    {
        var fleet = orders.Launch(player, id);
        // Kept for TellGone, because the next line overwrites where the fleet came from.
        var home = fleet.System;
        (fleet.System, fleet.Position) = (star.Id, Spot.At(place * Math.Tau / 6 + 0.4, FromTheMiddle));
        fleets.Save(fleet);
        fleets.TellGone(fleet, home);
        if (visited.Visit(player, star.Id))
        {
            push.AskToSync(player.Id);
        }
    }

    /// <summary>
    /// Takes out one fleet, or all of the player's if null. It then settles price and lead, and
    /// calls itself while only members played by the server remain. That ends because each call
    /// takes one of them out of the party.
    /// </summary>
    private void Withdraw(Defence defence, string player, long? fleet)
    {
        var plan = plans.At(defence.System)!;
        foreach (var defender in book.Defenders(defence).Where(defender => defender.Player == player && (fleet == null || defender.Fleet == fleet)))
        {
            book.Drop(defender.Fleet);
            if (fleets.Find(defender.Fleet) is { } home)
            {
                SendHome(home);
            }
        }

        var party = book.Party(defence);
        // The price goes back only when the player's last fleet has left, which matches its being
        // paid once.
        if (!party.Contains(player) && accounts.Find(player) is { } leaver)
        {
            stock.Give(leaver, plan.Resource, plan.Amount);
            push.AskToSync(player);
        }

        // Without the drop, WaveComes would stay planned for a defence that no longer exists.
        if (party.Count == 0)
        {
            timetable.Drop<WaveComes>(defence.Id);
            book.Remove(defence);
        }
        else if (party.Find(other => accounts.Find(other) is { IsPlayedByServer: false }) is { } next)
        {
            // The lead changes only if the leader has left, and goes to somebody who isn't played
            // by the server.
            book.Tell(party.Contains(defence.Leader) ? defence : book.Store(defence with { Leader = next }));
        }
        else
        {
            // Members who only came to help don't stay without the player.
            Withdraw(defence, party[0], null);
        }

        book.Announce(defence.Instance, plan);
    }

    /// <summary>The fleets that are still there. Whoever was destroyed may have been mended meanwhile, and be out for something else.</summary>
    private List<FleetInSpace> FleetsOf(Defence defence) =>
        [.. book.Defenders(defence).Select(defender => fleets.Find(defender.Fleet)).OfType<FleetInSpace>().Where(fleet => fleet.System == defence.System)];

    private void SendHome(FleetInSpace fleet)
    {
        // A move still planned must not fall due for a fleet that is home.
        timetable.Drop<FleetMovesOn>(fleet.Id);
        if (accounts.Find(fleet.Owner) is { } player)
        {
            fleet.Cargo.ToList().ForEach(freight => stock.Give(player, freight.Key, freight.Value));
        }

        fleets.Remove(fleet);
        push.AskToSync(fleet.Owner);
    }

    private void Send(Defence defence, Attackers some, long id, Spot from)
    {
        // The id may have been used before: old ships would join the new hostile, and an old
        // deadline would send it in too early.
        ships.Scrap(id);
        timetable.Drop<HostileGetsIn>(id);
        var owner = string.Create(CultureInfo.InvariantCulture, $"mar_{defence.System}_{some.Level}");
        ships.Add(owner, id, some.Hull, 1, some.Level);
        var hostile = new FleetInSpace
        {
            Id = id, Owner = owner, Instance = defence.Instance, Type = DeployedFleetType.Marauder, Name = some.Name, System = defence.System, Position = from, State = DeployedFleetState.Idle,
        };
        Fly(hostile, InnerRing);
    }

    private void Fly(FleetInSpace hostile, float distance)
    {
        // Scales the position, so the hostile flies straight along its own line to the middle:
        // from (300, 400), which is 500 out, to (96, 128) at 160. The position must not be the
        // middle itself.
        orders.Fly(hostile, hostile.Position * (distance / hostile.Position.Length));
        timetable.Set<HostileGoesOn>(hostile.Id, hostile.Course!.Arrives);
    }

    // Fleets that wait near the middle need no order.
    private bool IsStopped(FleetInSpace hostile, DateTime time)
    {
        // The nearest player fleet that is idle and within reach takes the fight, alone.
        var guard = fleets.In(hostile.Instance, hostile.System)
            .Where(fleet => fleet is { Type: DeployedFleetType.Player, Course: null, IsFighting: false } && (fleet.Position - hostile.Position).Length <= Reach)
            .MinBy(fleet => (fleet.Position - hostile.Position).Length);
        if (guard == null)
        {
            return false;
        }

        // The wait ends with the fight. If the hostile wins, LookForAWayIn gives it the full time
        // again.
        timetable.Drop<HostileGetsIn>(hostile.Id);
        encounters.Begin([guard], hostile, time, static battle => battle);
        timetable.Set<HostileGoesOn>(hostile.Id, clock.Now + TimeSpan.FromSeconds(3));
        return true;
    }

    // Guards that are busy may still come in time.
    private void LookForAWayIn(FleetInSpace hostile)
    {
        // With no player fleet in the system at all, there is nothing to wait for.
        if (!fleets.In(hostile.Instance, hostile.System).Exists(static fleet => fleet.Type == DeployedFleetType.Player))
        {
            Fly(hostile, AtTheMiddle);
            return;
        }

        // This runs every second while the hostile waits. Only the first call may set the
        // deadline, or it would move on forever.
        timetable.SetUnlessPlanned<HostileGetsIn>(hostile.Id, clock.Now + s_lookingForAWayIn);
        timetable.Set<HostileGoesOn>(hostile.Id, clock.Now + TimeSpan.FromSeconds(1));
    }

    private void GetThrough(Defence defence, FleetInSpace hostile)
    {
        // Has to be read before Vanish scraps the ship.
        var level = ships.In(hostile.Id)[0].Level;
        var harm = WavesOf(defence)[defence.Wave - 1].Attackers.FirstOrDefault(some => some.Name == hostile.Name && some.Level == level)?.Harm ?? 1;
        // More players bring more hostiles, so each does less harm: 100 among three players is 33,
        // but never less than 1.
        var left = defence.Hull - Math.Max(1, harm / book.Party(defence).Count);
        Vanish(hostile);
        if (left <= 0)
        {
            End(defence, isVictory: false);
            return;
        }

        defence = book.Store(defence with { Hull = left });
        book.Tell(defence);
        EndWaveUnlessMore(defence, hostile.Id);
    }

    private void Vanish(FleetInSpace hostile)
    {
        // Nothing may stay planned under this id, as a later hostile can get the same one.
        timetable.Drop<HostileGetsIn>(hostile.Id);
        timetable.Drop<HostileGoesOn>(hostile.Id);
        timetable.Drop<FleetMovesOn>(hostile.Id);
        fleets.Remove(hostile);
        ships.Scrap(hostile.Id);
    }

    private void EndWaveUnlessMore(Defence defence, long butNot)
    {
        // Can be called several times for one wave. A planned WaveComes means that the pause has
        // begun, and without this check it would start over and mend the fleets again.
        if (defence.Wave == 0 || timetable.IsPlanned<WaveComes>(defence.Id) || fleets.In(defence.Instance, defence.System).Exists(fleet => IsHostile(fleet.Id) && fleet.Id != butNot))
        {
            return;
        }

        if (defence.Wave == plans.At(defence.System)!.Waves.Count)
        {
            End(defence, isVictory: true);
            return;
        }

        // Whose ships are all gone has nobody left to send.
        var defenders = FleetsOf(defence);
        if (defenders.Count == 0)
        {
            // End takes the current wave as lost, but this one was held. Raising the number first
            // makes it count: after wave 3 it is stored as 4, and three are rewarded.
            End(book.Store(defence with { Wave = defence.Wave + 1 }), isVictory: false);
            return;
        }

        Mend(defenders);
        timetable.Set<WaveComes>(defence.Id, clock.Now + s_betweenWaves);
    }

    // The place has docks, and little time. Whoever has just won the last fight is still in it.
    private void Mend(List<FleetInSpace> defenders)
    {
        foreach (var fleet in defenders)
        {
            foreach (var ship in ships.In(fleet.Id))
            {
                // With a hull of 1000, damage of 500 falls to 150 and damage of 200 to 0. Shields
                // are restored in full.
                ships.Store(ship with { Damage = Math.Max(0, ship.Damage - specs.Of(ship).Hull * MendedBetweenWaves), ShieldDamage = 0 });
            }

            fleets.Save(fleet);
        }
    }
}
