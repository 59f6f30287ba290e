namespace Vantro.OrvexServer.Models;

/// <summary>
/// What elite commanders need to rise. It has a type of its own, since the model store keeps one model of each type and the officers have such a table
/// too.
/// </summary>
public sealed class CommanderIntelRequirements : GenericSpecs<OfficerIntelRequirementSpec>
{
}
