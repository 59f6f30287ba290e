using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.ContentPacker.Checks;

/// <summary>A screen without these never reports that it is shown, and whoever opened it waits for ever.</summary>
internal sealed class ScreenCheck() : ComponentCheck("Vantro.Client.UI.CanvasController")
{
    protected override string? FaultOf(Component screen) => screen.GetComponent<Canvas>() == null ? "needs a Canvas beside it."
        : screen.GetComponentInChildren<Animator>(includeInactive: true) is not { } animator || animator.LayerIndex("Visibility") < 0
            ? "needs an Animator with a VisibilityLayer, as the first one at or below it." : null;
}
