/*
 * Holds when the label's text equals the value exactly, including case; the label must be set.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckText : ConditionTask
{
    [Stored] BlackboardParameter<Label> text = new();
    [Stored] BlackboardParameter<string> value = "";

    public override string Info => $"CheckText {(text.Value == null ? "[none]" : text.Value.Name)} is {value.Value}";

    protected override bool OnCheck() => text.Value!.Text == value.Value;
}
