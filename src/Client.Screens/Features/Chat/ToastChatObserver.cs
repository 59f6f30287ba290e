/*
 * Turns a received private message into a toast whose action opens the channel it came from.
 */
namespace Vantro.Orvex.HUD;

/// <summary>Somebody has written to the player alone.</summary>
public class ToastChatObserver : ToastObserver
{
    static ChatManager Chat => ChatManager.Instance;

    protected override void Listen() => Chat.PrivateMessageReceived += OnPrivateMessage;

    void OnPrivateMessage(Message message)
    {
        // The player's own messages, expired ones and those that arrive while the main chat is
        // open raise no toast.
        if (message.IsPrivate && !message.IsPlayer && !Chat.IsMainChatOpen && !IsExpired(DateTimeUtils.FromTimestamp(message.TimeStamp), "Chat"))
            EnqueueToast(new Toast(ToastState.Standard, _localeSettings.ChatLocaleContext, _localeSettings.ChatIconId, _ => Chat.OpenChannel(ChatChannelCategory.Private, message.ChannelID),
                GameEvents.TOASTS_SHOW_NEUTRAL, null, PlainText.OfName(message.SenderName), Chat.GetPlainText(message)));
    }
}
