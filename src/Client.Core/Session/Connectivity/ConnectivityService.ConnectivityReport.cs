namespace Vantro.OrvexServer.Services;

public partial class ConnectivityService
{
    /// <summary>What the recent connection tests say together.</summary>
    public enum ConnectivityStatus
    {
        NotTested, ConnectionSuccess, ConnectionRepeatedSucess, ConnectionFailure, ConnectionRepeatedFailure
    }

    public struct ConnectionInfo
    {
        public bool HasUpdated;

        /// <summary>Milliseconds, the average of the latest pings.</summary>
        public float CurrentAveragePing;

        public bool Connected;

        /// <summary>Whether the connection is open, but the last ping got no answer.</summary>
        public bool IsSilent;
    }

    public class ConnectivityReport
    {
        public NetworkReachability Reachability;
        public ConnectivityStatus Status;
        public ConnectionInfo GameServer;
        public ConnectionInfo GameRTC;
        public ConnectionInfo PlatformRTC;
        public float RoundTripTimeSeconds;
        public bool LoggedIn;
    }
}
