namespace Vantro.Orvex.OfficerPresets;

/// <summary>A part of a group of which one at most is selected.</summary>
public interface IFocusState;

/// <summary>Joins such a group: whoever is in it hears when another one changes.</summary>
public class FocusStateSettings : SettingsAsset
{
    public HubEvent<IFocusState> OnFocusChangedEvent;

    public void TriggerFocusStateChange(IFocusState focusState) => OnFocusChangedEvent.Raise(focusState);
}
