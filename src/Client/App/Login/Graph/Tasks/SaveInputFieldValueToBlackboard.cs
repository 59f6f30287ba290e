/*
 * Copies the text of an input field to the blackboard and ends within the same call.
 */
namespace Vantro.Client.BehaviourGraph;

public class SaveInputFieldValueToBlackboard : ActionTask
{
    [Stored] BlackboardParameter<TextField> inputField = new();
    /// <summary>
    /// Gives the name of the variable to write, not its content.
    /// </summary>
    [Stored] BlackboardParameter<string> variable = "";

    public override string Info => $"inputField={(inputField.Value == null ? "[none]" : inputField.Value.Text)} to variable={variable.Value}";

    protected override void OnExecute()
    {
        Blackboard.SetValue(variable.Value ?? "", inputField.Value!.Text);
        EndAction();
    }
}
