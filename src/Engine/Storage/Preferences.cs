using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Vantro.Engine;

/// <summary>
/// Small values that outlast the program, in one file of the data folder. Written by <see cref="Save"/>, at the end, and by themselves soon after a
/// change: a program that is killed loses no more than the last moment.
/// </summary>
public static class Preferences
{
    /// <summary>Stands among the values in the file, and nowhere else.</summary>
    private const string Checksum = "checksum of this file";

    /// <summary>Seconds from a change until it is written. Others often follow it.</summary>
    private const double Moment = 1;

    private static readonly object Gate = new();

    /// <summary>One writes the file at a time. Whoever has the gate doesn't wait for this.</summary>
    private static readonly object Writing = new();
    private static Dictionary<string, string>? values;
    private static string? folder;
    private static bool changed;
    private static bool isFresh;
    private static double waited;

    /// <summary>The last try to write has failed, and was told.</summary>
    private static bool isFailing;
    private static int groups;

    public static bool Has(string key) => Read(key) is not null;

    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(Read(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var v) ? v : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(Read(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var v) ? v : fallback;

    public static string GetText(string key, string fallback = "") => Read(key) ?? fallback;

    public static void SetInt(string key, int value) => Write(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => Write(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void SetText(string key, string value) => Write(key, value);

    public static void Delete(string key)
    {
        lock (Gate)
        {
            if (Values().Remove(key))
            {
                NoteChange();
            }
        }
    }

    public static void DeleteAll()
    {
        lock (Gate)
        {
            Values().Clear();
            NoteChange();
        }
    }

    /// <returns>Whether the disk has all of them.</returns>
    public static bool Save()
    {
        lock (Gate)
        {
            if (groups > 0)
            {
                return !changed;
            }
        }

        lock (Writing)
        {
            Dictionary<string, string> written;
            string there;
            lock (Gate)
            {
                if (!changed || values is null)
                {
                    return !changed;
                }

                (written, there, changed, isFresh) = (new(values) { [Checksum] = ChecksumOf(values) }, folder!, false, false);
            }

            try
            {
                Directory.CreateDirectory(there);
                KeptFile.Write(FileIn(there), JsonSerializer.SerializeToUtf8Bytes(written));
                isFailing = false;
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A disk can be full. The game goes on, and tries again a moment later.
                if (!isFailing)
                {
                    Log.Error($"The preferences can't be saved: {e.Message}");
                }

                lock (Gate)
                {
                    isFailing = there == folder;
                    (changed, isFresh) = (changed || isFailing, isFresh || isFailing);
                }

                return false;
            }
        }
    }

    /// <summary>Values that only make sense together: they reach the disk in one piece, or not at all.</summary>
    /// <returns>Whether they are there. What is part of a larger group waits for it, and its answer counts.</returns>
    public static bool SaveTogether(Action write)
    {
        lock (Gate)
        {
            groups++;
            try
            {
                write();
            }
            finally
            {
                groups--;
            }

            if (groups > 0)
            {
                return true;
            }
        }

        return Save();
    }

    /// <summary>In each frame. The disk is slower than a picture may take, so a worker waits for it.</summary>
    internal static void Step()
    {
        waited = isFresh ? waited + Clock.UnscaledDelta : 0;
        if (waited >= Moment)
        {
            (isFresh, waited) = (false, 0);
            Activity.RunUnseen("the preferences", static () => Save());
        }
    }

    /// <summary>Writes them; whoever asks next reads the file. What the disk refuses stays, for the next session of this process to try again.</summary>
    internal static void Close()
    {
        Save();
        lock (Gate)
        {
            values = changed ? values : null;
        }
    }

    private static string? Read(string key)
    {
        lock (Gate)
        {
            return Values().GetValueOrDefault(key);
        }
    }

    private static void Write(string key, string value)
    {
        lock (Gate)
        {
            // Writing the file takes as long as several pictures.
            if (Values().GetValueOrDefault(key) != value)
            {
                Values()[key] = value;
                NoteChange();
            }
        }
    }

    private static void NoteChange() => changed = isFresh = true;

    private static Dictionary<string, string> Values()
    {
        if (values is not null && folder == AppInfo.DataFolder)
        {
            return values;
        }

        folder = AppInfo.DataFolder;
        changed = isFresh = isFailing = false;
        return values = KeptFile.Read(FileIn(folder), Parse) ?? [];
    }

    private static string ChecksumOf(Dictionary<string, string> read)
    {
        var all = string.Join('\n', read.OrderBy(static value => value.Key, StringComparer.Ordinal).Select(static value => $"{value.Key}={value.Value}"));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)).AsSpan(0, 8));
    }

    private static string FileIn(string folder) => Path.Combine(folder, "preferences.json");

    /// <summary>One letter that has changed would make another account of the player's; the file's twin has the right one.</summary>
    private static Dictionary<string, string>? Parse(byte[] json)
    {
        try
        {
            var read = JsonSerializer.Deserialize<Dictionary<string, string>>(json);
            return read is null || (read.Remove(Checksum, out var checksum) && checksum != ChecksumOf(read)) ? null : read;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
