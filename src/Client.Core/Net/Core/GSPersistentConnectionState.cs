namespace Vantro.Networking.Core;

public enum GSPersistentConnectionState
{
    Disconnected, Disconnecting, Connecting, Connected
}
