#nullable disable
using System;

namespace Halvane.Identity;

/// <summary>Shows the page in a tab of the phone's browser that lies over the game.</summary>
public class AndroidAuthorizer : DeepLinkAuthorizer
{
    const int NotPresented = 1;

    /// <summary>The phone's part of it. It throws when there is no browser.</summary>
    public static Action<string> LaunchCustomTab { get; set; } = static _ => throw new PlatformNotSupportedException("Only a phone has custom tabs.");

    public bool PresentCustomTab(string url)
    {
        HalvaneIdentityInfo.LogVerbose($"Presenting custom tab for [{HalvaneIdentityInfo.WithoutQuery(url ?? "")}]");
        try
        {
            LaunchCustomTab(url);
            return true;
        }
        catch (Exception e)
        {
            HalvaneIdentityInfo.LogError("Failed to present browser custom tab to user: " + e.Message);
            HandleNativeAuthError(new NativeAuthError(NotPresented, e.Message));
            return false;
        }
    }

    protected override bool PresentLoginUrlToUser(string url) => PresentCustomTab(url);

    protected override bool PresentVanillaUrlToUser(string url) => PresentCustomTab(url);
}
