namespace Vantro.Orvex.Login;

/// <summary>Opens the terms and the privacy policy from the links of a notice. A click beside a link is meant for the nearest.</summary>
public class GDPRHandler : Behaviour, IPointerClickHandler
{
    const string TermsLink = "TOS";
    const string PrivacyLink = "PP";

    [Stored] TextLocalizer _message;
    [Stored] Label _tmpText;

    public TextLocalizer Message => _message;
    public string? TosUrl { get; set; }
    public string? PrivacyPolicyUrl { get; set; }

    /// <summary>The notice with what its links open.</summary>
    public void Show(LocaleTextContextWithFallback notice, GDPRData addresses)
    {
        (TosUrl, PrivacyPolicyUrl) = addresses;
        notice.Set(_message);
    }

    public void OnPointerClick(PointerEvent e)
    {
        var address = _tmpText.NearestLink(e.Position) switch
        {
            TermsLink => TosUrl,
            PrivacyLink => PrivacyPolicyUrl,
            _ => null
        };
        if (address != null)
            OrvexApp.Follow(address);
    }
}
