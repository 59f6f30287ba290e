using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Vantro.Orvex.Chat;

// What is said, and what was said before.
public partial class ChatManager
{
    const int PreviewMessageCount = 2;

    /// <summary>Lines of the player that the server hasn't taken yet, or has refused: these wait in their channel for another try.</summary>
    readonly List<Message> _unsentMessages = [.. Hub.Bequest.UnsentLines ?? []];

    /// <summary>The next session has them, too.</summary>
    internal IReadOnlyList<Message> UnsentMessages => _unsentMessages;

    /// <summary>The player's next line is known by this until the server has taken it.</summary>
    public int NextMessageNumber => Service?.NextMessageNumber ?? 0;

    /// <summary>The line as it was written, at once, and marked when the server refuses it; null before the player is in the game.</summary>
    public Message? SendMessage(string channelID, string text, CallbackContainer<string>? callback)
    {
        Message? message = null;
        var written = Service?.SendMessage(channelID, text, new CallbackContainer<string>(_ =>
        {
            if (message != null)
                _unsentMessages.Remove(message);
            callback?.OnSuccess?.Invoke(null!);
        }, error =>
        {
            if (message != null)
                message.HasFailed = true;
            callback?.OnError?.Invoke(error);
        }));
        if (written == null)
            return null;
        SetLastMessage(channelID, written);
        _unsentMessages.Add(message = ProcessMessageForCoordinate(written));
        return message;
    }

    /// <summary>What the server has taken after all isn't among them: only its answer was lost.</summary>
    public IEnumerable<Message> GetUnsentMessages(string channelID)
    {
        var taken = GetLastMessages(channelID, false);
        _unsentMessages.RemoveAll(message => message.HasFailed && message.ChannelID == channelID && taken.Exists(other => other.IsCopyOf(message)));
        return _unsentMessages.Where(message => message.ChannelID == channelID && message.SenderId == LocalPlayer.Profile?.UserId);
    }

    /// <summary>Whoever loses the connection finds his lines again. Their numbers begin anew, and would take the place of the next ones.</summary>
    void KeepUnsentMessages()
    {
        foreach (var message in _unsentMessages)
            (message.HasFailed, message.ClientMessageNo) = (true, 0);
    }

    public void ForgetUnsentMessage(Message message) => _unsentMessages.Remove(message);

    /// <summary>What this device knows of a channel, the latest first.</summary>
    /// <param name="addLiveOpsMessages">With what the game itself has announced.</param>
    public List<Message> GetLastMessages(string channelID, bool addLiveOpsMessages)
    {
        List<Message>? messages = null;
        TryGetLastMessages(channelID, addLiveOpsMessages, ref messages, false);
        return messages ?? [];
    }

    /// <summary>Adds what the list doesn't have yet, and puts it in order.</summary>
    /// <param name="shouldAbortIfNoMainMessages">Announcements alone don't count.</param>
    /// <returns>False when the list stays as it was.</returns>
    public bool TryGetLastMessages(string channelID, bool addLiveOpsMessages, ref List<Message>? channelMessages, bool shouldAbortIfNoMainMessages)
    {
        if (string.IsNullOrEmpty(channelID) || Service is not { } service)
            return false;

        channelMessages ??= [];
        IList<Message>? list = channelMessages;
        var hasChanged = service.TryGetLastMessages(channelID, ref list);
        if (addLiveOpsMessages && (channelMessages.Count > 0 || !shouldAbortIfNoMainMessages))
            hasChanged |= service.TryGetLastMessages(service.GetLiveOpsChannelName(), ref list);
        if (hasChanged)
            ChatMessageSort.SortNewestFirst(channelMessages);
        return hasChanged;
    }

    /// <summary>What was said before a line; without one, the latest.</summary>
    /// <inheritdoc cref="TryGetLastMessages"/>
    public void GetMessageHistory(string channelID, Message? lastMessage, int numberOfMessages, CallbackContainer<ChatHistoryResponse> callback, bool shouldAbortIfNoMainMessages)
    {
        if (Service is not { } service)
            return;

        service.GetMessageHistory(channelID, lastMessage, numberOfMessages, new CallbackContainer<Message[]>(messages =>
        {
            var kept = messages.Where(message => !IsPlayerBlocked(message.SenderId)).ToList();
            var oldest = messages.FirstOrDefault();
            if (service.IsPrivateChannel(channelID) || kept.Count == 0 && shouldAbortIfNoMainMessages)
            {
                Answer(kept);
                return;
            }

            service.GetMessageHistory(service.GetLiveOpsChannelName(), lastMessage, numberOfMessages, new CallbackContainer<Message[]>(
                // Older announcements belong to older pages.
                announcements => Answer([.. kept, .. announcements.Where(message => oldest == null || messages.Length < numberOfMessages || message.TimeStampDouble >= oldest.TimeStampDouble)]),
                _ => Answer(kept)));

            void Answer(List<Message> answer)
            {
                ChatMessageSort.SortNewestFirst(answer);
                callback.OnSuccess?.Invoke(new ChatHistoryResponse(channelID, answer, oldest));
            }
        }, error => callback.OnError?.Invoke(error)));
    }

    /// <summary>The last two, the older one first.</summary>
    public List<Message> GetPreviewMessages(string channelId, bool shouldHaveMainChannelMessages)
    {
        List<Message>? messages = null;
        TryGetLastMessages(channelId, true, ref messages, shouldHaveMainChannelMessages);
        var latest = (messages ?? []).Take(PreviewMessageCount).ToList();
        latest.Reverse();
        return latest;
    }

    /// <summary>Makes a link of a place that somebody has shared. A line without one stays as it is.</summary>
    public Message ProcessMessageForCoordinate(Message message)
    {
        var info = default(BookmarkLinkInfo);
        if (message is BookmarkMessage || !BookmarkUtils.GetBookmarkInfoFromString(message.RawText, ref info))
            return message;

        try
        {
            if (LinkOf(message, info) is not { } link)
                return message;
            BookmarkUtils.BeautifyBookmarkMessage(link, info.RawText);
            return link;
        }
        catch (Exception exception)
        {
            // Whatever somebody has written there, the rest of the talk is shown.
            Debug.LogException(exception);
            return message;
        }
    }

    /// <summary>Suits labels without links: places have their names there too.</summary>
    /// <param name="plain">What stands there when the line names no place.</param>
    public string GetPreviewText(Message message, string? plain) =>
        ProcessMessageForCoordinate(message) is BookmarkMessage { BeautifiedText: { } words } ? LinkTag().Replace(words, "") : PlainText.Of(plain ?? "");

    /// <summary>Suits labels that know no tags.</summary>
    public string GetPlainText(Message message) => ProcessMessageForCoordinate(message) is BookmarkMessage { BeautifiedText: { } words } ? Tag().Replace(words, "") : message.Text;

    // Where somebody has written one, a joiner stands behind the "<".
    [GeneratedRegex("</?[a-z][^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex("</?link[^>]*>")]
    private static partial Regex LinkTag();

    static BookmarkMessage? LinkOf(Message message, in BookmarkLinkInfo info)
    {
        if (info.IsTerritory)
        {
            return TryRead(info.TerritoryId, out var territory) && TerritoryCaptureManager.Instance.TryGetTerritory(territory, out _)
                ? new BookmarkMessage(message, new BookmarkSectionLinkData(SectionID.TerritoryCapture_Embassy, territory)) : null;
        }

        return TryRead(info.SystemId, out var system) && PlaceOf(system, info) is { } place
            && place.SystemPosition.Length() <= GameWorldManager.Instance.GetSystemRadius(place.ID) ? new BookmarkMessage(message, place, info.Name) : null;
    }

    static Location? PlaceOf(long system, in BookmarkLinkInfo info)
    {
        if (string.IsNullOrEmpty(info.XCoord) || string.IsNullOrEmpty(info.YCoord))
            return NavigationUtils.GetGalaxyLocation(system);

        TryRead(info.PoiId, out var poi);
        return float.TryParse(info.XCoord, NumberStyles.Float, CultureInfo.InvariantCulture, out var x) && float.TryParse(info.YCoord, NumberStyles.Float, CultureInfo.InvariantCulture, out var y)
            ? NavigationUtils.GetSystemLocation(system, x, y, poi) : null;
    }

    static bool TryRead(string? text, out long number) => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
