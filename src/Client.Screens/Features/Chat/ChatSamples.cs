/*
 * Builds an invented talk and hands it to two screen samples as their context. Messages makes the
 * lines from two made-up players and the local one, Context writes them into the chat context that
 * ChatManager shares, and each sample's Make returns that context. The blocking sample also picks
 * its muted players by position from a second list of the same lines, so it depends on their
 * order.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Chat;

/// <summary>A talk as it might be: in three scripts, with a link, something that tries to be markup, an announcement, and a line that wasn't taken.</summary>
static class ChatSamples
{
    const string Channel = Message.GlobalPrefix + "sample";

    public static List<Message> Messages()
    {
        var barnaby = Player("sample_1", "Old Barnaby", 1);
        var layla = Player("sample_2", "Layla Haddad", 2);
        // Without a local profile Layla speaks these lines too, so that no line lacks a sender.
        var local = LocalPlayer.Profile ?? layla;
        var announcement = Line(layla, 6, 2, "The gate of Ashwater stays closed tonight.");
        announcement.SenderId = "a";
        var refused = Line(local, 8, 0, "Is anybody there?");
        refused.HasFailed = true;
        refused.MessageId = null!;
        // Newest first: the numbers fall from 8 to 2 while the age grows from 0 to 52 minutes.
        return
        [
            refused, Line(local, 7, 1, "Danke! Ich schicke zwei Frachter über die Grenze, größer geht’s nicht 🚀"), announcement,
            Line(layla, 5, 4, "مرحبًا بالجميع! هل يحتاج أحد إلى مساعدة؟ 👋"), Line(barnaby, 4, 9, "<size=300>Ore</size> is at [Barnaby’s rock S:1001 X:120 Y:-40], and there is enough for everybody. Bring a hauler, and somebody who keeps the raiders busy while you load."),
            Line(local, 3, 47, "Where do you mine these days?"), Line(barnaby, 2, 52, "Welcome, commander.")
        ];
    }

    public static ChatSectionContext Context(ChatChannelCategory category)
    {
        var context = ChatManager.Instance.GetSharedContext<ChatSectionContext>()!;
        (context.ChannelID, context.HasAlliance, context.Category) = (Channel, true, category);
        context.Messages = Messages();
        return context;
    }

    static UserProfile Player(string id, string name, long avatar)
    {
        var player = new UserProfile { UserId = id, Name = name, ProfileType = UserProfileDataType.OtherPlayer };
        player.SetFetchStatus(DataStatus.Done);
        player.SetAvatarAndFrame(SpecManager.Instance.GetCosmeticByArtId(avatar, CosmeticType.Avatar), SpecManager.Instance.GetCosmeticByArtId(1000, CosmeticType.Frame));
        return player;
    }

    /// <summary>
    /// The age becomes seconds and is taken from now, so 47 gives a time 2820 seconds back.
    /// </summary>
    static Message Line(UserProfile sender, int number, int minutesAgo, string text) =>
        new(sender, number, Channel, text, DateTimeUtils.ToUnix(DateTimeUtils.UtcNow) - minutesAgo * 60, $"{number}");
}

public sealed class FullScreenChatViewControllerSample : ScreenSample
{
    public override object Make() => ChatSamples.Context(ChatChannelCategory.Global);
}

public sealed class ChatBlockUserViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = ChatSamples.Context(ChatChannelCategory.Global);
        // The end of the range is left out, so this takes indices 3 and 4, the greeting by Layla
        // and the ore line by Barnaby. Adding a line before them changes who is muted.
        context.MutedPlayers = [.. ChatSamples.Messages().ConvertAll(static message => message.SenderProfile!)[3..5]];
        return context;
    }
}
