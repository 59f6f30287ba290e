/*
 * Draws lines from a structure to the fleets of its group and sets an animator state by how many
 * remain. Fleet events only mark the object dirty; the next late update that finds a group id does
 * the work once. It fetches the sorted guards, gives each line a guard or hides it, then derives
 * the state from the count and from whether there ever was a guard.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A structure that three hostiles hold together. Each holds it by a line, and it shows how many of them are left.</summary>
public class MtaCentralEntity : BuildingBlock
{
    static readonly int State = NameHash.Of("State");

    /// <summary>One for each hostile.</summary>
    [Stored] LineRenderGroup[] _connections = [];
    [Stored] Animator _animator;

    /// <summary>The lines begin at its edge, and end before the ships.</summary>
    [Stored] float _radius = 46;
    [Stored] float _shipRadius = 22;

    bool _isDirty;

    /// <summary>Whether anybody has held it since it is there.</summary>
    bool _hadAnyConnection;

    public enum CentralEntityState
    {
        Unknown = -1, Idle, Damaged, Destroyed
    }

    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override void Setup()
    {
        base.Setup();
        // Starts dirty, so the first late update draws the lines without waiting for a fleet
        // event.
        _isDirty = hasUpdatedOnce = hasLateUpdatedOnce = true;
    }

    protected override void OnEnabled()
    {
        // Forgetting earlier guards makes an empty group read as Unknown again, not as Destroyed.
        base.OnEnabled();
        (_isDirty, _hadAnyConnection) = (true, false);
        Hear(ref DeploymentEvents.OnFleetsAddedEvent, OnFleetsChanged);
        Hear(ref DeploymentEvents.OnFleetsDisposedEvent, OnFleetsChanged);
    }

    protected override void OnLateUpdate()
    {
        // Without a group id the mark stays set, so the work is tried again next frame.
        if (!_isDirty || node?.ParsedAttributes.MultiTargetArmadaId is not { } group)
            return;

        _isDirty = false;
        var guards = MultitargetArmadasManager.Instance.SortGroupAndSetIdentifiers(group);
        // Lines beyond the number of guards get null and are hidden; guards beyond the number of
        // lines get none.
        for (var i = 0; i < _connections.Length; i++)
            Connect(_connections[i], i < guards.Count ? guards[i] : null);
        // Has to come before StateOf. Once set it stays, so a later count of zero means Destroyed.
        _hadAnyConnection |= guards.Count > 0;
        _animator.SetIntegerSafe(State, (int)StateOf(guards.Count, _hadAnyConnection));
    }

    public static CentralEntityState StateOf(int guards, bool hadAny) => !hadAny ? CentralEntityState.Unknown
        : guards >= MultitargetArmadasManager.MtaGroupDefaultSize ? CentralEntityState.Idle : guards > 0 ? CentralEntityState.Damaged : CentralEntityState.Destroyed;

    void Connect(LineRenderGroup line, FleetDeployedData? guard)
    {
        line.SceneObject.SetActive(guard != null);
        if (guard == null)
            return;

        var way = guard.SystemPosition - BuildingBlockHelper.PlaceOf(node);
        var direction = Vector3.Normalize(way);
        // Both ends are relative to the structure. With the default radii and a guard 100 away,
        // the line runs from 46 to 78.
        line.SetPositions(direction * _radius, way - direction * _shipRadius);
    }

    /// <summary>
    /// Or-ing keeps an earlier mark when this batch holds no fleet of the kind.
    /// </summary>
    void OnFleetsChanged(List<FleetDeployedData> fleets) => _isDirty |= fleets.Exists(static fleet => fleet.IsMtaNode);
}
