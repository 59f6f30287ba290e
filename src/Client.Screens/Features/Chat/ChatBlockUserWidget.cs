namespace Vantro.Orvex.Chat;

/// <summary>Somebody whom the player has blocked.</summary>
public class ChatBlockUserWidget : Widget<UserProfile>
{
    [Stored] UserProfileWidget _userProfileWidget;
    [Stored] GenericButtonWidget _unblockButton;

    /// <summary>Offers on a press what else can be done.</summary>
    [Stored] TooltipActionTrigger _tooltipTrigger;
    [Stored] ActionLocaleSettingsList _settings;

    protected override void OnDidBindContext() => OnClick(_unblockButton, Unblock);

    protected override void OnAboutToReleaseContext()
    {
        _userProfileWidget.Drop();
    }

    protected override void SetWidgetData()
    {
        _userProfileWidget.Present(DataProvider, m_context);
        _tooltipTrigger.SetupAction(DataProvider as IActionHandler, new Message(m_context), _settings.GetActionList());
        _tooltipTrigger.Header = ChatManager.Instance.NameOf(m_context);
    }

    void Unblock() => ChatManager.Instance.RequestAction(new Message(m_context), ActionType.Remove, -1, ActionBehaviour.Default, null);
}
