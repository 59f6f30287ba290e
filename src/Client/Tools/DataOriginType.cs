namespace Vantro.Client.TrafficInspector;

/// <summary>Which server a reply came from. Each has numbers of its own for the kinds of its records.</summary>
public enum DataOriginType
{
    GameServer, Platform
}
