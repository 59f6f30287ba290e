namespace Vantro.OrvexServer.Models;

public enum CourseType
{
    /// <summary>Shown to the player, not sent.</summary>
    Planned,

    /// <summary>Sent by the player in this session.</summary>
    Engaged,
    Charging,

    /// <summary>Made of a course that the server told.</summary>
    Active,
    Cancelled,
    Invalid
}
