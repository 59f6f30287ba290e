using Halvane;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

/// <summary>Where the terms and the privacy policy can be read.</summary>
public record GDPRData(string ToSURL, string PPURL)
{
    /// <summary>What the player was last asked to accept; before that, the publisher's own pages.</summary>
    public static GDPRData Latest => new(Read(TOSPopupViewController.ToSUrlKey, "/terms"), Read(TOSPopupViewController.PPUrlKey, "/privacy"));

    public void Remember()
    {
        Preferences.SetText(TOSPopupViewController.ToSUrlKey, ToSURL);
        Preferences.SetText(TOSPopupViewController.PPUrlKey, PPURL);
    }

    static string Read(string key, string page) => Preferences.GetText(key) is { Length: > 0 } address ? address : SdkHosts.Pages + page;
}
