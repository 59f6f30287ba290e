using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Armadas;

/// <summary>Who may call an armada, come along and hasten it, and when nothing comes of it. The same rules hold for those whom the server plays.</summary>
internal sealed class ArmadaDesk(
    ArmadaBook book, ArmadaTargets targets, AccountBook accounts, AllianceBook alliances, DeployedFleets fleets, ActiveBuffs buffs, ResourceStock stock,
    Notices notices, GamePush push, Timetable timetable,
    ServerClock clock, StarMap map, StaticTables tables) : IPlayerState, IPartingFollower, IMoveFollower
{
    private const int SmallestCapacity = 3;

    /// <summary>The distance from the target to the middle of the circle in which fleets gather.</summary>
    private const float FromTheTarget = 130;
    private const int Directions = 16;

    private readonly ArmadasConfig _config = tables.Get<StaticSyncArmadaConfResponse>().ArmadaConfig;
    private readonly StaticSyncArmadaPveSpecResponse _prices = tables.Get<StaticSyncArmadaPveSpecResponse>();
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    public float Radius => _config.ArmadaAttackRadiusSize;

    /// <summary>In the last seconds nobody sets off for it any more, and nobody attacks who waits there.</summary>
    private TimeSpan LastCall => TimeSpan.FromSeconds(_config.ArmadaAttackImmunityShieldTimer);

    /// <param name="player">Who leads it.</param>
    /// <param name="kind">What it is called against.</param>
    /// <param name="id">The id of a giant, or of the player or alliance whose station it is.</param>
    /// <param name="isSure">Whether to call it also when others gather against the target.</param>
    public Armada Call(Player player, ArmadaTargetType kind, string id, bool isSure)
    {
        var alliance = alliances.Of(player.Id) ?? throw ArmadaRefused.NoAlliance();
        if (book.Leads(player.Id))
        {
            throw ArmadaRefused.LeadsOne();
        }

        var target = targets.Find(player, kind, id);
        var others = Against(player.Instance, kind, id);
        if (others.Exists(other => other.Alliance == alliance.Id) || others.Count >= _config.ArmadaAttackLimitPerTarget.GetValueOrDefault((int)kind))
        {
            throw ArmadaRefused.Called();
        }

        if (others.Count > 0 && !isSure)
        {
            throw ArmadaRefused.Another();
        }

        // All who hold a gate are attacked at the same moment.
        var attacks = (target.Gate == 0 ? null : book.All(player.Instance).Find(other => other.Gate == target.Gate))?.Attacks ?? clock.Now.AddSeconds(target.Wait);
        if (attacks - clock.Now <= LastCall)
        {
            throw ArmadaRefused.TooLate();
        }

        if (!stock.TryPay(player, new Dictionary<long, long> { [target.Resource] = target.Price }))
        {
            throw ArmadaRefused.CantPay();
        }

        var place = PlaceFor(target, others);
        var armada = book.Add(new Armada(
            0, player.Id, alliance.Id, player.Instance, target.System, new Spot((int)place.X, (int)place.Y), kind, id, target.Owner, target.Category, clock.Now, attacks,
            Math.Max(SmallestCapacity, (int)buffs.Value(player, ClientModifierType.ModArmadaSize)), target.Gate)
        { Resource = target.Resource, Price = target.Price });
        timetable.Set<ArmadaStrikes>(armada.Id, attacks);
        Tell(armada, NotificationArmadaType.ArmadaCreate, ArmadaAttackState.Idle, butNot: player.Id);
        return armada;
    }

    /// <summary>Finds the spot where an armada gathers. Between a giant and its star there is room; stations stand among planets and each other, so there each armada has a circle of its own.</summary>
    private Spot PlaceFor(ArmadaTarget target, List<Armada> others)
    {
        if (target.Kind == ArmadaTargetType.Fleet && others.Count == 0)
        {
            return target.Position - (target.Position.Length > FromTheTarget ? target.Position * (1 / target.Position.Length) : new Spot(-1, 0)) * FromTheTarget;
        }

        var spots = Enumerable.Range(0, Directions).Select(way => target.Position + Spot.At(way * Math.Tau / Directions, FromTheTarget)).ToList();
        if (others.Count > 0)
        {
            // The new circle lies right beside the others: from the far side its sign would hide the target.
            spots = [.. spots.OrderByDescending(spot => Gap(spot) > 2).ThenBy(Gap).Take(4)];
        }

        var bodies = map.Find(target.System)!.Bodies.ConvertAll(static body => new Spot(body.X, body.Y)).Append(new Spot(0, 0)).ToList();
        return spots.MaxBy(spot => bodies.Min(body => (body - spot).Length));

        float Gap(Spot spot) => others.Min(other => (other.Place - spot).Length) - 2 * Radius;
    }

    /// <summary>Other giants are for several fleets of one commander.</summary>
    public bool IsForSeveral(long hull) => _hulls.HullSpecs[hull].Category == FleetArmadaCategory.Regular;

    /// <summary>Whether a fleet of the player may set off for it.</summary>
    public void CheckJoin(Player player, long system, long id)
    {
        if (book.Find(id) is not { } armada || armada.Instance != player.Instance || armada.System != system)
        {
            throw ArmadaRefused.Gone();
        }

        if (!IsFor(player.Id, armada))
        {
            throw ArmadaRefused.NotYours();
        }

        targets.Check(player, armada.Kind, armada.Target, isHelper: true);
        if (armada.Attacks - clock.Now <= LastCall)
        {
            throw ArmadaRefused.TooLate();
        }
    }

    /// <summary>The fleet has set off, for an armada or for something else. Whoever stays at its star may come back into the circle in time.</summary>
    /// <param name="wasJoining">It was on its way into the circle and has turned round.</param>
    public void Follow(FleetInSpace fleet, TargetAction wish, string subject, bool wasJoining)
    {
        if (wish == TargetAction.ArmadaAttackJoin && book.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { } armada)
        {
            book.Join(armada, fleet.Id, fleet.Owner);
        }
        else if (wasJoining || wish == TargetAction.Return || book.Find(book.Of(fleet.Id))?.System is not { } system || fleet.System != system || fleet.Course?.LastSystem != system)
        {
            book.Leave(fleet.Id);
        }
    }

    /// <summary>The fleet has stopped on its way. One that is in the circle already takes part all the same.</summary>
    public void Rest(FleetInSpace fleet)
    {
        if (book.Find(book.Of(fleet.Id)) is { } armada && !IsThere(armada, fleet))
        {
            book.Leave(fleet.Id);
        }
    }

    /// <summary>Lets it begin much sooner, for a price.</summary>
    public Armada Hasten(Player player, long id)
    {
        var armada = Led(player, id);
        if (!_prices.Spec.TryGetValue(fleets.Find(armada.TargetFleet)?.Name ?? 0, out var price) || price.InstantQuantity < 0
            || buffs.Value(player, ClientModifierType.ModInstantArmadaUnlocked) <= 0 || clock.Now.AddSeconds(price.InstantAttackDuration) >= armada.Attacks)
        {
            throw ArmadaRefused.NotNow();
        }

        if (!stock.TryPay(player, new Dictionary<long, long> { [price.InstantResourceId] = price.InstantQuantity }))
        {
            throw ArmadaRefused.CantPay();
        }

        book.NoteHaste(armada, price.InstantQuantity, price.InstantResourceId);
        return StartAt(armada, clock.Now.AddSeconds(price.InstantAttackDuration));
    }

    public Armada StartAt(Armada armada, DateTime time)
    {
        armada = book.Move(armada, time);
        timetable.Set<ArmadaStrikes>(armada.Id, time);
        AudienceOf(armada).ForEach(push.AskToSync);
        return armada;
    }

    /// <summary>Each companion can be sure of a place for one fleet, but never all of them.</summary>
    public void KeepPlace(Player player, long id, long fleet, bool isCertain)
    {
        var (armada, companions) = (Led(player, id), book.Fleets(Led(player, id)));
        if (companions.Find(other => other.Fleet == fleet) is not { } companion
            || (isCertain && (companions.Exists(other => other.IsCertain && other.Player == companion.Player) || companions.Count(static other => other.IsCertain) >= armada.Capacity - 1)))
        {
            throw ArmadaRefused.NotNow();
        }

        book.KeepPlace(armada, fleet, isCertain);
    }

    /// <summary>Ends an armada because it fights or because nothing comes of it: either way nobody gathers any more.</summary>
    /// <param name="armada">Its fleets are free for other orders.</param>
    /// <param name="state">Why; players read it.</param>
    public void End(Armada armada, ArmadaAttackState state)
    {
        var isBesieging = state == ArmadaAttackState.Battling && armada.Kind != ArmadaTargetType.Fleet;
        if (!isBesieging)
        {
            book.Tell(armada, state);
        }

        Tell(armada, NotificationArmadaType.ArmadaCancel, state);
        timetable.Drop<ArmadaStrikes>(armada.Id);
        book.Remove(armada, isBesieging);
    }

    /// <summary>A station can't be attacked any more.</summary>
    /// <param name="owner">The player, or the alliance.</param>
    /// <param name="state">Why.</param>
    public void LoseTarget(int instance, string owner, ArmadaAttackState state) =>
        book.All(instance).FindAll(armada => armada.Kind != ArmadaTargetType.Fleet && armada.Target == owner).ForEach(armada => CallOff(armada, state));

    /// <summary>Somebody else has destroyed what they gather against.</summary>
    public void LoseTarget(FleetInSpace target) =>
        Against(target.Instance, ArmadaTargetType.Fleet, target.Id.ToString(CultureInfo.InvariantCulture)).ForEach(armada => CallOff(armada, ArmadaAttackState.DisbandedTargetDestroyed));

    /// <summary>Ends an armada that never attacks. Its leader gets the price back.</summary>
    public void CallOff(Armada armada, ArmadaAttackState state)
    {
        End(armada, state);
        if (accounts.Find(armada.Owner) is { } leader && armada.Price > 0)
        {
            stock.Give(leader, armada.Resource, armada.Price);
            if (armada.Haste > 0)
            {
                stock.Give(leader, armada.HasteResource, armada.Haste);
            }

            push.AskToSync(leader.Id);
            notices.TellAbsent(leader.Id, Notice(armada, NotificationArmadaType.ArmadaCancel, state));
        }
    }

    public List<Armada> Against(int instance, ArmadaTargetType kind, string id) => book.All(instance).FindAll(armada => armada.Kind == kind && armada.Target == id);

    /// <summary>Nobody may attack a fleet that waits in the circle when the attack is near.</summary>
    public bool Protects(FleetInSpace fleet) => book.Find(book.Of(fleet.Id)) is { } armada && armada.Attacks - clock.Moment <= LastCall && IsThere(armada, fleet);

    public bool IsThere(Armada armada, FleetInSpace fleet) =>
        fleet is { State: DeployedFleetState.Idle, Course: null, DockingPoint: 0 } && fleet.System == armada.System && (fleet.Position - armada.Place).Length <= Radius;

    // Whoever leaves takes their fleets along; without its leader there is no armada. Leaders may have been put out, so they have their price back.
    public void HasLeft(Player player, Alliance alliance)
    {
        if (alliances.Count(alliance.Id) == 0)
        {
            LoseTarget(alliance.Instance, alliance.Id.ToString(CultureInfo.InvariantCulture), ArmadaAttackState.DisbandedTargetRelocated);
        }

        foreach (var armada in book.All(player.Instance).Where(armada => armada.Alliance == alliance.Id))
        {
            if (armada.Owner == player.Id)
            {
                CallOff(armada, ArmadaAttackState.DisbandedAllianceLeaderLeft);
            }
            else
            {
                book.Fleets(armada).FindAll(companion => companion.Player == player.Id).ForEach(companion => book.Leave(companion.Fleet));
            }
        }
    }

    /// <summary>On the other server there is the same star, but nobody who attacks the player there.</summary>
    public void HasMoved(Player before, Player after)
    {
        LoseTarget(before.Instance, before.Id, ArmadaAttackState.DisbandedTargetRelocated);
        if (alliances.Of(before.Id) is { } alliance)
        {
            HasLeft(before, alliance);
        }
    }

    // Adds all armadas, always: the client forgets those that are missing, also ones that ended while it was away.
    public void AddTo(GameReply reply, Player player)
    {
        var all = book.All(player.Instance);
        reply.AddOwn(EntityGroup.Types.Type.ArmadaAttackUserList, List(all.Where(armada => armada.Owner == player.Id || book.Fleets(armada).Exists(companion => companion.Player == player.Id))));
        reply.AddOwn(EntityGroup.Types.Type.ArmadaAttackAllianceAttackingList, OfAlliance(player));
        reply.AddOwn(EntityGroup.Types.Type.ArmadaAttackIncomingThreatList, Threats(player));
    }

    /// <summary>Armadas against the player's own station, and against that of the player's alliance.</summary>
    public ArmadaAttackListResponse Threats(Player player) => List(book.All(player.Instance).Where(armada => DefendersOf(armada).Contains(player.Id)));

    public ArmadaAttackListResponse OfAlliance(Player player) => alliances.MemberAt(player.Id) is not { } member
        ? new() : List(book.All(player.Instance).Where(armada => armada.Alliance == member.Alliance && !armada.IsSolo));

    public ArmadaAttackListResponse In(int instance, long system) => List(book.All(instance).Where(armada => armada.System == system));

    /// <summary>Whoever can join an armada, or is its target, may know who is with it, wherever it gathers.</summary>
    public bool Shows(Player player, long fleet) =>
        (book.Find(book.Of(fleet)) ?? book.All(player.Instance).Find(armada => armada.TargetFleet == fleet && IsFor(player.Id, armada))) is { } armada
        && (IsFor(player.Id, armada) || DefendersOf(armada).Contains(player.Id));

    public bool IsFor(string player, Armada armada) => armada.Owner == player || (!armada.IsSolo && alliances.MemberAt(player)?.Alliance == armada.Alliance);

    /// <summary>Lists those whose station it goes against.</summary>
    public List<string> DefendersOf(Armada armada) => armada.Kind switch
    {
        ArmadaTargetType.Station => [armada.Target],
        ArmadaTargetType.AllianceStation => alliances.Members(long.Parse(armada.Target, CultureInfo.InvariantCulture)).ConvertAll(static member => member.Player),
        _ => [],
    };

    private ArmadaAttackListResponse List(IEnumerable<Armada> armadas) => new() { ArmadaAttackList = { armadas.Select(armada => book.Describe(armada)) } };

    private Armada Led(Player player, long id) => book.Find(id) is { } armada && armada.Owner == player.Id ? armada : throw ArmadaRefused.NotYours();

    /// <summary>Everybody who hears of an armada. Those whom it threatens do so even when they come a moment later.</summary>
    private List<string> AudienceOf(Armada armada) =>
        [.. alliances.Members(armada.Alliance).Select(static member => member.Player).Append(armada.Owner).Where(push.Hears).Concat(DefendersOf(armada)).Distinct()];

    private void Tell(Armada armada, NotificationArmadaType what, ArmadaAttackState state, string butNot = "")
    {
        var notice = Notice(armada, what, state);
        AudienceOf(armada).FindAll(player => player != butNot).ForEach(player => notices.Tell(player, notice));
    }

    private Notification Notice(Armada armada, NotificationArmadaType what, ArmadaAttackState state) => new()
    {
        ProducerType = NotificationProducerType.Armada, ArmadaParams = new Notification.Types.ArmadaParams { ArmadaNotificationType = what, ArmadaAttack = book.Describe(armada, state) },
    };
}
