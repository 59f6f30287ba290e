namespace Vantro.Orvex.Chat;

/// <summary>Stands on a line of the chat: a link in it leads where it says, and a press beside it offers what can be done about the line.</summary>
public class ChatLinkAndToolTipTrigger : TooltipActionTrigger
{
    [Stored] Label _tmpText;
    [Stored] ChatMessageWidget _chatMessageWidget;
    [Stored] ActionLocaleSetting _viewActionLocaleSetting;
    [Stored] ActionLocaleSetting _viewSectionLocaleSetting;

    /// <summary>Only a press opens it: a mouse that rests on what it reads is no question.</summary>
    public override bool Explains => false;

    public override void OnPointerClick(PointerEvent? e)
    {
        if (_chatMessageWidget.Context is not BookmarkMessage message || e == null || _tmpText.LinkAt(e.Position) != BookmarkUtils.BookmarkLinkId)
            base.OnPointerClick(e);
        else if (message.Location != null)
            ChatManager.Instance.RequestAction(message.Location, _viewActionLocaleSetting.ActionType, 1, _viewActionLocaleSetting.SupportedBehaviours, null);
        else
            BookmarksManager.Instance.RequestAction(message.SectionLinkData, _viewSectionLocaleSetting.ActionType, 1, _viewSectionLocaleSetting.SupportedBehaviours, null);
    }
}
