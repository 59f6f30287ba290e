/*
 * Keeps the player's two switches for greetings in the persistent preferences, along with the time
 * from which somebody without greetings may be told so again. Both switches go through Read and
 * Write, so they share one default and one way to report a change.
 */
using System;
using System.Globalization;

namespace Vantro.Orvex.HailingFrequencies;

// What the player decides; it goes along to other devices.
public partial class HailingFrequenciesManager
{
    const string SendAndReceiveEnabledKey = "hailing_frequencies_send_receive_enabled";
    const string ShowPopupOnTapAndHoldKey = "hailing_frequencies_show_popup_on_tap_and_hold";

    const string NoItemsMessageNextShowTimeKey = "hailing_frequencies_no_items_message_next_show_time";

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

    static DateTime PopupNoItemsMessageNextShowTime
    {
        // An unset key reads as 0, which is 1970, and unreadable text gives MinValue; either way
        // the time has passed and the message may show.
        get => long.TryParse(Prefs.GetString(NoItemsMessageNextShowTimeKey, "0", false), CultureInfo.InvariantCulture, out var seconds)
            ? DateTime.UnixEpoch.AddSeconds(seconds) : DateTime.MinValue;
        // Fractions of a second are dropped. A value of unspecified kind would be taken as local
        // time.
        set => Prefs.SetString(NoItemsMessageNextShowTimeKey, new DateTimeOffset(value).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture), true);
    }

    /// <summary>
    /// A switch that was never stored counts as on.
    /// </summary>
    static bool Read(string key) => Prefs.GetBool(key, true, false);

    static void Write(string key, bool isOn, string button)
    {
        // Setting the present value again neither stores nor reports a tap.
        if (isOn == Read(key))
            return;
        Prefs.SetBool(key, isOn, true);
        AnalyticsSystem.PostTap("hailing_frequencies_settings", button + (isOn ? "on" : "off"));
    }
}
