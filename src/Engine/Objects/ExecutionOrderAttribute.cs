using System;

namespace Vantro.Engine;

/// <summary>Places a component's frame steps before (negative) or after (positive) those of the others.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExecutionOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
