namespace Vantro.Client.TrafficInspector;

/// <summary>Whose reply it is: both servers number their records anew.</summary>
public enum DataOriginType
{
    GameServer, Platform
}
