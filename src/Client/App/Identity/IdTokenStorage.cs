using System;
using System.Globalization;

namespace Halvane.Identity;

/// <summary>Keeps the token of the last sign-in, encrypted, for as long as the browser may remember it too.</summary>
public static class IdTokenStorage
{
    public static readonly string IdTokenKey = "HalvaneId.IdToken";
    public static readonly string IdTokenTimeKey = "HalvaneId.IdTokenTime";

    public static DateTime? OverrideCurrentTime { get; set; }
    public static DateTime CurrentTime => OverrideCurrentTime ?? Now;

    /// <summary>Knows its zone, which the stored text names.</summary>
    static DateTime Now => Clock.Source.GetLocalNow().LocalDateTime;

    public static string? IdToken
    {
        get
        {
            if (!Preferences.Has(IdTokenKey) || !Preferences.Has(IdTokenTimeKey))
                return null;
            // An hour of summer time is no hour.
            var age = CurrentTime.ToUniversalTime() - DateTimePrefsStorage.GetDateTime(IdTokenTimeKey, DateTime.MinValue).ToUniversalTime();
            return age.TotalSeconds > HalvaneIdConfig.AuthBrowserSessionDurationSeconds ? null : SecretStore.Reveal(Preferences.GetText(IdTokenKey));
        }
        set
        {
            Preferences.SaveTogether(() =>
            {
                if (value == null)
                {
                    Preferences.Delete(IdTokenKey);
                    Preferences.Delete(IdTokenTimeKey);
                    return;
                }
                Preferences.SetText(IdTokenKey, SecretStore.Protect(value));
                DateTimePrefsStorage.SetDateTime(IdTokenTimeKey, Now);
            });
        }
    }
}

public static class DateTimePrefsStorage
{
    const string RoundTrip = "O";

    public static void SetDateTime(string key, DateTime val) => Preferences.SetText(key, val.ToString(RoundTrip, CultureInfo.InvariantCulture));

    public static DateTime GetDateTime(string key, DateTime defaultVal) =>
        DateTime.TryParseExact(Preferences.GetText(key), RoundTrip, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var value) ? value : defaultVal;
}

public static class HalvaneId
{
    public static bool IsLoggedIn => IdTokenStorage.IdToken != null;
}
