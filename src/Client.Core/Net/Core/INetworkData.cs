namespace Vantro.Networking.Core;

public interface INetworkData
{
    DataStatus FetchStatus { get; }
}

public interface IMutableNetworkData : INetworkData
{
    void SetFetchStatus(DataStatus dataStatus);
}
