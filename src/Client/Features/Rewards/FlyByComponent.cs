using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.SharedFeatures.UI.Widgets;

/// <summary>A card that comes up where something was earned, waits, and flies to where it is kept. Its animator moves it along both ways.</summary>
public class FlyByComponent : Behaviour
{
    [Stored] RectTransform _transform;
    [Stored] VisibilityController _visibilityController;

    /// <summary>Units a second, for a card that has nowhere to go.</summary>
    [Stored] float _verticalSpeed = 10;

    /// <summary>Runs from 0 to 1 on the present way.</summary>
    [Stored] float _animationProgress;

    /// <summary>How far the way bends.</summary>
    [Stored] Vector3 _pivotOffset;

    /// <summary>Seconds between the two ways, to read the card. Whoever presses anything has read enough.</summary>
    [Stored] float _holdInPresentationTime = 1;

    /// <summary>Keeps what lies behind from the eye while the cards are read.</summary>
    [Stored(Optional = true)] CanvasGroup? _band;

    /// <summary>Does so behind this card alone, where there is no band.</summary>
    [Stored(Optional = true)] Image? _shade;

    const float SwellSeconds = 0.35f;

    static readonly Vector3 s_swelling = new(0.22f, 0.22f, 0);
    static readonly List<FlyByComponent> s_cards = [];

    /// <summary>Whether the player sees a prize just now. Whoever wants to talk waits.</summary>
    public static bool IsAnyShown => s_cards.Exists(static card => card._visibilityController.VisibilityState is VisibilityState.Show or VisibilityState.Visible or VisibilityState.Hide);

    // All in the space of the moved element.
    Vector3 _startingPoint;
    Vector3 _firstTarget;
    Vector3? _secondTarget;
    RectTransform? _keeper;
    Routine? _hold;

    protected override void OnLateUpdate()
    {
        var isLeaving = _visibilityController.VisibilityState == VisibilityState.Hide;
        if (!isLeaving && _visibilityController.VisibilityState != VisibilityState.Show)
            return;

        var (from, goal) = isLeaving ? (_firstTarget, _secondTarget) : (_startingPoint, _firstTarget);
        _transform.LocalPosition = goal is { } to
            ? Bend(from, to + _pivotOffset, to, _animationProgress)
            : _transform.LocalPosition + Vector3.UnitY * _verticalSpeed * Clock.Delta;
    }

    protected override void OnDisabled()
    {
        s_cards.Remove(this);
        this.SafeStopCoroutine(ref _hold);
        _visibilityController.Hide();
    }

    /// <param name="isFirst">Of several cards one brings the band, which is as wide as the window.</param>
    public void ChooseGround(bool hasBand, bool isFirst)
    {
        _band.SetShown(hasBand && isFirst);
        _shade.SetShown(!hasBand);
    }

    /// <param name="middle">Of all cards: above it the band says what they are for.</param>
    public void CentreBand(Vector3 middle)
    {
        if (_band != null)
            _band.Transform.LocalPosition = _band.Transform.LocalPosition with { X = _transform.Parent!.InversePoint(middle).X - _firstTarget.X };
    }

    public void Init(Vector3 startingPoint, Vector3 presentationPoint, string destination, long fallback) =>
        Init(startingPoint, presentationPoint, NameHash.Of(destination), fallback, 0);

    /// <param name="resourceID">Or any other place of the HUD. The others are tried when it isn't there.</param>
    public void Init(Vector3 startingPoint, Vector3 presentationPoint, long resourceID, long fallback, long secondFallback)
    {
        var keeper = Find(resourceID) ?? Find(fallback) ?? Find(secondFallback);
        Init(startingPoint, presentationPoint, keeper == null ? Vector3.Zero : keeper.GetCenter());
        _keeper = keeper;
    }

    /// <param name="endingPoint">Zero for none: the card drifts away.</param>
    public void Init(Vector3 startingPoint, Vector3 presentationPoint, Vector3 endingPoint)
    {
        var space = _transform.Parent!;
        _startingPoint = space.InversePoint(startingPoint);
        _firstTarget = space.InversePoint(presentationPoint);
        _secondTarget = endingPoint == Vector3.Zero ? null : space.InversePoint(endingPoint);
        _transform.LocalPosition = _startingPoint;
        _keeper = null;
        if (!s_cards.Contains(this))
            s_cards.Add(this);
        _visibilityController.Show();
    }

    /// <summary>The card has come up.</summary>
    public void DoneShowing()
    {
        this.SafeStopCoroutine(ref _hold);
        if (_visibilityController.IsShownOrShowing)
            _hold = StartRoutine(HoldAndLeave());
        else
            _visibilityController.SwitchVisibility();
    }

    /// <summary>The card is where it is kept, which swells for a moment. Of several that arrive together the first is enough.</summary>
    public void Arrive()
    {
        if (_keeper != null && _keeper.LocalScale == Vector3.One)
            Tweens.PunchScale(_keeper, s_swelling, SwellSeconds, 1);
        _keeper = null;
    }

    IEnumerator HoldAndLeave()
    {
        for (var left = _holdInPresentationTime; left > 0 && Touches.Count == 0 && Keyboard.Strokes.Length == 0; left -= Clock.Delta)
            yield return null;
        _visibilityController.SwitchVisibility();
    }

    static RectTransform? Find(long place) => place == 0 || Hub.UIRegistry.GetTransforms(place) is not { Count: > 0 } found ? null : found[0];

    static Vector3 Bend(Vector3 from, Vector3 control, Vector3 to, float t) => (1 - t) * (1 - t) * from + 2 * t * (1 - t) * control + t * t * to;
}
