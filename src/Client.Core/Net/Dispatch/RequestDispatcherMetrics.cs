using Vantro.OrvexServer.Events;

namespace Vantro.Networking.Core;

/// <summary>Where others listen to how replies get on.</summary>
public static class RequestDispatcherMetrics
{
    public static HubEvent<HttpResponse> OnParsingStarted;
    public static HubEvent<HttpResponse, GSError?> OnParsingFinished;

    /// <summary>A request is about to be sent again.</summary>
    public static HubEvent<HttpRequest> OnRepeated;

    /// <summary>The player has waited a while for a request, and the server hasn't said a word.</summary>
    public static HubEvent<HttpRequest> OnLate;
}
