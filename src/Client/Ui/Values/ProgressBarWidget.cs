using System;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.UI;

/// <summary>Shows how far something is.</summary>
public class ProgressBarWidget : LerpingWidget<IProgressData, ProgressDataLerper>
{
    protected Action<ProgressBarWidget> _lerpStartedEventDelegates;
    protected Action<ProgressBarWidget> _lerpCompletedEventDelegates;

    /// <summary>A handler is held once.</summary>
    public event Action<ProgressBarWidget> LerpStartedEvent
    {
        add => _lerpStartedEventDelegates = _lerpStartedEventDelegates - value + value;
        remove => _lerpStartedEventDelegates -= value;
    }

    /// <inheritdoc cref="LerpStartedEvent"/>
    public event Action<ProgressBarWidget> LerpCompletedEvent
    {
        add => _lerpCompletedEventDelegates = _lerpCompletedEventDelegates - value + value;
        remove => _lerpCompletedEventDelegates -= value;
    }

    /// <summary>The bits under which the context tells of a new minimum, maximum or current value.</summary>
    protected int ValuesMask => m_context.RemapReactiveFlag(ProgressDataReactiveFlags.MinValue) |
                                m_context.RemapReactiveFlag(ProgressDataReactiveFlags.CurrentValue) |
                                m_context.RemapReactiveFlag(ProgressDataReactiveFlags.MaxValue);
}
