#nullable disable
using System;

namespace Vantro.Networking.Core;

/// <summary>Where telemetry listens to how long replies take to read.</summary>
public static class RequestDispatcherMetrics
{
    public static Action<HttpResponse> OnParsingStarted;
    public static Action<HttpResponse, GSError> OnParsingFinished;
}
