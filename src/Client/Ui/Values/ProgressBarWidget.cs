namespace Vantro.Client.UI;

/// <summary>Shows how far something is.</summary>
public class ProgressBarWidget : LerpingWidget<IProgressData, ProgressDataLerper>
{
    /// <summary>A handler is held once.</summary>
    public HubEvent<ProgressBarWidget> LerpStartedEvent;

    /// <inheritdoc cref="LerpStartedEvent"/>
    public HubEvent<ProgressBarWidget> LerpCompletedEvent;

    /// <summary>The bits under which the context tells of a new minimum, maximum or current value.</summary>
    protected int ValuesMask => m_context.RemapReactiveFlag(ProgressDataReactiveFlags.MinValue) |
                                m_context.RemapReactiveFlag(ProgressDataReactiveFlags.CurrentValue) |
                                m_context.RemapReactiveFlag(ProgressDataReactiveFlags.MaxValue);
}
