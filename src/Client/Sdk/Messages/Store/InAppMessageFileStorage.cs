/*
 * Keeps the server's last answer and the display counts of its messages on disk, in one folder per
 * player. The answer is one file and each message has its own file of counts, so counts can change
 * without rewriting the answer. StoreInAppMessages writes on the caller's thread, while
 * StoreInAppMessageStats, Restore and Reset leave their disk work to backgroundWork. Restore joins
 * the two again, merging the counts into the messages before it calls back.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Newtonsoft.Json;

namespace Halvane.InAppMessaging.Provider;

public class InAppMessageFileStorage(UserIdProvider? userIdProvider, IBackgroundWork backgroundWork, IInAppMessageDeserializer inAppMessageDeserializer) : IInAppMessageFileStorage
{
    const string InApMessagesFile = "InAppMessagesContent";
    const string InAppMessagesStatsFolder = "InAppMessagesStats";
    const string Nobody = "EMPTY";

    static readonly string InAppMessagesFolder = Path.Combine("Sdk", "InAppMessages");

    readonly string _root = Path.Combine(AppInfo.DataFolder, InAppMessagesFolder);

    /// <summary>
    /// Worked out at each use, so a change of player leads to another folder at once. A null or
    /// empty id leads to the EMPTY folder.
    /// </summary>
    string PlayerFolder => Path.Combine(_root, userIdProvider?.UserId is { Length: > 0 } player ? NameOf(player) : Nobody);

    public void StoreInAppMessages(string inAppMessages) => Write(Path.Combine(PlayerFolder, InApMessagesFile), inAppMessages);

    /// <summary>
    /// Without a Frequency the text written is "null", which GetInAppMessageStats later takes as no
    /// counts.
    /// </summary>
    public void StoreInAppMessageStats(InAppMessage inAppMessage)
    {
        // Counts as they are now, and for whoever plays now.
        var (path, counts) = (StatsFileOf(inAppMessage), JsonConvert.SerializeObject(inAppMessage.Frequency?.Stats));
        backgroundWork.ScheduleBackgroundWork(() => Write(path, counts), null);
    }

    public void Restore(Action<List<InAppMessage>> callback) => backgroundWork.ScheduleBackgroundWork(() =>
    {
        var messages = inAppMessageDeserializer.GetInAppMessagesFromResponse(Read(Path.Combine(PlayerFolder, InApMessagesFile)));
        foreach (var message in messages)
        {
            if (GetInAppMessageStats(message) is { } counts)
                message.Frequency!.Stats.MergeState(counts);
        }

        callback(messages);
    }, null);

    /// <summary>
    /// Deletes the folders of all players, not just that of the current one.
    /// </summary>
    public void Reset() => backgroundWork.ScheduleBackgroundWork(() =>
    {
        if (Directory.Exists(_root))
            Directory.Delete(_root, recursive: true);
    }, null);

    public FrequencyState? GetInAppMessageStats(InAppMessage inAppMessage)
    {
        try
        {
            // Text can be valid JSON and still lack the windows list or hold null in it. Such
            // counts are treated as absent, so MergeState doesn't get them.
            return Read(StatsFileOf(inAppMessage)) is { } text && JsonConvert.DeserializeObject<FrequencyState>(text) is { windows: not null } counts
                && counts.windows.TrueForAll(static window => window != null) ? counts : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static string? Read(string path)
    {
        try
        {
            // A missing file is normal and gives null without a log entry; only a file that can't
            // be read is logged.
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogError("Failed to persist: " + e.Message);
            return null;
        }
    }

    static void Write(string path, string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZRLogger.LogError("Failed to persist: " + e.Message);
        }
    }

    /// <summary>Servers make these ids, which must not lead out of the folder.</summary>
    static string NameOf(string id)
    {
        var name = new StringBuilder();
        // Works on UTF-8 bytes, so "a/b" becomes "a%2fb", ".." becomes "%2e%2e" and "é" becomes
        // "%c3%a9". The percent sign is escaped too, so an id that already looks escaped can't be
        // mistaken for another.
        foreach (var letter in Encoding.UTF8.GetBytes(id))
        {
            if (char.IsAsciiLetterOrDigit((char)letter) || letter is (byte)'-' or (byte)'_')
                name.Append((char)letter);
            else
                name.Append('%').Append(letter.ToString("x2"));
        }

        return name.ToString();
    }

    string StatsFileOf(InAppMessage message) => Path.Combine(PlayerFolder, InAppMessagesStatsFolder, NameOf(message.Id));
}
