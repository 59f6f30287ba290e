using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.ContentPacker.Checks;

/// <summary>What a press beside it closes, Escape closes, too, and not the whole page. A Dropdown sees to its list by itself, as code may open that for good.</summary>
internal sealed class OpenPanelCheck() : ComponentCheck("Button")
{
    protected override string? FaultOf(Component button)
    {
        foreach (var call in ((Button)button).Clicked.Calls)
        {
            if (call is { Method: "Hide", Target: Component panel } && panel.SceneObject.Components.FirstOrDefault(static part => part.GetType().Name == "VisibilityController") is { } visibility
                && !Field<bool>(visibility, "_closesFirst") && (panel.Transform.Parent is not { } owner || !Has(owner.SceneObject, "Dropdown")))
                return $"hides '{panel.Name}', whose VisibilityController needs closesFirst=\"true\".";
        }
        return null;
    }
}
