using Vantro.Client.Core;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What a forbidden tech can become.</summary>
[NotBuilt]
public class ForbiddenTechDetailsPopupContext;
