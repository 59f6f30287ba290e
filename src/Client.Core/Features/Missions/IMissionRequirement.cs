using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>Something that must be so before a mission can be taken.</summary>
public interface IMissionRequirement : IMissionElement, IActionRequirement
{
    MissionRequirementType Type { get; }

    /// <summary>False when it is about something else.</summary>
    bool TryGetRequirementParams<T>([NotNullWhen(true)] out T? result) where T : class;
}
