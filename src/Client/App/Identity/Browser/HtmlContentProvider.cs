namespace Halvane.Identity;

/// <summary>What the browser shows at the end when the publisher has no page for it.</summary>
public class HtmlContentProvider
{
    public const string ResultHtmlStyles =
        """
        .mainPanel { margin: auto; width: 50%; height: 50%; background-image: url('{HALVANE_LOGO_IMAGE_CONTENT}'); background-repeat: no-repeat;
          background-position: center; background-size: contain; display: flex; justify-content: center; align-items: flex-start }
        """;

    public const string LoginSuccessDefaultHtmlContent =
        """
        <!doctype html><html><head><meta charset="utf-8"><title>Logged In</title><style>{STYLES}</style></head>
        <body><div class="mainPanel"><div style="position: relative; top: 10em"><p>You have been logged in! You may close this browser tab.</p></div></div></body></html>
        """;

    public const string LogoutSuccessDefaultHtmlContent =
        """
        <!doctype html><html><head><meta charset="utf-8"><title>Logged Out</title><style>{STYLES}</style></head>
        <body><div class="mainPanel"><div style="position: relative; top: 10em"><p>You have been logged out. You may close this browser tab.</p></div></div></body></html>
        """;

    /// <summary>An H of two blue bars, drawn rather than stored.</summary>
    public const string HalvaneLogoImageContent =
        "data:image/svg+xml;utf8,<svg xmlns=%22http://www.w3.org/2000/svg%22 viewBox=%220 0 64 64%22><path d=%22M14 8v48M50 8v48M14 32h36%22 stroke=%22%237fd4f5%22 stroke-width=%228%22 fill=%22none%22/></svg>";

    public virtual string GetLoginSuccessHtmlContent() => Fill(LoginSuccessDefaultHtmlContent);

    public virtual string GetLogoutSuccessHtmlContent() => Fill(LogoutSuccessDefaultHtmlContent);

    static string Fill(string page) => page.Replace("{STYLES}", ResultHtmlStyles).Replace("{HALVANE_LOGO_IMAGE_CONTENT}", HalvaneLogoImageContent);
}
