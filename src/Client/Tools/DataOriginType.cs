namespace Vantro.Client.TrafficInspector;

/// <summary>The server whose reply it is: both number their records anew.</summary>
public enum DataOriginType
{
    GameServer, Platform
}
