using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Something that happened before an error.</summary>
public record Breadcrumb(DateTimeOffset Time, string Name, BreadcrumbType Type, IReadOnlyDictionary<string, string> Metadata);
