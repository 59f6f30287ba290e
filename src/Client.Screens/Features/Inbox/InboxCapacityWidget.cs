namespace Vantro.Orvex.Inbox;

/// <summary>How many reports there are, and how many are kept.</summary>
public class InboxCapacityWidget : Widget<CapacityContext>
{
    [Stored] TextLocalizer _countLabel;
    [Stored] TextLocalizer _capacityLabel;

    protected override void SetWidgetData()
    {
        _countLabel.SetTextParameters(m_context.Contents.Count);
        _capacityLabel.SetTextParameters(m_context.Capacity);
    }
}
