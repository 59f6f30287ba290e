namespace Vantro.OrvexServer.Models;

/// <summary>Where a player went when his tier changed.</summary>
public enum LevelChangeStatus
{
    Unknown = -1, Up, Down
}
