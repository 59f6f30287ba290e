namespace Vantro.Networking.Core;

/// <summary>Seconds that a caller would wait. A note for readers: the client has its own limits.</summary>
public enum RequestTimeoutTolerance
{
    FAST = 5, DEFAULT = 10, LONG = 15, REALLY_LONG = 20, REALLY_REALLY_LONG = 30, HTTP_DEFAULT = 90
}
