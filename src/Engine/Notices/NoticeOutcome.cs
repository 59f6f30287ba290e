namespace Vantro.Engine;

/// <summary>What became of a notification.</summary>
public enum NoticeOutcome
{
    Shown,

    /// <summary>There is nobody on this system who could show it.</summary>
    NoService,

    /// <summary>Somebody is there, but would not or could not show it.</summary>
    Refused,
}
