using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Lies over news that come, change and go by themselves. Their owner leaves them as they are while the player aims at them, and whoever was too late all the
/// same presses nothing, instead of what has taken their place.
/// </summary>
public sealed class SteadyNews : RaycastBlocker
{
    /// <summary>Seconds from the last movement to the press.</summary>
    const double Aiming = 0.6;

    /// <summary>Seconds from the last movement for which somebody may still read what lies under the pointer.</summary>
    const double Reading = 3;

    /// <summary>What the changed buttons look like at first.</summary>
    const float Faint = 0.3f;

    /// <summary>However long each takes, so many pictures lie between a change and the first press by somebody who has seen it.</summary>
    const int FewestPictures = 6;

    /// <summary>Units around them in which the mouse is on its way to them.</summary>
    [Stored] float _reach;

    /// <summary>Seconds in which a hand still means what it has seen before.</summary>
    [Stored] float _late = 0.6f;

    /// <summary>The buttons below. They come up anew while they take no press, so that the player sees that they have changed.</summary>
    [Stored(Optional = true)] CanvasGroup? _buttons;

    double _movedAt = double.NegativeInfinity;
    float _lateFor;
    float _lateFrom;
    bool _waitsForRest;

    /// <summary>Whoever presses now means something that isn't there any more.</summary>
    public bool TakesPresses => RaycastTarget;

    /// <summary>A finger or the held button is on them, or the mouse has just moved there. One that only rests there aims at nothing.</summary>
    public bool IsAimedAt => IsTouched() || Clock.UnscaledTime < _movedAt + Aiming;

    /// <summary>The mouse is on them or close by, also when it only rests there. Whoever sees a button under it presses when they like.</summary>
    public bool IsAtHand => IsAimedAt || IsNear(Mouse.Position);

    /// <summary>The player aims at them, or has done so a moment ago: what would only go by itself stays a little longer.</summary>
    public bool IsBeingRead => IsAimedAt || Clock.UnscaledTime < _movedAt + Reading;

    /// <summary>The buttons mean something else from now on, or are gone.</summary>
    /// <param name="times">How much longer than usual it takes until they can be pressed.</param>
    /// <param name="untilTheyRest">Whoever goes on pressing hasn't seen the change yet: the time begins anew with each press.</param>
    public void TakeLatePresses(float times = 1, bool untilTheyRest = false)
    {
        _waitsForRest = untilTheyRest;
        _lateFor = _lateFrom = _late * times;
        RaycastTarget = true;
        ShowButtons();
    }

    /// <summary>The player has been elsewhere since, and means what is there now.</summary>
    public void TakePresses()
    {
        RaycastTarget = false;
        ShowButtons();
    }

    protected override void OnUpdate()
    {
        if (Mouse.Delta != default && IsNear(Mouse.Position))
            _movedAt = Clock.UnscaledTime;
        if (!RaycastTarget)
            return;
        if (_waitsForRest && IsTouched())
            _lateFor = _lateFrom;
        if ((_lateFor -= Math.Min(Clock.UnscaledDelta, _lateFrom / FewestPictures)) <= 0)
            RaycastTarget = false;
        ShowButtons();
    }

    void ShowButtons()
    {
        if (_buttons != null)
            _buttons.Alpha = RaycastTarget ? float.Lerp(1, Faint, _lateFor / _lateFrom) : 1;
    }

    bool IsTouched()
    {
        foreach (var touch in Touches.All)
        {
            if (IsHit(touch.Position))
                return true;
        }

        return false;
    }

    bool IsNear(Vector2 point)
    {
        var area = UiTransform!.ScreenRect;
        return Vector2.Distance(point, Vector2.Clamp(point, area.Min, area.Max)) <= _reach * area.Width / UiTransform.Rect.Width;
    }
}
