namespace Vantro.Networking.Core;

/// <summary>Whether there is a network, asked at most once a frame and not before the first.</summary>
public static class InternetReachability
{
    static int _fetchFrame;
    static NetworkReachability _reachability;

    public static NetworkReachability Status
    {
        get
        {
            if (_fetchFrame != Clock.Frame)
            {
                _fetchFrame = Clock.Frame;
                _reachability = Engine.Network.Reachability;
            }
            return _reachability;
        }
    }
}
