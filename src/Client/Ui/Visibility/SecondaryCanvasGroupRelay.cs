namespace Vantro.Client.UI;

/// <inheritdoc/>
public class SecondaryCanvasGroupRelay : AbstractCanvasGroupRelay
{
}
