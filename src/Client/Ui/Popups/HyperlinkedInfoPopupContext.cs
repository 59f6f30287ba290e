namespace Vantro.Client.UI;

/// <summary>Words with links, which the feature follows itself.</summary>
public class HyperlinkedInfoPopupContext : GenericInfoPopupContext
{
    public HubEvent<string> LinkClickedEvent;

    public void LinkClicked(string link) => TriggerLinkClickedEventEvent(link);

    public void TriggerLinkClickedEventEvent(string link) => LinkClickedEvent.Raise(link);
}
