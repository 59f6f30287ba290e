/*
 * Shows one armada attack for as long as its data is bound. Binding places and scales the circle,
 * sets colours and starts the reveal or idle animation; each update then turns the sign, feeds the
 * countdown to the material and aims the line at the target. The countdown and removal triggers
 * each act once, guarded by flags that the release of the data clears for the next armada.
 * CanBeRemoved holds the entity back until its closing animation has played.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation.Armadas;

/// <summary>Where an armada gathers: the circle in which fleets count for it, which burns down until the attack, and a line to what it will attack.</summary>
public class NavigationArmadaEntity : NavigationAbstractEntity<ArmadaAttack>, IAnimateOnRemoval, ILabelledAround
{
    /// <summary>
    /// The ID while no data is bound.
    /// </summary>
    const long NoArmada = -1;

    /// <summary>How fast its sign goes around it, in radians a second.</summary>
    const float SignPace = 6;

    static readonly int OnReveal = NameHash.Of("OnReveal");
    static readonly int OnIdle = NameHash.Of("OnIdle");
    static readonly int OnCountdown = NameHash.Of("OnCountdown");
    static readonly int OnClose = NameHash.Of("OnClose");
    static readonly int OnReset = NameHash.Of("OnReset");
    static readonly int IsAttacking = NameHash.Of("IsAttacking");
    static readonly int CloseOnAttackStateHash = NameHash.Of("CloseOnAttack");
    static readonly int CloseOnCancelStateHash = NameHash.Of("CloseOnCancel");
    static readonly int ColourValue = NameHash.Of("_Color");
    static readonly int LeftValue = NameHash.Of("_Left");
    static readonly int OpenValue = NameHash.Of("_Open");
    static readonly int LightValue = NameHash.Of("_Light");
    static readonly int HasteValue = NameHash.Of("_Haste");

    [Stored] NavigationArmadaSettings _sharedSettings;

    /// <summary>Is as large as the armada's radius.</summary>
    [Stored] SceneObject _meshLODGroup;
    [Stored] Animator _animator;
    [Stored] MeshRenderer _rotating;

    /// <summary>The mark around the target.</summary>
    [Stored] MeshRenderer[] _reticleRenderers = [];
    [Stored] SceneObject _target;
    [Stored] GalaxyCourseMesh _attackLine;
    [Stored] int _closeAnimationLayerIndex;

    /// <summary>How far the mark reaches around a target, and from which size of ships on it grows with a giant.</summary>
    [Stored] float _reach = 26;
    [Stored] float _growsFrom = 4.5f;

    // Moved by the animator.
    [Stored] float _open = 1;
    [Stored] float _light = 1;

    /// <summary>
    /// Near and far end of the line built last, as x and z relative to the armada. Aim compares
    /// with them to avoid building the same line again.
    /// </summary>
    readonly List<Vector2> _ends = new(2);

    /// <summary>Where its sign is on the way to its side: radians from above, to the right.</summary>
    float _signTurn;
    /// <summary>
    /// Set by the first binding and cleared on release, so that binding again does not replay the
    /// entrance.
    /// </summary>
    bool _isShown;
    bool _isCountingDown;
    bool _isClosing;

    public override long ID => Data?.ID ?? NoArmada;
    public NavigationArmadaSettings SharedSettings => _sharedSettings;
    public Vector2 SignSide { get; private set; } = Vector2.UnitY;
    public bool IsLeaving => _isClosing;

    /// <summary>Where its sign is on the way to <see cref="SignSide"/>.</summary>
    public Vector2 SignPlace => new(MathF.Sin(_signTurn), MathF.Cos(_signTurn));

    /// <summary>An armada that ends where nobody looks has nothing to play.</summary>
    public bool CanBeRemoved => Data is not { SkipAnimation: false } || !_isClosing || !SceneObject.ActiveInHierarchy
        || _animator.GetCurrentState(_closeAnimationLayerIndex) is var state && (state.NameHash == CloseOnAttackStateHash || state.NameHash == CloseOnCancelStateHash) && state.NormalisedTime >= 1;

    public bool IsAimedAt(IVisibleLocationData other) => Data?.TargetLocationData?.ID == other.ID;

    /// <summary>
    /// The world scale of the mesh serves as the radius, so side should have length 1 for the point
    /// to lie on the edge.
    /// </summary>
    public Vector3 EdgeAt(Vector2 side) => Transform.Position + new Vector3(side.X, 0, side.Y) * _meshLODGroup.Transform.WorldScale.X;

    public void MoveSign(Vector2 side, bool atOnce)
    {
        // Only the goal changes here; unless atOnce is set, UpdateShowingEntity turns the sign
        // towards it over the next frames.
        SignSide = side;
        if (atOnce)
            _signTurn = TurnOf(side);
    }

    public override void UpdateShowingEntity()
    {
        // The remainder wraps the difference to between -π and π, so the sign takes the shorter
        // way round. From 3 to -3 radians the difference of -6 becomes about 0.28. The clamp
        // limits the step: at 6 radians a second, a frame of 0.02 seconds turns it by at most
        // 0.12.
        _signTurn += Math.Clamp(MathF.IEEERemainder(TurnOf(SignSide) - _signTurn, MathF.Tau), -SignPace * Clock.Delta, SignPace * Clock.Delta);
        UiAnchor.LocalPosition = new Vector3(SignPlace.X, 0, SignPlace.Y);
        if (Data?.TimerDataContext is not { } timer)
            return;

        var seconds = (Data.AttacksAt.ToDateTime() - DateTimeUtils.UtcNow).TotalSeconds;
        var values = _rotating.Values;
        // Share of the time left: 15 of 60 seconds give 0.25. A passed attack time is clamped to
        // 0, and a total of zero gives 0 instead of a division by zero.
        values.SetFloat(LeftValue, timer.TotalDuration.TotalSeconds > 0 ? (float)Math.Clamp(seconds / timer.TotalDuration.TotalSeconds, 0, 1) : 0);
        values.SetFloat(HasteValue, _isCountingDown ? 1 : 0);
        values.SetFloat(OpenValue, _open);
        values.SetFloat(LightValue, _light);
        // Done on each update, because the target can be a fleet, which may move.
        if (Data.TargetLocationData is { } target)
            Aim(target);
    }

    /// <summary>Each frame of the last seconds; it begins once.</summary>
    public void TriggerCountdownAnimation()
    {
        if (_isCountingDown)
            return;
        _isCountingDown = true;
        _animator.SetTriggerSafe(OnCountdown);
    }

    public void TriggerRemoveAnimation()
    {
        if (_isClosing)
            return;
        _isClosing = true;
        // Tells the animator whether the armada closes with an attack or without one. CanBeRemoved
        // accepts either closing state once its normalised time reaches 1.
        _animator.SetBoolSafe(IsAttacking, Data.IsAttacking);
        _animator.SetTriggerSafe(OnClose);
    }

    protected override void DidBindData()
    {
        if (Data == null)
            return;

        if (_poi != null)
            _poi.ID = Data.ID;
        Transform.LocalPosition = viewData.Place(Data);
        // Must come before UpdateShowingEntity, because Aim starts the line at this scale. Without
        // a configuration the radius is 1.
        _meshLODGroup.Transform.LocalScale = new Vector3(ArmadaManager.Instance.GetArmadasConfig()?.ArmadaAttackRadiusSize ?? 1);
        // Circle and line take the colours of the armada's relation to the player, the mark those
        // of its target's relation.
        var colours = _sharedSettings.GetColorsForArmada(Data);
        _rotating.Values.SetColor(ColourValue, colours.RotatingPattern);
        foreach (var reticle in _reticleRenderers)
            reticle.Values.SetColor(ColourValue, _sharedSettings.GetColorsForArmadaTarget(Data).Reticle);
        _attackLine.SetWidth(_sharedSettings.AttackLineWidth);
        _attackLine.SetUVMod(_sharedSettings.UVMod);
        _target.SetActive(Data.TargetLocationData != null);
        _attackLine.SceneObject.SetActive(Data.TargetLocationData != null);
        // Forces Aim to build the line anew. It compares only the far end and would miss a changed
        // radius.
        _ends.Clear();
        UpdateShowingEntity();
        _attackLine.SetColor(colours.AttackLine);
        if (_isShown)
            return;

        _isShown = true;
        // With a buffer of 1 second, an armada created 0.5 seconds ago plays its reveal, while one
        // 5 seconds old starts idle.
        _animator.SetTriggerSafe((DateTimeUtils.UtcNow - Data.CreatedAt.ToDateTime()).TotalSeconds <= _sharedSettings.RevealBufferTime ? OnReveal : OnIdle);
    }

    protected override void DidReleaseData()
    {
        // A trigger still pending would otherwise play for the next armada that this object shows.
        foreach (var trigger in (ReadOnlySpan<int>)[OnReveal, OnIdle, OnCountdown, OnClose])
            _animator.ResetTriggerSafe(trigger);
        _animator.SetTriggerSafe(OnReset);
        (_isShown, _isCountingDown, _isClosing) = (false, false, false);
    }

    /// <summary>
    /// The arguments are swapped on purpose, so that 0 is up and the angle grows to the right: (0,
    /// 1) gives 0 and (1, 0) gives π/2. SignPlace is the inverse, with sine for x and cosine for y.
    /// </summary>
    static float TurnOf(Vector2 side) => MathF.Atan2(side.X, side.Y);

    /// <summary>Leads its line from the circle to just before the target.</summary>
    void Aim(ILocationData target)
    {
        var way = target.SystemPosition - Data.SystemPosition;
        _target.Transform.LocalPosition = way;
        // Only a fleet can enlarge the mark: at a scale of 9 and a threshold of 4.5 the reach of
        // 26 doubles to 52. Below the threshold the factor stays 1.
        _target.Transform.LocalScale = new Vector3(_reach * (target is FleetDeployedData ? MathF.Max(1, CurrentScale / _growsFrom) : 1));
        var length = way.Length();
        // The line runs from the edge of the circle to the edge of the unenlarged mark. With a
        // distance of 100, a radius of 30 and a reach of 26 it goes from 30 to 74.
        var (from, to) = (_meshLODGroup.Transform.LocalScale.X, length - _reach);
        // Circle and mark leave no room for a line here, so none is built; in that example this
        // holds up to a distance of 56. The length test also keeps the division below from zero.
        if (length <= 0 || to <= from)
            return;

        var direction = new Vector2(way.X, way.Z) / length;
        // A target that has not moved gives exactly the same end, which spares building the mesh
        // on every frame.
        if (_ends.Count == 2 && _ends[1] == direction * to)
            return;
        _ends.Clear();
        _ends.AddRange([direction * from, direction * to]);
        _attackLine.Clear();
        _attackLine.ClearPointsList();
        _ends.ForEach(_attackLine.AddPoint);
        _attackLine.PopulateMesh();
    }
}
