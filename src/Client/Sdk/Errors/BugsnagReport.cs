using System.Collections.Generic;

namespace Halvane;

/// <summary>An error on its way out.</summary>
public class BugsnagReport
{
    public string? Context { get; set; }
    public string? UserId { get; set; }
    public string? UserName { get; set; }
    public string? UserEmail { get; set; }

    /// <summary>What else is known, by section.</summary>
    public Dictionary<string, object?> Metadata { get; set; } = new();
}
