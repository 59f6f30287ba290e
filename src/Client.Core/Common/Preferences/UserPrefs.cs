using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>
/// The preferences of the device and, under keys that begin with the account's id, of each player. Tells listeners
/// what changed when it saves.
/// </summary>
public class UserPrefs
{
    const string KNOWN_ACCOUNTS_KEY = "known_accounts";
    const string SEPARATOR = "~:::~";

    static readonly List<string> _keysThatChanged = new();
    static string? _userkey;

    public static HubEvent<string> OnPlayerPrefChangedEvent;
    public static HubEvent OnAccountChangedEvent;

    public static bool HasUserKey => _userkey != null;

    /// <summary>Until somebody has signed in there is no player, and nobody's preferences.</summary>
    internal static void Forget()
    {
        (OnPlayerPrefChangedEvent, OnAccountChangedEvent, _userkey) = (default, default, null);
        _keysThatChanged.Clear();
    }

    /// <summary>The key as it is stored. Unlike the other operations it doesn't ask for an account.</summary>
    public static string GetKey(string key, bool addUserKey) => addUserKey ? _userkey + key : key;

    public static void ChangeCurrentAccount(string currentAccountId)
    {
        _userkey = currentAccountId + ":";
        var accounts = GetKnownAccountIds() ?? new List<string>();
        if (!accounts.Contains(currentAccountId))
        {
            accounts.Add(currentAccountId);
            SaveKnownAccountIds(accounts);
        }

        OnAccountChangedEvent.Raise();
    }

    public static List<string>? GetKnownAccountIds() => GetStringList(KNOWN_ACCOUNTS_KEY, false);
    public static void SaveKnownAccountIds(List<string> accounts) => SaveStringList(KNOWN_ACCOUNTS_KEY, accounts, false);

    /// <summary>Counts as a change: whoever asks for a key is about to use it.</summary>
    public static bool HasKey(string key, bool addUserKey) => Preferences.Has(Changing(key, addUserKey));

    public static void DeleteKey(string key, bool addUserKey) => Preferences.Delete(Changing(key, addUserKey));

    public static bool GetBool(string key, bool addUserKey) => GetBool(key, false, addUserKey);
    public static bool GetBool(string key, bool defaultValue, bool addUserKey) => GetInt(key, defaultValue ? 1 : 0, addUserKey) == 1;
    public static void SetBool(string key, bool value, bool addUserKey) => SetInt(key, value ? 1 : 0, addUserKey);

    public static int GetInt(string key, bool addUserKey) => GetInt(key, 0, addUserKey);
    public static int GetInt(string key, int defaultValue, bool addUserKey) => Preferences.GetInt(StoreKey(key, addUserKey), defaultValue);
    public static void SetInt(string key, int value, bool addUserKey) => Preferences.SetInt(Changing(key, addUserKey), value);

    public static float GetFloat(string key, bool addUserKey) => GetFloat(key, 0, addUserKey);
    public static float GetFloat(string key, float defaultValue, bool addUserKey) => Preferences.GetFloat(StoreKey(key, addUserKey), defaultValue);
    public static void SetFloat(string key, float value, bool addUserKey) => Preferences.SetFloat(Changing(key, addUserKey), value);

    public static string GetString(string key, bool addUserKey) => GetString(key, string.Empty, addUserKey);
    public static string GetString(string key, string defaultValue, bool addUserKey) => Preferences.GetText(StoreKey(key, addUserKey), defaultValue);
    public static void SetString(string key, string value, bool addUserKey) => Preferences.SetText(Changing(key, addUserKey), value);

    /// <summary>Null when there is none; an empty list and empty items are not kept.</summary>
    public static List<string>? GetStringList(string key, bool addUserKey) => Pieces(key, addUserKey) is { Length: > 0 } pieces ? [.. pieces] : null;

    public static void SaveStringList(string key, List<string> list, bool addUserKey) =>
        SetString(key, string.Join(SEPARATOR, list), addUserKey);

    /// <summary>Null when there is none.</summary>
    public static Dictionary<T1, T2>? GetDictionary<T1, T2>(string key, bool addUserKey) where T1 : notnull
    {
        if (Pieces(key, addUserKey) is not { } pieces)
            return null;

        var result = new Dictionary<T1, T2>();
        for (var i = 0; i + 1 < pieces.Length; i += 2)
            result[Read<T1>(pieces[i])] = Read<T2>(pieces[i + 1]);
        return result;
    }

    public static void SaveDictionary<T1, T2>(string key, Dictionary<T1, T2> dict, bool addUserKey) where T1 : notnull =>
        SetString(key, string.Concat(dict.Select(pair => Write(pair.Key) + SEPARATOR + Write(pair.Value) + SEPARATOR)), addUserKey);

    /// <summary>Names each changed key once. The values reach the disk by themselves within a second: no frame waits for that.</summary>
    public static void Save()
    {
        // Cleared first: what a listener changes waits for the next time, and one that fails makes nothing repeat.
        var changed = _keysThatChanged.ToArray();
        _keysThatChanged.Clear();
        foreach (var key in changed)
            OnPlayerPrefChangedEvent.Raise(key);
    }

    static string StoreKey(string key, bool addUserKey)
    {
        if (addUserKey && !HasUserKey)
            throw new InvalidOperationException("No UserKey Yet - Call ChangeCurrentAccount first");
        return GetKey(key, addUserKey);
    }

    static string Changing(string key, bool addUserKey)
    {
        var storeKey = StoreKey(key, addUserKey);
        if (!_keysThatChanged.Contains(key))
            _keysThatChanged.Add(key);
        return storeKey;
    }

    static string[]? Pieces(string key, bool addUserKey)
    {
        var text = GetString(key, addUserKey);
        return string.IsNullOrEmpty(text) ? null : text.Split(SEPARATOR, StringSplitOptions.RemoveEmptyEntries);
    }

    static T Read<T>(string text) => (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);

    static string? Write<T>(T value) => Convert.ToString(value, CultureInfo.InvariantCulture);
}
