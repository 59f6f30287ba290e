using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The armadas that the client knows of: those of the system on view, and those of the player's own side and against it. Each stays one object, which
/// takes over what news says. On whose side it is may change as profiles arrive and alliances change, so it is asked again at every tick.
/// </summary>
/// <param name="prepare">Gives a new armada its people and its countdown.</param>
/// <param name="release">Lets the fleets of one that is over go.</param>
public class ArmadaDataContainer(ArmadaEventContainer events, INewFlagsHandler<NewFlagType>? newFlags, Action<ArmadaAttack> prepare, Action<ArmadaAttack> release)
{
    readonly Dictionary<long, ArmadaAttack> _armadas = [];
    readonly HashSet<long> _onView = [];

    /// <summary>The sides that the screens have heard of.</summary>
    readonly Dictionary<long, ArmadaRelationType> _sides = [];

    /// <summary>The line was down: what is on view may be over without a word.</summary>
    bool _hasMissedNews;

    public IReadOnlyCollection<ArmadaAttack> All => _armadas.Values;

    /// <summary>The armadas of the system on view.</summary>
    public IEnumerable<ArmadaAttack> OnView => All.Where(armada => _onView.Contains(armada.Id));

    public IEnumerable<ArmadaAttack> Own => All.Where(static armada => IsOwn(armada.RelationType));

    public static bool IsOwn(ArmadaRelationType side) => side is ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerSolo;

    /// <summary>Whether the armada is the player's, or that of a member of the player's alliance.</summary>
    public static bool IsAllied(ArmadaRelationType side) => IsOwn(side) || side is ArmadaRelationType.OwnedByLocalPlayerAlliance or ArmadaRelationType.OwnedByLocalPlayerAllianceSolo;

    public static bool IsThreat(ArmadaRelationType side) => side is ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance;

    public ArmadaAttack? Find(long id) => _armadas.GetValueOrDefault(id);

    /// <returns>The one that is kept.</returns>
    public ArmadaAttack Add(ArmadaAttack armada)
    {
        if (!_armadas.TryGetValue(armada.Id, out var known))
        {
            _armadas.Add(armada.Id, known = armada);
            prepare(armada);
            Sort(armada);
            return armada;
        }

        if (ReferenceEquals(armada, known) || armada.Equals(known))
            return known;

        known.GuaranteedSlots.Clear();
        known.MergeFrom(armada);
        known.TimerDataContext?.SetNewData(known.CreatedAt.ToDateTime(), known.AttacksAt.ToDateTime());
        Announce(known, known.RelationType);
        return known;
    }

    public ArmadaAttack AddOnView(ArmadaAttack armada)
    {
        armada = Add(armada);
        if (_onView.Add(armada.Id))
            events.AddToSystemArmadasAdded(armada);
        return armada;
    }

    /// <summary>Counts nothing as news until the next look at the system.</summary>
    public void MissNews() => _hasMissedNews = true;

    /// <summary>The whole of a side: whatever else was on it is over. What is on view stays there until its own news comes, except for the player's, and unless those may be lost.</summary>
    public void Renew(IReadOnlyCollection<ArmadaAttack> armadas, Predicate<ArmadaRelationType> isOnSide)
    {
        foreach (var armada in armadas)
            Add(armada);
        var ids = armadas.Select(static armada => armada.Id).ToHashSet();
        foreach (var gone in All.Where(armada => !ids.Contains(armada.Id) && isOnSide(armada.RelationType) && (_hasMissedNews || IsOwn(armada.RelationType) || !_onView.Contains(armada.Id))).ToList())
            Remove(gone.Id);
    }

    /// <summary>The trails of armadas that ended while the game was not running.</summary>
    public void ForgetOldFlags(NewFlagType category) => newFlags?.PurgeAllExcept(category, _armadas.Keys, []);

    public void Remove(long id)
    {
        if (!_armadas.Remove(id, out var armada))
            return;

        Sort(armada, ArmadaRelationType.Unknown);
        _sides.Remove(id);
        if (_onView.Remove(id))
            events.AddToSystemArmadasRemoved(armada);
        release(armada);
        if (IsOwn(armada.RelationType))
            events.PlayerArmadaRemoved = armada;
    }

    /// <summary>These are all armadas of the system on view. Others that concern the player's side are still known.</summary>
    public void Show(IReadOnlyCollection<ArmadaAttack> armadas)
    {
        _hasMissedNews = false;
        var ids = armadas.Select(static armada => armada.Id).ToHashSet();
        foreach (var armada in OnView.Where(armada => !ids.Contains(armada.Id)).ToList())
        {
            if (IsAllied(armada.RelationType) || IsThreat(armada.RelationType))
            {
                _onView.Remove(armada.Id);
                events.AddToSystemArmadasRemoved(armada);
            }
            else
                Remove(armada.Id);
        }

        foreach (var armada in armadas)
            AddOnView(armada);
    }

    public void Tick()
    {
        foreach (var armada in All.ToList())
        {
            Sort(armada);
            if (armada.TimerDataContext is not { } timer)
                continue;
            if (timer.Tick(0))
                timer.DirtyFlagsObservable.TriggerReactiveEvent();
            if (timer.RemainingTime < TimeSpan.FromSeconds(1) && armada.State != ArmadaAttackState.Idle)
                Remove(armada.Id);
        }
    }

    public void ClearNewFlag(long id)
    {
        if (CategoryOf(_sides.GetValueOrDefault(id, ArmadaRelationType.Unknown)) is not { } category || newFlags?.IsKnown(category, id, out var isNew) != true || !isNew)
            return;

        newFlags.ClearNew(category, id, true);
        if (category == NewFlagType.AllianceAttackingArmadas)
            events.AddToAllianceAttackingArmadasNewFlagsCleared(id);
        else
            events.AddToAllianceDefendingArmadasNewFlagsCleared(id);
    }

    static NewFlagType? CategoryOf(ArmadaRelationType side) =>
        IsThreat(side) ? NewFlagType.AllianceDefendingArmadas : IsAllied(side) && !IsOwn(side) ? NewFlagType.AllianceAttackingArmadas : null;

    void Sort(ArmadaAttack armada)
    {
        if (armada is { Owner: not null, Target: not null })
            armada.RefreshRelationType();
        Sort(armada, armada.RelationType);
    }

    void Sort(ArmadaAttack armada, ArmadaRelationType side)
    {
        var before = _sides.GetValueOrDefault(armada.Id, ArmadaRelationType.Unknown);
        if (before == side)
            return;

        if (CategoryOf(before) != CategoryOf(side))
            ClearNewFlag(armada.Id);
        _sides[armada.Id] = side;
        if (CategoryOf(side) is { } category && newFlags?.IsKnown(category, armada.Id, out _) == false)
        {
            newFlags.SetNew(category, armada.Id, true);
            if (category == NewFlagType.AllianceAttackingArmadas)
                events.AddToAllianceAttackingArmadasNewFlagsRaised(armada.Id);
            else
                events.AddToAllianceDefendingArmadasNewFlagsRaised(armada.Id);
        }

        Announce(armada, before);
        Announce(armada, side);
    }

    void Announce(ArmadaAttack armada, ArmadaRelationType side)
    {
        events.AllianceAttackingArmadasUpdated |= IsAllied(side);
        events.AllianceDefendingArmadasUpdated |= IsThreat(side);
        if (!_armadas.ContainsKey(armada.Id))
            return;
        if (IsOwn(side))
            events.PlayerArmadaUpdated = armada;
        if (_onView.Contains(armada.Id))
            events.AddToSystemArmadasUpdated(armada);
    }
}
