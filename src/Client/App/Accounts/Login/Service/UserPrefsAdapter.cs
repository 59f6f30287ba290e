/*
 * Puts the IUserPrefsAdapter calls through to Preferences, wrapping single writes and deletes in
 * SaveTogether, and keeps a list of texts as one text joined by a separator.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Engine.Login;

public class UserPrefsAdapter : IUserPrefsAdapter
{
    const string SEPARATOR = "~:::~";

    public string GetString(string key, string defaultValue) => Preferences.GetText(key, defaultValue);

    public int GetInt(string key, int defaultValue) => Preferences.GetInt(key, defaultValue);

    public IList<string>? GetStringList(string key)
    {
        string[] entries = Preferences.GetText(key).Split(SEPARATOR, StringSplitOptions.RemoveEmptyEntries);
        // Empty entries are dropped, so a list saved empty, or with only empty texts, comes back
        // as null; otherwise the caller gets a list of its own to change.
        return entries.Length == 0 ? null : new List<string>(entries);
    }

    public void SetString(string key, string value) => Preferences.SaveTogether(() => Preferences.SetText(key, value ?? ""));

    public void SetInt(string key, int value) => Preferences.SaveTogether(() => Preferences.SetInt(key, value));

    /// <summary>
    /// Entries must not contain the separator, or they come back split.
    /// </summary>
    public void SetStringList(string key, IList<string> value) => SetString(key, string.Join(SEPARATOR, value));

    public bool HasKey(string key) => Preferences.Has(key);

    public void DeleteKey(string key) => Preferences.SaveTogether(() => Preferences.Delete(key));

    /// <summary>Deletes without saving at once.</summary>
    public void DeleteAll() => Preferences.DeleteAll();
}
