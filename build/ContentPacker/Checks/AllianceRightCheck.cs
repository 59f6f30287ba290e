using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>Whoever loses a right is led out of what stands beside it.</summary>
internal sealed class AllianceRightCheck() : ComponentCheck("AllianceRight")
{
    protected override string? FaultOf(Component right) =>
        Has(right.SceneObject, "GenericLoadAndShowUI") ? null : "closes nothing: it belongs on the object whose GenericLoadAndShowUI opens the screen, such as inside of a ScreenSection.";
}
