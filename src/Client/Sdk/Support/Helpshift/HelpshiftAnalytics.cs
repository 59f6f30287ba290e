/*
 * Turns support events into custom analytics events, all named helpshift and told apart by their
 * single key. HelpshiftEventService and the browser integration call it.
 */
using System.Globalization;

namespace Halvane;

public class HelpshiftAnalytics(IAnalyticsEventApi? events) : GenericCustomerSupportAnalytics
{
    public override void TrackSessionBegin() => Track("faq_opened", true);
    public override void TrackSessionEnd() => Track("faq_closed", true);
    public override void TrackNewConversation() => Track("unique_conversation_started", true);
    public override void TrackUserReplyToConversation() => Track("user_responded", true);
    public override void TrackUserAcceptedResolution() => Track("accepted_resolution", true);
    public override void TrackUserRejectedResolution() => Track("rejected_resolution", true);

    /// <summary>
    /// The score must be a whole number in text, or this throws: "4" is sent as the number 4.
    /// </summary>
    public override void TrackUserCompletedSatisfactionSurvey(string surveyScore) =>
        Track("survey_score", int.Parse(surveyScore, CultureInfo.InvariantCulture));

    /// <summary>
    /// Without an events API the event is dropped silently.
    /// </summary>
    void Track(string what, object value) => events?.TrackCustomEvent("helpshift", new() { [what] = value }, EventPriority.High);
}
