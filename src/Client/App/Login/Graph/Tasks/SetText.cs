/*
 * Writes a value to a label and ends at once; null is replaced before it gets there.
 */
namespace Vantro.Client.BehaviourGraph;

public class SetText : ActionTask
{
    [Stored] BlackboardParameter<Label> text = new();
    [Stored] BlackboardParameter<string> value = "";

    public override string Info => $"value={value.Value}";

    protected override void OnExecute()
    {
        text.Value!.Text = value.Value ?? "";
        EndAction();
    }
}
