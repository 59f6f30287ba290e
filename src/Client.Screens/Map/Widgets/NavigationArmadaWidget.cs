using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Beside the circle of an armada: who calls against whom, how many have come, and how long there is left. Whoever presses it gets its panel.</summary>
public class NavigationArmadaWidget : PoiWidget<ArmadaAttack>, IAnimateOnRemoval, INavigationZoom
{
    static readonly int Countdown = NameHash.Of("Countdown");
    static readonly int OnClose = NameHash.Of("OnClose");
    static readonly int OnReset = NameHash.Of("OnReset");
    static readonly int IsAttacking = NameHash.Of("IsAttacking");
    static readonly int ArmadaCategory = NameHash.Of("ArmadaCategory");
    static readonly int CloseOnAttackStateHash = NameHash.Of("CloseOnAttack");
    static readonly int CloseOnCancelStateHash = NameHash.Of("CloseOnCancel");

    [Stored] NavigationArmadaSettings _sharedSettings;
    [Stored] Animator _animator;
    [Stored] UserProfileWidget _owner;
    [Stored] TargetNameWidget _target;
    [Stored] TextLocalizer _allianceTagText;
    [Stored] TextLocalizer _size;

    /// <summary>Whoever has set off and isn't there yet.</summary>
    [Stored] TextLocalizer _coming;
    [Stored] TimerWidget _timer;

    /// <summary>What a press is good for, one of the two, as long as there is something to press for.</summary>
    [Stored] SceneObject _foot;
    [Stored] SceneObject _join;
    [Stored] SceneObject _view;

    /// <summary>The plate, and what leads to it from the edge of the circle.</summary>
    [Stored] RectTransform _sign;
    [Stored] RectTransform _stem;

    /// <summary>Tells its leader that nothing comes of it.</summary>
    [Stored] SceneObject _disbandedText;

    /// <summary>Fainter from near, where there are ships to look at.</summary>
    [Stored] CanvasGroup _look;

    /// <summary>These have the colour of the armada.</summary>
    [Stored] Graphic[] _coloured = [];
    [Stored] int _closeAnimationLayerIndex;

    Vector2 _place = Vector2.UnitY;
    float _gap;
    bool _isCountingDown;
    bool _isClosing;

    static ArmadaManager Armadas => ArmadaManager.Instance;

    public bool CanBeRemoved => Context is not { SkipAnimation: false } || !_isClosing || !SceneObject.ActiveInHierarchy
        || _animator.GetCurrentState(_closeAnimationLayerIndex) is var state && (state.NameHash == CloseOnAttackStateHash || state.NameHash == CloseOnCancelStateHash) && state.NormalisedTime >= 1;

    public void OnZoomChanged(ZoomLevels level) => _look.Alpha = level == ZoomLevels.Near ? _sharedSettings.NearZoomAlpha : 1;

    /// <param name="place">The side of the circle, as one sees it: (0, 1) above. On its way to another side it is between them.</param>
    public void Stand(Vector2 place)
    {
        if (place == _place)
            return;
        _place = place;
        _sign.AnchoredPosition = LabelSide.Beside(place, _gap, _sign.Size);
        _stem.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-place.X * Fonts.Side, place.Y));
    }

    /// <summary>Each frame of the last seconds; it begins once.</summary>
    public void TriggerCountdownAnimation()
    {
        if (_isCountingDown)
            return;
        _isCountingDown = true;
        _animator.SetBoolSafe(Countdown, true);
    }

    public void TriggerRemoveAnimation()
    {
        if (_isClosing)
            return;
        _isClosing = true;
        _foot.SetActive(false);
        _disbandedText.SetActive(!Context.IsAttacking && Context is { Owner.IsLocalPlayer: true, IsJoinedByLocalPlayer: true });
        _animator.SetBoolSafe(IsAttacking, Context.IsAttacking);
        // Left from an armada that had no end to play: it would bring the sign back.
        _animator.ResetTriggerSafe(OnReset);
        _animator.SetTriggerSafe(OnClose);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _gap = _sign.AnchoredPosition.Y - _sign.Size.Y / 2;
    }

    protected override void OnDidBindContext()
    {
        Hear(Context.DirtyFlagsObservable, OnFleetsChanged);
        if (Context.Owner != null)
            Hear(ref Context.Owner.OnUpdatedEvent, OnOwnerUpdated);

        _animator.SetIntegerSafe(ArmadaCategory, (int)Context.Kind);
    }

    protected override void OnAboutToReleaseContext()
    {
        _owner.Drop();
        _target.Drop();
        _timer.Drop();
        (_isCountingDown, _isClosing) = (false, false);
        _foot.SetActive(true);
        _disbandedText.SetActive(false);
        _animator.SetBoolSafe(Countdown, false);
        _animator.ResetTriggerSafe(OnClose);
        _animator.SetTriggerSafe(OnReset);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var colour = _sharedSettings.GetColorsForArmada(Context).Pin;
        foreach (var graphic in _coloured)
            graphic.Color = colour with { A = graphic.Color.A };
        _owner.Present(DataProvider, Context.Owner);
        _target.ShowTargetOf(DataProvider, Context);
        _allianceTagText.SetShown(Context.Owner is { HasAlliance: true }
            && Context.RelationType is ArmadaRelationType.Neutral or ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance);
        _allianceTagText.SetIdentifierParams((int)(Context.Owner?.Alliance?.DiplomacyStatus ?? AllianceDiplomacyStatus.Neutral));
        _allianceTagText.SetTextParameters(Context.Owner?.Tag ?? "");
        // Whoever fights no longer waits in the circle.
        var isBegun = Context.IsAttacking || Context.AttacksAt?.ToDateTime() <= DateTimeUtils.UtcNow;
        var here = isBegun ? Context.MemberFleetIds.Count : Context.CurrentEligibleFleets.Count;
        _size.SetTextParameters(here, Context.FleetCapacity);
        _timer.Present(DataProvider, Context.TimerDataContext);
        var coming = Context.MemberFleetIds.Count - here - Context.MemberFleets.Count(fleet => Armadas.IsInReserve(fleet, Context) || Armadas.IsAside(fleet, Context));
        _coming.SetShown(coming > 0);
        _coming.SetTextParameters(coming);
        var canJoin = Context is { RelationType: ArmadaRelationType.OwnedByLocalPlayerAlliance, IsJoinedByLocalPlayer: false } && !isBegun;
        _join.SetActive(canJoin);
        _view.SetActive(!canJoin);
    }

    void OnFleetsChanged(int flags) => RefreshAppearance();

    void OnOwnerUpdated(UserProfile owner) => RefreshAppearance();
}
