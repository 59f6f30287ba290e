namespace Vantro.Client.Core;

public class User
{
    public UserPrefs UserPrefs { get; } = new();
    public UserReportStatus UserReportStatus { get; } = new();
}
