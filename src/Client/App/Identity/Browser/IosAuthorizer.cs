namespace Halvane.Identity;

/// <summary>The phone shows the page by itself and tells the outcome to an <see cref="IosAuthReceiver"/>.</summary>
public class IosAuthorizer : DeepLinkAuthorizer
{
    public void HandleCallback(string callbackUrl, NativeAuthError nativeAuthError)
    {
        if (nativeAuthError != null)
            HandleNativeAuthError(nativeAuthError);
        else
            HandleDeepLinkActivated(callbackUrl);
    }

    /// <summary>Nothing here can begin such a session, so the sign-in ends at once.</summary>
    protected override bool PresentLoginUrlToUser(string url)
    {
        HalvaneIdentityInfo.LogVerbose($"Presenting Auth URL [{HalvaneIdentityInfo.WithoutQuery(url)}]");
        return false;
    }
}
