namespace Halvane.Identity;

/// <summary>Hears of sign-ins, and says who plays.</summary>
public interface IAnalytics
{
    void TrackLoginStart();
    void TrackLoginEnd(bool success);
    void TrackLogoutStart();
    void TrackLogoutEnd(bool success);
    string? DeviceToken { get; }
    string? GameUserId { get; set; }
}

/// <summary>Stands in until the game has analytics.</summary>
public class StubAnalyticsImpl : IAnalytics
{
    public string? ApiKey { get; set; }
    public string? DeviceToken => null;
    public string? GameUserId { get; set; }

    public void TrackLoginStart()
    {
    }

    public void TrackLoginEnd(bool success)
    {
    }

    public void TrackLogoutStart()
    {
    }

    public void TrackLogoutEnd(bool success)
    {
    }
}
