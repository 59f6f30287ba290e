/*
 * Ties PostEvent to the clicks of a button and names the event after the button if the content
 * gives no name.
 */
namespace Vantro.Client.Core;

/// <summary>Reports every click on its button.</summary>
public class AnalyticsPosterButton : AnalyticsPoster
{
    [Stored] Button _button;

    protected override void OnStarted()
    {
        _button.Clicked.Add(HandleButtonClick);
        if (string.IsNullOrEmpty(_buttonName))
            _buttonName = _button.Name;
        // Needed again, because OnCreated copied the button name before it was filled in here.
        InitFormattedParams();
    }

    void HandleButtonClick() => PostEvent();
}
