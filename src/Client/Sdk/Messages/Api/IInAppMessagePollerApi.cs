namespace Halvane.InAppMessaging.Api.Public;

/// <summary>How often the server is asked.</summary>
public interface IInAppMessagePollerApi
{
    void StopInAppMessagePoller();

    /// <summary>Lets the poller go on in its old rhythm.</summary>
    void StartInAppMessagePoller();

    void ChangePollerTimer(int minutes);
}
