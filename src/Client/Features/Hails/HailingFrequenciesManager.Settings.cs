using Vantro.Client.Core;

namespace Vantro.Orvex.HailingFrequencies;

// What the player decides; it follows him to his other devices.
public partial class HailingFrequenciesManager
{
    const string SendAndReceiveEnabledKey = "hailing_frequencies_send_receive_enabled";
    const string ShowPopupOnTapAndHoldKey = "hailing_frequencies_show_popup_on_tap_and_hold";

    public bool SendAndReceiveEnabled
    {
        get => Read(SendAndReceiveEnabledKey);
        set => Write(SendAndReceiveEnabledKey, value, "send_and_receive_");
    }

    /// <summary>Holding a ship of the fleet bar opens the greetings.</summary>
    public bool ShowPopupOnTapAndHold
    {
        get => Read(ShowPopupOnTapAndHoldKey);
        set => Write(ShowPopupOnTapAndHoldKey, value, "show_popup_on_tap_and_hold_");
    }

    static bool Read(string key) => PersistentPrefsManager.Instance.GetBool(key, true, false);

    static void Write(string key, bool isOn, string button)
    {
        if (isOn == Read(key))
            return;
        PersistentPrefsManager.Instance.SetBool(key, isOn, true);
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", "hailing_frequencies_settings", button + (isOn ? "on" : "off"));
    }
}
