namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>The next place for jobs of a kind, which the player or the alliance could have.</summary>
public record LockedJobContext(JobType JobType, bool IsLocked, EntityType EntityType);
