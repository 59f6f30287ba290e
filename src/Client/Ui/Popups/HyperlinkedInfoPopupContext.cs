using System;

namespace Vantro.Client.UI;

/// <summary>Words with links, which the feature follows itself.</summary>
public class HyperlinkedInfoPopupContext : GenericInfoPopupContext
{
    Action<string> _linkClickedEventDelegates;

    public event Action<string> LinkClickedEvent
    {
        add => _linkClickedEventDelegates = _linkClickedEventDelegates - value + value;
        remove => _linkClickedEventDelegates -= value;
    }

    public void LinkClicked(string link) => TriggerLinkClickedEventEvent(link);

    public void TriggerLinkClickedEventEvent(string link) => _linkClickedEventDelegates?.Invoke(link);
}
