/*
 * Writes a value into an input field and ends at once; null is replaced before it reaches the
 * field.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetInputField : ActionTask
{
    [Stored] BlackboardParameter<TextField> inputField = new();
    [Stored] BlackboardParameter<string> value = "";

    public override string Info => $"value={value.Value}";

    protected override void OnExecute()
    {
        inputField.Value!.Text = value.Value ?? "";
        EndAction();
    }
}
