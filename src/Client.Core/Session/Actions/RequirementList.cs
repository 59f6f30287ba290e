using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Conditions that must all be met. Without any, they are.</summary>
public class RequirementList(List<IRequirementData>? requirements) : IRequirementData
{
    public RequirementList() : this(null)
    {
    }

    public List<IRequirementData>? Requirements => requirements;
    public int TotalCount => requirements?.Count ?? 0;
    public int MetCount => requirements?.FindAll(static requirement => requirement.IsMet).Count ?? 0;
    public bool IsMet => requirements?.TrueForAll(static requirement => requirement.IsMet) ?? true;
}

/// <summary>A module of a starbase at some level.</summary>
public class ModuleRequirement(ModuleData? moduleDataContext, int targetLevel) : IRequirementData
{
    public ModuleData? TargetModuleContext => moduleDataContext;
    public int TargetLevel => targetLevel;
    public bool IsMet => moduleDataContext?.CurrentLevel >= targetLevel;
}
