namespace Vantro.Orvex.Chat;

/// <summary>A private talk in the list: with whom, the last words, and how many are unread.</summary>
public class ChatChannelItemWidget : Widget<ChatChannel>
{
    [Stored] UserProfileWidget _userProfileWidget;
    [Stored] Button _button;
    [Stored] TextLocalizer _channelDetail;
    [Stored] ChatTimeWidget _lastMessageTime;
    [Stored] NotificationPipWidget _pipWidget;
    [Stored] ChatLocaleSettings _chatLocaleSettings;

    protected override void OnDidBindContext()
    {
        Hear(ref ChatEvents.OnNewMessageEvent, OnNewMessage);
        OnClick(_button, Select);
        var channel = m_context;
        ChatManager.Instance.RenewLastMessage(channel, () =>
        {
            if (m_context == channel)
                RefreshAppearance();
        });
    }

    protected override void OnAboutToReleaseContext()
    {
        _userProfileWidget.Drop();
        _lastMessageTime.Drop();
    }

    protected override void SetWidgetData()
    {
        _userProfileWidget.Present(DataProvider, m_context.UserProfile);
        _pipWidget.Count = m_context.Pip;
        _lastMessageTime.SetShown(m_context.LastMessage != null);
        if (m_context.LastMessage is not { } last)
        {
            _channelDetail.SetContext(_chatLocaleSettings.NoChatReplyContext);
            return;
        }

        _lastMessageTime.Present(DataProvider, last.TimeStamp);
        _channelDetail.SetContext(new LocaleTextContext(last.IsPlayer ? _chatLocaleSettings.SelfMessageContext : _chatLocaleSettings.OthersMessageContext) { TextParameters = [new Verbatim(ChatManager.Instance.GetPlainText(last))] });
    }

    void OnNewMessage(Message message)
    {
        if (message.ChannelID != m_context.ChannelID)
            return;
        (m_context.LastMessage, m_context.Pip) = (message, ChatManager.Instance.GetPipCountByChannelId(message.ChannelID));
        RefreshAppearance();
    }

    void Select() => m_context.OnChannelClick.Raise(m_context.ChannelID);
}
