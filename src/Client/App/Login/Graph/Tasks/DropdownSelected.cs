/*
 * Turns a dropdown's change event into a condition result and passes the chosen index through the
 * blackboard.
 */
namespace Vantro.Client.BehaviourGraph;

/// <summary>Holds once after each choice, whose place it leaves on the blackboard.</summary>
public class DropdownSelected : ConditionTask
{
    const string ValueVariable = "_dropdownValue";

    [Stored] BlackboardParameter<Dropdown> dropdown = new();

    public override string Info => $"Dropdown {(dropdown.Value == null ? "[none]" : dropdown.Value.Name)} Selected";

    protected override string? OnInit()
    {
        dropdown.Value!.OnSelectedOptionChangeEvent += OnSelected;
        return null;
    }

    protected override bool OnCheck() => false;

    void OnSelected(int index, int previous)
    {
        // Written before the result is yielded, so that whatever reacts to it finds the new index.
        Blackboard.SetValue(ValueVariable, index);
        YieldReturn(true);
    }
}
