namespace Vantro.Client.UI;

/// <inheritdoc/>
public class PrimaryCanvasGroupRelay : AbstractCanvasGroupRelay
{
}
