using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Text;
using Google.Protobuf;

namespace Vantro.Orvex.PersistentPrefs;

/// <summary>The player's preferences by the hash of their keys. A value doesn't say its type: it is read as it was written.</summary>
public sealed partial class PersistentPrefsData
{
    /// <summary>Something has changed since the last save.</summary>
    public bool IsDirty { get; set; }

    /// <summary>Takes over newer values, to be saved with the others.</summary>
    public void Adopt(IEnumerable<PersistentPref> newer)
    {
        foreach (PersistentPref preference in newer)
        {
            if (Preferences.FirstOrDefault(other => other.Key == preference.Key) is { } old)
                Preferences.Remove(old);
            Preferences.Add(preference.Clone());
            IsDirty = true;
        }
    }

    /// <param name="hash">Of the key.</param>
    public ByteString? DataOf(long hash) => Preferences.FirstOrDefault(preference => preference.Key == hash)?.Data;

    /// <summary>Also finds what has no value, such as an empty text or what was deleted.</summary>
    public bool TryGetPreference(string key, [NotNullWhen(true)] out PersistentPref? preference)
    {
        long hash = TwoLaneHash.Of(key);
        return (preference = Preferences.FirstOrDefault(other => other.Key == hash)) != null;
    }

    public PersistentPref AddKey(string key)
    {
        var preference = new PersistentPref { Key = TwoLaneHash.Of(key) };
        Preferences.Add(preference);
        IsDirty = true;
        return preference;
    }

    public bool HasKey(string key) => TryGetPreference(key, out PersistentPref? preference) && !preference.Data.IsEmpty;

    /// <summary>What stays of it has no value and reads as the default: so other devices hear that it is gone.</summary>
    public bool DeleteKey(string key) => Store(key, [], true);

    public int GetInt(string key, int defaultValue, bool shouldAddKey) => Get(key, defaultValue, shouldAddKey, SetInt,
        data => Try(() => BinaryPrimitives.ReadInt32LittleEndian(data.Span), defaultValue, "GetInt - Failed to convert bytes to an int"));

    public float GetFloat(string key, float defaultValue, bool shouldAddKey) => Get(key, defaultValue, shouldAddKey, SetFloat,
        data => Try(() => BinaryPrimitives.ReadSingleLittleEndian(data.Span), defaultValue, "GetFloat - Failed to convert bytes to a float"));

    public string GetString(string key, string? defaultValue, bool shouldAddKey) =>
        Get(key, defaultValue ?? "", shouldAddKey, SetString, static data => data.ToStringUtf8());

    public List<string> GetStringList(string key, bool shouldAddKey) => Get(key, new List<string>(), shouldAddKey, SetStringList, data =>
        Try(() => StringListPrefsData.Parser.ParseFrom(data).List.ToList(), new List<string>(), "GetStringList - Failed to convert bytes to a StringListPrefsData"));

    /// <summary>All of these tell whether that is another value than before.</summary>
    public bool SetInt(string key, int value, bool shouldAddKey)
    {
        var data = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(data, value);
        return Store(key, data, shouldAddKey);
    }

    public bool SetFloat(string key, float value, bool shouldAddKey) => SetInt(key, BitConverter.SingleToInt32Bits(value), shouldAddKey);

    public bool SetString(string key, string? value, bool shouldAddKey) => Store(key, Encoding.UTF8.GetBytes(value ?? ""), shouldAddKey);

    public bool SetStringList(string key, List<string>? value, bool shouldAddKey) =>
        Store(key, new StringListPrefsData { List = { value ?? [] } }.ToByteArray(), shouldAddKey);

    T Get<T>(string key, T defaultValue, bool shouldAddKey, Func<string, T, bool, bool> set, Func<ByteString, T> read)
    {
        if (TryGetPreference(key, out PersistentPref? preference))
            return preference.Data.IsEmpty ? defaultValue : read(preference.Data);
        if (shouldAddKey)
            set(key, defaultValue, true);
        return defaultValue;
    }

    static T Try<T>(Func<T> read, T defaultValue, string failure)
    {
        try
        {
            return read();
        }
        catch (Exception exception) when (exception is ArgumentException or InvalidProtocolBufferException)
        {
            Debug.LogErrorFormat($"PersistentPrefsData: {failure}: {{0}}", exception.Message);
            return defaultValue;
        }
    }

    bool Store(string key, byte[] data, bool shouldAddKey)
    {
        ByteString stored = ByteString.CopyFrom(data);
        if (TryGetPreference(key, out PersistentPref? preference) ? preference.Data == stored : !shouldAddKey)
            return false;
        preference ??= AddKey(key);
        preference.Data = stored;
        return IsDirty = true;
    }
}
