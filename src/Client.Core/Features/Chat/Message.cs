using System;

namespace Vantro.OrvexServer.Models;

/// <summary>One line of the chat, and who wrote it. Its texts are as they were written: show them without markup.</summary>
public partial class Message : IActionData
{
    public const string PrivatePrefix = "usr_";
    public const string AlliancePrefix = "aie_";
    public const string GlobalPrefix = "gnr_";

    const string AdminId = "a";

    /// <summary>Seconds by which the server's clock and ours may differ.</summary>
    const double ClockTolerance = 2;
    const int PreviewLength = 12;

    static readonly ActionTypeMask AllActions =
        new ActionTypeMask() + ActionType.Chat + ActionType.Remove + ActionType.Report + ActionType.View + ActionType.Copy;

    string? _preview;

    public Message()
    {
    }

    public Message(UserProfile sender)
    {
        SenderProfile = sender;
        SenderId = sender.UserId;
        SenderName = sender.Name;
        SenderAlliance = sender.Tag;
        IsPlayer = sender.IsLocalPlayer;
    }

    /// <param name="index">The sender's own count, by which the sender's game knows the line again when it comes back.</param>
    /// <param name="messageId">Null until the server has taken the line.</param>
    public Message(UserProfile sender, int index, string channelId, string message, long timestamp, string? messageId) : this(sender)
    {
        (ClientMessageNo, ChannelID, RawText, TimeStampDouble) = (index, channelId, message, timestamp);
        MessageId = messageId!;
    }

    public Message(Message message)
    {
        (SenderProfile, SenderId, SenderName, SenderAlliance, IsPlayer) =
            (message.SenderProfile, message.SenderId, message.SenderName, message.SenderAlliance, message.IsPlayer);
        (MessageId, ChannelID, RawText, TimeStampDouble, ClientMessageNo) =
            (message.MessageId, message.ChannelID, message.RawText, message.TimeStampDouble, message.ClientMessageNo);
        _preview = message.TruncatedText;
    }

    /// <summary>Null for the game's own announcements.</summary>
    public UserProfile? SenderProfile { get; private set; }

    /// <summary>The player's own, and the server hasn't taken it.</summary>
    public bool HasFailed { get; set; }

    /// <summary>The tag; empty for whoever is in no alliance.</summary>
    public string SenderAlliance { get; private set; } = "";

    public virtual MessageType Type => MessageType.Text;

    /// <summary>The words as the chat shows them.</summary>
    public virtual string Text => RawText;

    public string TruncatedText => _preview ??= Shorten(RawText ?? "");

    /// <summary>Whole seconds since 1970.</summary>
    public long TimeStamp => (long)TimeStampDouble;

    /// <summary>The game itself speaks.</summary>
    public bool IsAdmin => SenderId == AdminId;

    public bool IsPrivate => IsIn(PrivatePrefix);
    public bool IsAlliance => IsIn(AlliancePrefix);
    public bool IsGlobal => IsIn(GlobalPrefix);

    /// <summary>The player wants to hear nothing more from the sender.</summary>
    public bool IsMuted
    {
        get => SenderProfile?.IsMuted == true;
        set
        {
            if (SenderProfile != null)
                SenderProfile.IsMuted = value;
        }
    }

    public ActionTypeMask SupportedActions => AllActions;
    public ActionTypeMask EnabledActions => default;
    public Domain Domain => Domain.Chat;
    public long Id => 0;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public ActionStatus GetActionStatus(ActionType type) =>
        type == ActionType.View || type == ActionType.Copy ? ActionStatus.Ready
        : type == ActionType.Chat || type == ActionType.Add ? IsMuted ? ActionStatus.Disabled : ActionStatus.Ready
        : type == ActionType.Remove ? IsMuted ? ActionStatus.Ready : ActionStatus.Disabled
        : type == ActionType.Report ? ActionStatus.Disabled
        : ActionStatus.Unsupported;

    /// <summary>
    /// Whether this is the server's copy of a line that was written here. The numbers begin anew with each start, so an old line may have the same one. A line that waits since then
    /// has none, and is known by its words.
    /// </summary>
    public bool IsCopyOf(Message written) => IsPlayer && TimeStampDouble >= written.TimeStampDouble - ClockTolerance
        && (written.ClientMessageNo == 0 ? RawText == written.RawText : ClientMessageNo == written.ClientMessageNo);

    /// <summary>The other player of a private talk, or else the empty text.</summary>
    public string GetPrivateChannelUserID() => IsPrivate ? ChannelID[PrivatePrefix.Length..] : "";

    /// <summary>Finds out who wrote the line. Until that profile has come, the name in the message stands for the writer.</summary>
    public void UpdateUserProfile(UserProfileService? profiles, AllianceServerService? alliances)
    {
        if (string.IsNullOrEmpty(SenderId) || string.IsNullOrEmpty(SenderName) || IsAdmin || profiles == null || alliances == null)
            return;

        var local = profiles.GetLocalUserProfile();
        IsPlayer = local != null && local.UserId == SenderId;
        SenderProfile = IsPlayer ? local : profiles.GetUserProfile(SenderId, PlainText.OfName(SenderName));
        if (SenderProfile == null)
            return;

        SenderAlliance = IsPlayer && alliances.TryGetLocalAllianceProfile(out var alliance) ? alliance.Tag : SenderProfile.Tag;
        SenderName = SenderProfile.Name;
    }

    public override string ToString() => $"[Message] {MessageId} {SenderId} {SenderName} {SenderAlliance} {ChannelID} {RawText} {TimeStamp}";

    bool IsIn(string prefix) => ChannelID?.StartsWith(prefix, StringComparison.Ordinal) == true;

    /// <summary>Never half of a letter that takes two characters.</summary>
    static string Shorten(string text) =>
        text.Length < PreviewLength ? text : text[..(char.IsHighSurrogate(text[PreviewLength - 1]) ? PreviewLength - 1 : PreviewLength)] + "...";
}
