namespace Halvane;

/// <summary>What players do with the help they get.</summary>
public interface ICustomerSupportAnalytics
{
    void TrackSessionBegin();
    void TrackSessionEnd();
    void TrackNewConversation();
    void TrackUserReplyToConversation();
    void TrackUserAcceptedResolution();
    void TrackUserCompletedSatisfactionSurvey(string surveyScore);
}
