using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text.Json;

namespace Vantro.Engine;

/// <summary>Small values that outlast the program, in one file of the data folder. Written by <see cref="Save"/> and at the end.</summary>
public static class Preferences
{
    private static readonly object Gate = new();
    private static Dictionary<string, string>? values;
    private static string? folder;
    private static bool changed;

    private static string FilePath => Path.Combine(AppInfo.DataFolder, "preferences.json");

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
            changed |= Values().Remove(key);
        }
    }

    public static void DeleteAll()
    {
        lock (Gate)
        {
            Values().Clear();
            changed = true;
        }
    }

    public static void Save()
    {
        lock (Gate)
        {
            if (!changed || values is null)
            {
                return;
            }

            Directory.CreateDirectory(folder!);
            var path = Path.Combine(folder!, "preferences.json");
            File.WriteAllText(path + ".new", JsonSerializer.Serialize(values));
            File.Move(path + ".new", path, overwrite: true);
            changed = false;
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
            Values()[key] = value;
            changed = true;
        }
    }

    private static Dictionary<string, string> Values()
    {
        if (values is not null && folder == AppInfo.DataFolder)
        {
            return values;
        }

        folder = AppInfo.DataFolder;
        changed = false;
        try
        {
            return values = File.Exists(FilePath)
                ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(FilePath)) ?? []
                : [];
        }
        catch (JsonException e)
        {
            // A damaged file is put aside, not overwritten.
            File.Move(FilePath, FilePath + ".damaged", overwrite: true);
            Log.Error($"The preferences could not be read and start empty: {e.Message}");
            return values = [];
        }
    }
}
