using System.Globalization;

namespace Vantro.Orvex.Login;

/// <summary>Moves the bar of the login, and leaves a trace of it for error reports.</summary>
public static class LoadingProgress
{
    /// <param name="share">Of the current range.</param>
    /// <param name="who">The step that says so.</param>
    public static void Move(float share, string who)
    {
        LoginSequence.Instance.LoadingScreen.GotoProgress = share;
        Trace(who);
    }

    public static void Trace(string who)
    {
        var place = LoginSequence.Instance.LoadingScreen.GotoProgress.ToString(CultureInfo.InvariantCulture);
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"[LOGIN] {who} Progress = {place}");
    }
}
