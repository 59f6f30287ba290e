using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>Locks that end at once let every double click through.</summary>
internal sealed class SemaphoreCheck() : ComponentCheck("SemaphoreManager")
{
    protected override string? FaultOf(Component manager) => Field<float>(manager, "_timeout") > 0 ? null : "needs a _timeout above 0.";
}
