namespace Vantro.Orvex.Login;

/// <summary>Where the terms and the privacy policy can be read.</summary>
public record GDPRData(string ToSURL, string PPURL)
{
    const string ToSUrlKey = "_tos_url_";
    const string PPUrlKey = "_pp_url_";

    /// <summary>What the player was last asked to accept; before that, the publisher's own pages.</summary>
    public static GDPRData Latest => new(Read(ToSUrlKey, "/terms"), Read(PPUrlKey, "/privacy"));

    public void Remember()
    {
        Preferences.SetText(ToSUrlKey, ToSURL);
        Preferences.SetText(PPUrlKey, PPURL);
    }

    static string Read(string key, string page) => Preferences.GetText(key) is { Length: > 0 } address ? address : SdkHosts.Pages + page;
}
