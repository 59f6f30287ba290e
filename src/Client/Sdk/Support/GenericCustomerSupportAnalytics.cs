/*
 * Gives each tracking call of customer support an empty virtual body. It serves as the fallback
 * when no analytics are registered, and as a base whose subclasses override only the events they
 * report.
 */
namespace Halvane;

/// <summary>Reports nothing; providers override what they know.</summary>
public class GenericCustomerSupportAnalytics : ICustomerSupportAnalytics
{
    public virtual void TrackSessionBegin()
    {
    }

    public virtual void TrackSessionEnd()
    {
    }

    public virtual void TrackNewConversation()
    {
    }

    public virtual void TrackUserReplyToConversation()
    {
    }

    public virtual void TrackUserAcceptedResolution()
    {
    }

    public virtual void TrackUserRejectedResolution()
    {
    }

    public virtual void TrackUserCompletedSatisfactionSurvey(string surveyScore)
    {
    }
}
