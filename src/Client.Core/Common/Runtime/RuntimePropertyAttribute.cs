using System;

namespace Vantro.Client.Core;

/// <summary>Says of a system's field, which holds a shared set, variable, event or system, what the system does with it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class RuntimePropertyAttribute : Attribute;

public sealed class RuntimePropertyReadAttribute : RuntimePropertyAttribute;

public sealed class RuntimePropertyWriteAttribute : RuntimePropertyAttribute;

/// <summary>The field may stay empty.</summary>
public sealed class RuntimePropertyOptionalAttribute : RuntimePropertyAttribute;
