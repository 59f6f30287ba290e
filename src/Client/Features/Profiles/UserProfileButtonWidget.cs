#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>Somebody whose page the player can open.</summary>
public class UserProfileButtonWidget : UserProfileWidget
{
    [Stored] Button _viewProfileButton = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _viewProfileButton.Clicked.Add(ViewProfile);
        _viewProfileButton.Interactable = m_context is { ProfileType: OrvexServer.Models.UserProfileDataType.LocalPlayer or OrvexServer.Models.UserProfileDataType.OtherPlayer, HasHiddenInformation: false };
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_viewProfileButton != null)
            _viewProfileButton.Clicked.Remove(ViewProfile);
    }

    void ViewProfile()
    {
        Hub.Events.EventMessenger.PostEvent(GameEvents.PLAYERPROFILE_OPEN_PROFILE, null);
        PlayerProfileManager.Instance.ShowPlayerProfile(m_context.UserId);
    }
}
