using System.Collections.Generic;

namespace Vantro.Client.Telemetry;

/// <summary>Who traces. The list stays its owner's, whose changes are true of the spans that start afterwards.</summary>
public readonly record struct OTelResource(List<OTelAttribute> DynamicAttributes);
