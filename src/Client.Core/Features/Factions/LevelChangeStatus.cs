namespace Vantro.OrvexServer.Models;

/// <summary>Which way a player moved at a change of tier.</summary>
public enum LevelChangeStatus
{
    Unknown = -1, Up, Down
}
