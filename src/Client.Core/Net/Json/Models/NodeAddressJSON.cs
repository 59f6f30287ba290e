namespace Vantro.OrvexServer.Models;

/// <summary>A galaxy address: the galaxy, a system in it, a planet in that.</summary>
public struct NodeAddressJSON
{
    internal long _galaxy;
    internal long _system;
    internal long _planet;

    public NodeAddressJSON(long galaxy, long system, long planet)
    {
        _galaxy = galaxy;
        _system = system;
        _planet = planet;
    }

    public NodeAddressJSON(NodeAddress nodeAddress) : this(nodeAddress.Galaxy, nodeAddress.System, nodeAddress.Planet)
    {
    }

    public long Galaxy => _galaxy;
    public long System => _system;
    public long Planet => _planet;
}
