namespace Vantro.Orvex.PlayerProfile;

/// <summary>Somebody whose page the player can open.</summary>
public class UserProfileButtonWidget : UserProfileWidget
{
    [Stored] Button _viewProfileButton;

    /// <summary>Once: the same player may be bound again and again.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        _viewProfileButton.Clicked.Add(ViewProfile);
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _viewProfileButton.Interactable = m_context is { ProfileType: OrvexServer.Models.UserProfileDataType.LocalPlayer or OrvexServer.Models.UserProfileDataType.OtherPlayer, HasHiddenInformation: false };
    }

    void ViewProfile()
    {
        if (m_context == null)
            return;
        GameEvents.PLAYERPROFILE_OPEN_PROFILE.Post();
        PlayerProfileManager.Instance.ShowPlayerProfile(m_context.UserId);
    }
}
