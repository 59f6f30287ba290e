namespace Vantro.Client.Tools;

/// <summary>Lets a row of a long list fade out before it is removed.</summary>
public sealed class RowVisibility : VisibilityController, IRevealerVisibilityController
{
}
