using System.Linq;
using Vantro.Engine.Login.HalvaneId;

namespace Vantro.Orvex.GameSettings;

// Other ways of signing in to the player's account.
public partial class SettingsSectionDirector
{
    /// <summary>Busy until the server has said whether the account is linked.</summary>
    const int IdentityLock = unchecked((int)0x96AFEA64);

    void AddIdentity(SettingsContext settings, ContainerOptionContext general)
    {
        settings.AddButton(general, "game_settings_option_13", "game_settings_button_0", () => TriggerSocialAuthentication(AuthPlatform.HalvaneId), "");
        var signIn = (ButtonOptionContext)general.Children[^1];
        signIn.SemaphoreIdentifier = IdentityLock;
        SemaphoreManager.RaiseSemaphore(IdentityLock);

        IAccountInfo account = App.AccountSystem.Authentication.GetInstanceAccount()!;
        App.AccountSystem.AccountLinking.GetAuthMethodsForAccount(account.MasterAccountId, account.MasterSessionId, new CallbackContainer<AuthMethodList?>(
            methods =>
            {
                SemaphoreManager.ClearSemaphore(IdentityLock);
                if (methods?.AuthMethods?.LastOrDefault(method => method.Source == HalvaneIdAuthentication.Source) is not { } linked)
                    return;
                general.RemoveChild(signIn);
                settings.AddButtonAndText(general, "game_settings_option_14", "game_settings_button_1",
                    () => TriggerSocialAuthentication(AuthPlatform.HalvaneId), () => linked.UserName, "");
                RedrawScreen();
            }, _ => SemaphoreManager.ClearSemaphore(IdentityLock)));
    }

    /// <summary>Adds what only a phone has.</summary>
    void AddGooglePlay(SettingsContext settings, ContainerOptionContext general)
    {
        if (!NativeUtils.Instance.IsGooglePlayServiceAvailable())
            return;
        if (SocialUser.Local is { } user)
            settings.AddText(general, "game_settings_option_6", () => user.UserName, null);
        else
            settings.AddButton(general, "game_settings_option_5", "game_settings_button_0", () => TriggerSocialAuthentication(AuthPlatform.GooglePlay), "");
    }

    void TriggerSocialAuthentication(AuthPlatform platform)
    {
        _conflictPanelLAS.OnExit.RemoveCallback(HandleLoginPopupClose);
        _conflictPanelLAS.OnExit.Callback = HandleLoginPopupClose;
        _conflictPanelLAS.LoadAndShow(platform);
    }

    void HandleLoginPopupClose(bool result) => SectionID.Starbase_Exterior.Enter();
}
