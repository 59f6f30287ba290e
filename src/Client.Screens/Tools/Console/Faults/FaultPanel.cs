/*
 * Turns the text of a few input fields into the settings that make requests fail on purpose.
 * Change runs when the panel is enabled and on later calls; it writes the whole form into the one
 * shared ErrorRequestDispatcherSettings instance, then builds the note from those settings, so the
 * note tells what was stored and not what was typed.
 */
using System;
using System.Globalization;
using static Vantro.Networking.Core.ErrorRequestDispatcherSettings;

namespace Vantro.Client.Tools;

/// <summary>Says which requests get an error in place of an answer, and which one.</summary>
public sealed class FaultPanel : Behaviour
{
    [Stored] Toggle _fails;
    [Stored] TextField _addresses;
    [Stored] TextField _code;
    [Stored] TextField _category;
    [Stored] TextField _delay;
    [Stored] Label _note;

    static string Error => $" after {ErrorRequestDispatcherSettings.Instance.Delay} s, with the code {ErrorRequestDispatcherSettings.Instance.ErrorCode} of the kind \"{ErrorRequestDispatcherSettings.Instance.ErrorCategory}\"";

    protected override void OnEnabled() => Change();

    /// <summary>While the window is closed it goes on: a screen may lie where it was.</summary>
    public void Change()
    {
        var settings = ErrorRequestDispatcherSettings.Instance;
        settings.UrlContains = _addresses.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        // With the switch on, "a b" gives two addresses and Some, while a blank field gives an
        // empty array and All. With it off, the addresses are stored but the mode is None.
        settings.Mode = !_fails.IsOn ? ErrorMode.None : settings.UrlContains.Length == 0 ? ErrorMode.All : ErrorMode.Some;
        // Text that doesn't parse, blank included, becomes 0.
        settings.ErrorCode = int.TryParse(_code.Text, CultureInfo.InvariantCulture, out var code) ? code : 0;
        settings.ErrorCategory = _category.Text;
        settings.Delay = float.TryParse(_delay.Text, CultureInfo.InvariantCulture, out var delay) ? delay : 0;
        _note.Text = settings.Mode switch
        {
            ErrorMode.None => "Each request goes to its server.",
            _ when settings.ErrorCategory == "" => "Nothing fails without a kind of error.",
            ErrorMode.All => $"Every request fails{Error}.",
            _ => $"Requests to {string.Join(" or ", settings.UrlContains)} fail{Error}."
        };
    }
}
