/*
 * Moves the alpha of a label's canvas group from one value to another. Set the label, call Start,
 * then Update once a frame until IsDone; Reset lets go of the label. State is only kept here and
 * doesn't affect the fade.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Systems;

/// <summary>Fades one label at a time, and is used again for others.</summary>
public class CanvasGroupAlphaTween
{
    CanvasGroup? _canvasGroup;
    [AllowNull] Widget _targetWidget;
    float _from;
    float _to;
    float _duration;
    float _time;

    public CanvasGroupAlphaTweenState State { get; set; }

    [AllowNull]
    public Widget TargetWidget
    {
        get => _targetWidget;
        // Forgets the old label's group, so that the getter looks up the new one.
        set => (_targetWidget, _canvasGroup) = (value, null);
    }

    /// <summary>Null without a label, or for one that can't be faded.</summary>
    public CanvasGroup? CanvasGroup
    {
        get
        {
            if (_canvasGroup == null && _targetWidget != null)
                _canvasGroup = _targetWidget.GetComponent<CanvasGroup>();
            return _canvasGroup;
        }
    }

    public bool IsDone => _time >= _duration;

    public void Start(float from, float to, float duration) => (_from, _to, _duration, _time) = (from, to, duration, 0);

    public void Reset()
    {
        TargetWidget = null;
        State = CanvasGroupAlphaTweenState.None;
    }

    public void Update()
    {
        _time += Clock.Delta;
        // From 0 to 1 in 0.2 seconds, alpha is 0.25 after 0.05. Min stops a long frame from
        // overshooting.
        if (CanvasGroup != null)
            CanvasGroup.Alpha = _duration > 0 ? float.Lerp(_from, _to, Math.Min(1, _time / _duration)) : _to;
    }
}
