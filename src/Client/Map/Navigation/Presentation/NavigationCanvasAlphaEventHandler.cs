#nullable disable
using System;
using System.Collections;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Navigation;

/// <summary>Fades a part of the interface in and out. One in a pool changes at once.</summary>
public class NavigationCanvasAlphaEventHandler : BaseNavigationEventHandler, INavigationPoolingState
{
    const float LongestStartDelay = 0.1f;
    const float Seen = 0.01f;

    [Stored] CanvasGroup _canvasGroup;

    /// <summary>A system that steps all fades; without it each has a routine of its own.</summary>
    [Stored(Optional = true)] NavigationCanvasAlphaEventHandlerSet _alphaHandlerSet;
    [Stored] float _tweenDuration = 0.4f;

    // So that many don't begin in one frame.
    readonly float _startDelay = Random.Shared.NextSingle() * LongestStartDelay;

    Routine _routine;
    bool _tweening;
    bool _isPooled;

    public float LastUpdatedTime { get; set; }
    public float CurrentValue { get; set; }
    public float TargetValue { get; set; }

    /// <summary>How opaque it is when it is shown.</summary>
    public float ActiveTargetValue { get; private set; } = 1;

    protected override void OnStarted()
    {
        base.OnStarted();
        Show(CurrentValue);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        LeaveSet();
    }

    public void PoolingStateChanged(bool isActive) => _isPooled = !isActive;

    public void UpdateActiveAlphaAndEvaluate(float alpha)
    {
        ActiveTargetValue = alpha;
        Evaluate();
    }

    public override void Evaluate()
    {
        TargetValue = AreAllHandlersVisible ? ActiveTargetValue : 0;
        if (_isPooled)
        {
            UpdateTween(float.MaxValue);
        }
        else if (CurrentValue == TargetValue)
        {
        }
        else if (_alphaHandlerSet == null)
        {
            _routine ??= StartRoutine(Fade());
        }
        else if (!_tweening)
        {
            _tweening = true;
            _alphaHandlerSet.Add(this);
        }
    }

    /// <param name="time">Now, in seconds of the game's time; the largest number ends the fade.</param>
    public void UpdateTween(float time)
    {
        var step = _tweenDuration > 0 ? (time - LastUpdatedTime) / _tweenDuration : 1;
        LastUpdatedTime = time;
        Show(Vectors.MoveTowards(CurrentValue, TargetValue, MathF.Max(step, 0)));
        if (CurrentValue == TargetValue)
            LeaveSet();
    }

    protected override void OnDisabled() => _routine = null;

    void Show(float alpha)
    {
        CurrentValue = _canvasGroup.Alpha = alpha;
        IsVisible = _canvasGroup.Interactable = _canvasGroup.BlocksRaycasts = alpha > Seen;
    }

    void LeaveSet()
    {
        if (!_tweening)
            return;

        _tweening = false;
        _alphaHandlerSet.Remove(this);
    }

    IEnumerator Fade()
    {
        yield return _startDelay;
        LastUpdatedTime = (float)Clock.Time;
        while (CurrentValue != TargetValue)
        {
            UpdateTween((float)Clock.Time);
            yield return null;
        }

        _routine = null;
    }
}
