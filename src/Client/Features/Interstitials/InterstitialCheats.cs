using System.Collections.Generic;
using Halvane.InAppMessaging;
using Halvane.InAppMessaging.Utils;

namespace Vantro.Orvex.Interstitial;

/// <summary>What developers can do with messages, in the console.</summary>
public class InterstitialCheats
{
    /// <summary>A message with two buttons, for everybody and as often as it can be.</summary>
    public static InAppMessage MakeMessage(string placement)
    {
        var properties = new Dictionary<string, object>
        {
            ["background_locale_id"] = "picture_101", ["title_identifier"] = "title_101", ["text_identifier"] = "words_101",
            ["left_button_text_identifier"] = "later_101", ["right_button_text_identifier"] = "go_101"
        };
        return new InAppMessageBuilder().AddInAppMessage("made_here", 0, placement, null, null, null, InAppMessageType.TRIGGERED, "dual_button", properties, null, null).Build();
    }

    /// <summary>Takes the messaging server's place until the next start: this is all that there is to say.</summary>
    public void StandInForServer(string placement)
    {
        var answers = new InAppMessageLoader();
        answers.AddInAppMessage(MakeMessage(placement), isPrefetched: true);
        var api = InAppMessagingPackage.InAppMessageApi!;
        api.OnInAppMessagesRawServerFetched(answer => InterstitialManager.Instance.StartRoutine(answers.LoadInAppMessagues(answer)));
        api.FetchInAppMessages();
    }
}
