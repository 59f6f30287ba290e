/*
 * Turns button clicks into a condition result.
 */
namespace Vantro.Client.BehaviourGraph;

/// <summary>Holds once after each click.</summary>
public class ButtonClicked : ConditionTask
{
    [Stored] BlackboardParameter<Button> button = new();

    public override string Info => $"Button {(button.Value == null ? "[none]" : button.Value.Name)} Clicked";

    protected override string? OnInit()
    {
        // The button must be set by now, as the handler is added at initialisation.
        button.Value!.Clicked.Add(() => YieldReturn(true));
        return null;
    }

    /// <summary>
    /// A true result comes only from the click handler.
    /// </summary>
    protected override bool OnCheck() => false;
}
