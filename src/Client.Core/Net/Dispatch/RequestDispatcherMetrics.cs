namespace Vantro.Networking.Core;

/// <summary>Announces when replies are parsed and when requests are late or sent again, for statistics and notices.</summary>
public static class RequestDispatcherMetrics
{
    public static HubEvent<HttpResponse> OnParsingStarted;
    public static HubEvent<HttpResponse, GSError?> OnParsingFinished;

    /// <summary>A request is about to be sent again.</summary>
    public static HubEvent<HttpRequest> OnRepeated;

    /// <summary>The player has waited a while for a request, and the server hasn't said a word.</summary>
    public static HubEvent<HttpRequest> OnLate;
}
