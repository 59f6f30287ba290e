/*
 * Holds for a null or empty string; one of spaces alone doesn't count, as nothing is trimmed.
 */
namespace Vantro.Client.BehaviourGraph;

public class CheckStringIsNullOrEmpty : ConditionTask
{
    [Stored] BlackboardParameter<string> valueA = "";

    public override string Info => $"value={(string.IsNullOrEmpty(valueA.Value) ? "null|empty" : valueA.Value)}";

    protected override bool OnCheck() => string.IsNullOrEmpty(valueA.Value);
}
