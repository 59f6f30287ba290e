namespace Vantro.Networking.Core;

/// <summary>How far data that comes from a server has got.</summary>
public enum DataStatus
{
    Unknown = -1, Loading = 0, Done = 1, Error = 2
}
