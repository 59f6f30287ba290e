using System;

namespace Vantro.Client.UI;

/// <summary>A duration in its two largest units.</summary>
public class TimeDisplayWidget : Widget<TimeSpan>
{
    [Stored] Label _textLabel;

    protected override void SetWidgetData() => _textLabel.Text = LocaleUtilities.LocalizeTimeToTwoDegrees((long)m_context.TotalMilliseconds);
}
