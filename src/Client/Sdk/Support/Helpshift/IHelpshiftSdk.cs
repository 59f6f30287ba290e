using System.Collections.Generic;

namespace Halvane;

/// <summary>The provider's own library. Phones have it; whoever brings it registers it in <see cref="HalvaneServiceFactory"/>.</summary>
public interface IHelpshiftSdk
{
    void Install(string platformId, string domain, Dictionary<string, object> options);
    void SetEventsListener(HelpshiftEventService listener);
    void RegisterPushToken(string token);
    void Login(Dictionary<string, string?> userDetails);
    void Logout();
    void ShowFAQs(Dictionary<string, object> config);
    void ShowSingleFAQ(string faqId, Dictionary<string, object> config);
    void ShowFAQSection(string sectionId, Dictionary<string, object> config);
    void ShowConversation(Dictionary<string, object> config);
    void SetLanguage(string languageCode);

    /// <summary>The number comes later, as an event.</summary>
    void RequestUnreadMessageCount(bool fromServer);
}
