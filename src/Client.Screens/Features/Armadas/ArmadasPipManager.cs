/*
 * Keeps one set of armada ids for attacks and one for defence, and shows their sizes as pip
 * counts. The raised and cleared events go through Change, which edits a set and then has Count
 * set the pip. The two public methods empty a set together with its pip. A change of alliance
 * recounts both sets without altering them.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

/// <summary>The alliance's armadas that the player hasn't seen yet, and those against it.</summary>
public class ArmadasPipManager : PipTypeManager
{
    /// <summary>
    /// Being sets, they count an id raised twice once, and clearing an id they don't hold changes
    /// nothing.
    /// </summary>
    readonly HashSet<long> _allianceAttackingArmadasNewFlagIds = [];
    readonly HashSet<long> _allianceDefendingArmadasNewFlagIds = [];

    static PipManager Pips => Hub.PipManager;

    public override void Initialize()
    {
        Hear(ref ArmadaEvents.AllianceAttackingArmadasNewFlagsRaisedEvent, OnAttackingRaised);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasNewFlagsClearedEvent, OnAttackingCleared);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasNewFlagsRaisedEvent, OnDefendingRaised);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasNewFlagsClearedEvent, OnDefendingCleared);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged);
    }

    protected override void Clear()
    {
        _allianceAttackingArmadasNewFlagIds.Clear();
        _allianceDefendingArmadasNewFlagIds.Clear();
    }

    /// <summary>The list of them is open.</summary>
    public void ClearAllianceAttackingArmadasNewFlagIds()
    {
        // The ids have to go along with the pip: if they stayed, the next event would bring the
        // old count back.
        _allianceAttackingArmadasNewFlagIds.Clear();
        Pips.ClearPipCount(PipType.AllianceAttackingArmadas);
    }

    /// <inheritdoc cref="ClearAllianceAttackingArmadasNewFlagIds"/>
    public void ClearAllianceDefendingArmadasNewFlagIds()
    {
        _allianceDefendingArmadasNewFlagIds.Clear();
        Pips.ClearPipCount(PipType.AllianceDefendingArmadas);
    }

    void OnAttackingRaised(ICollection<long> ids) => Change(_allianceAttackingArmadasNewFlagIds, ids, true, PipType.AllianceAttackingArmadas);

    void OnAttackingCleared(ICollection<long> ids) => Change(_allianceAttackingArmadasNewFlagIds, ids, false, PipType.AllianceAttackingArmadas);

    void OnDefendingRaised(ICollection<long> ids) => Change(_allianceDefendingArmadasNewFlagIds, ids, true, PipType.AllianceDefendingArmadas);

    void OnDefendingCleared(ICollection<long> ids) => Change(_allianceDefendingArmadasNewFlagIds, ids, false, PipType.AllianceDefendingArmadas);

    void OnAllianceChanged()
    {
        // The ids stay the same, but whether they count depends on the alliance: three ids show 3
        // to a member and 0 to a player without one.
        Count(_allianceAttackingArmadasNewFlagIds, PipType.AllianceAttackingArmadas);
        Count(_allianceDefendingArmadasNewFlagIds, PipType.AllianceDefendingArmadas);
    }

    /// <summary>
    /// Edits the caller's set in place. From 1 and 2, raising 2 and 3 gives a count of 3; clearing
    /// 1 after that gives 2.
    /// </summary>
    static void Change(HashSet<long> known, ICollection<long> ids, bool isRaised, PipType type)
    {
        if (isRaised)
            known.UnionWith(ids);
        else
            known.ExceptWith(ids);
        Count(known, type);
    }

    /// <summary>The list of armadas is a page of the alliance: whoever has none couldn't read it.</summary>
    static void Count(HashSet<long> known, PipType type) => type.SetCount(LocalPlayer.HasAlliance ? known.Count : 0);
}
