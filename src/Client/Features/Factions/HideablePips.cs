using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Badges that the player can send away for a day. The choices of the account remember since when.</summary>
public abstract class HideablePips : PipTypeManager
{
    public const int PipsCooldownTimeHours = 24;
    public const string DateTimeFormat = "MM/dd/yyyy HH:mm:ss";

    const int CooldownSeconds = PipsCooldownTimeHours * 3600;

    /// <summary>Then the day is over for certain.</summary>
    const int SpareSeconds = 10;

    static DateTime Now => Clock.Source.GetLocalNow().DateTime;
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    public virtual void TryClearPipsForType(PipType pipType, bool force)
    {
        if (force)
            DismissPipsForType(pipType);
    }

    public virtual void DismissPipsForType(PipType pipType)
    {
        var name = "";
        GetPrefsNameForType(pipType, ref name);
        SaveHideTime(name);
        CountdownForCategory(pipType, CooldownSeconds);
    }

    public virtual void GetPrefsNameForType(PipType pipType, ref string prefsName) => prefsName = "";

    protected static void SaveHideTime(string prefsName)
    {
        if (Prefs.IsLoaded)
            Prefs.SetString(prefsName, Now.ToString(DateTimeFormat, CultureInfo.InvariantCulture), true);
    }

    /// <returns>How many seconds ago, at least one; 0 for never. It may lie ahead when the clock was put back.</returns>
    protected static int ParseHideTime(string prefsName) =>
        Prefs.IsLoaded && Prefs.GetString(prefsName, "", false) is { Length: > 0 } text
        && DateTime.TryParseExact(text, DateTimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var since)
            ? (int)(Now - since).TotalSeconds is var ago and not 0 ? ago : 1 : 0;

    protected static void CountdownForCategory(PipType pipType, int delay)
    {
        if (Hub.PipManager.PipScheduler != null)
            Hub.PipManager.PipScheduler.StartCountdownForCategory(pipType, delay + SpareSeconds);
        else
            Debug.LogError("PipScheduler does not exist");
    }

    /// <param name="gameSessionStart">Also plans when the hidden ones come back.</param>
    protected void CheckCanCountPips(Dictionary<PipType, bool> canCountPipTypes, bool gameSessionStart)
    {
        foreach (var type in canCountPipTypes.Keys.ToList())
        {
            var name = "";
            GetPrefsNameForType(type, ref name);
            var elapsed = ParseHideTime(name);
            canCountPipTypes[type] = elapsed is 0 or >= CooldownSeconds or <= -CooldownSeconds;
            if (!canCountPipTypes[type] && gameSessionStart)
                CountdownForCategory(type, Math.Max(0, CooldownSeconds - elapsed));
        }
    }
}
