using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Chat;

/// <summary>Somebody whom the player has blocked.</summary>
public class ChatBlockUserWidget : Widget<UserProfile>
{
    [Stored] UserProfileWidget _userProfileWidget = null!;
    [Stored] GenericButtonWidget _unblockButton = null!;

    protected override void OnDidBindContext() => OnClick(_unblockButton, Unblock);

    protected override void OnAboutToReleaseContext()
    {
        _userProfileWidget.Drop();
    }

    protected override void SetWidgetData() => _userProfileWidget.Present(DataProvider, m_context);

    void Unblock() => ChatManager.Instance.RequestAction(new Message(m_context), ActionType.Remove, -1, ActionBehaviour.Default, null);
}
