using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.ContentPacker.Checks;

/// <summary>Without these a click does nothing, or sends twice.</summary>
internal sealed class ButtonCheck() : ComponentCheck("GenericButtonWidget")
{
    protected override string? FaultOf(Component widget) => widget.GetComponent<Button>() == null ? "needs a Button beside it."
        : !Has(widget.SceneObject, "SemaphoreButtonListener") ? "needs a SemaphoreButtonListener beside it." : null;
}
