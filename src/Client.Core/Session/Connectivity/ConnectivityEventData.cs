using System;
using System.Globalization;

namespace Vantro.OrvexServer.Models;

public enum ConnectivityEventDataType
{
    Ping, AveragePing, ConnectionHealth, ConnectionState
}

public enum ConnectionHealth
{
    Unhealthy, Healthy
}

public enum ConnectionState
{
    Disconnected, Disconnecting, Connecting, Connected
}

/// <summary>What happened on a connection. Whoever takes one from the pool sets all its fields.</summary>
public abstract class AbstractConnectivityEventData
{
    /// <summary>Set by the log.</summary>
    public DateTime TimeStamp { get; set; }

    public abstract ConnectivityEventDataType Type { get; }
}

public class PingConnectivityEventData : AbstractConnectivityEventData
{
    /// <summary>Milliseconds that the last ping took.</summary>
    public float Ping { get; set; }

    public override ConnectivityEventDataType Type => ConnectivityEventDataType.Ping;
    public override string ToString() => Ping.ToString(CultureInfo.InvariantCulture);
}

public class AveragePingEventData : AbstractConnectivityEventData
{
    /// <summary>Milliseconds, the average of the latest pings.</summary>
    public float CurrentAveragePing { get; set; }

    public override ConnectivityEventDataType Type => ConnectivityEventDataType.AveragePing;
    public override string ToString() => CurrentAveragePing.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Whether a line that is open answers.</summary>
public class ConnectionHealthConnectivityEventData : AbstractConnectivityEventData
{
    public ConnectionHealth State { get; set; }
    public override ConnectivityEventDataType Type => ConnectivityEventDataType.ConnectionHealth;
}

public class ConnectionStateConnectivityEventData : AbstractConnectivityEventData
{
    public ConnectionState State { get; set; }
    public override ConnectivityEventDataType Type => ConnectivityEventDataType.ConnectionState;
    public override string ToString() => State.ToString();
}
