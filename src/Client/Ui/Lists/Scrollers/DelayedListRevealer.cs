using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Lets the views of a list appear one after the other, and the first ones of a grid fly to their places.</summary>
public class DelayedListRevealer
{
    [Stored] bool _isEnabled;

    /// <summary>In seconds, like all times here.</summary>
    [Stored] float _delayBetweenItems = 0.25f;
    [Stored] float _initialDelay;
    [Stored] Curve _acceleration = Curve.Line(0, 0, 1, 1);
    [Stored] Vector2 _tweenOrigin;
    [Stored] float _tweenDuration;

    int _variableCount;
    Routine? _revealRoutine;

    public bool IsEnabled => _isEnabled;

    /// <summary>Whether views fly in until everything is revealed.</summary>
    public bool VariableReveal { get; private set; }

    public void Init(int variableRevealCount)
    {
        _variableCount = variableRevealCount;
        VariableReveal = variableRevealCount > 0;
    }

    public void Start(Behaviour behaviour, IList<IBaseVisibilityHandler> items, int startIndex, int endIndex)
    {
        if (_isEnabled && behaviour.IsActiveAndEnabled)
            behaviour.SafeStartCoroutine(Reveal(items, startIndex, endIndex), ref _revealRoutine);
    }

    public void Reset(List<IBaseVisibilityHandler>? items) => items?.ForEach(static item => item.Hide());

    /// <param name="listIndex">Its place in the list decides whether and when it flies.</param>
    public void TweenItem(Vector2 position, RectTransform view, float listIndex)
    {
        // It may still fly for the list before, in which it had another place.
        Tweens.Kill(view);
        if (!VariableReveal || listIndex >= _variableCount)
        {
            view.AnchoredPosition = position;
            return;
        }

        view.AnchoredPosition = _tweenOrigin;
        Tweens.Sequence().Wait(_tweenDuration * listIndex).Append(Tweens.Move(view, position, _tweenDuration).With(_acceleration)).EndsWith(view);
    }

    IEnumerator Reveal(IList<IBaseVisibilityHandler> items, int startIndex, int endIndex)
    {
        yield return _initialDelay;
        var next = Clock.Time;
        for (var i = startIndex; i < endIndex; i++)
        {
            items[i].Show();
            next += i < _variableCount ? _tweenDuration : _delayBetweenItems;
            // Several may be due in one frame.
            if (next > Clock.Time)
                yield return (float)(next - Clock.Time);
        }

        VariableReveal = false;
    }
}
