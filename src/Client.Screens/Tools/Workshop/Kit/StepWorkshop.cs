/*
 * Puts the buttons, text field, dropdown and label of a sheet on a blackboard, each under a name,
 * together with a few starting values. OnCreated does this, and OnStarted gives the dropdown its
 * three ships.
 */
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Hands the controls of its sheet to the steps of a graph.</summary>
public sealed class StepWorkshop : Behaviour
{
    [Stored] Blackboard board;
    [Stored] Button keep;
    [Stored] Button find;
    [Stored] Button ask;
    [Stored] Button leave;
    [Stored] TextField note;
    [Stored] Dropdown choice;
    [Stored] Label words;

    protected override void OnCreated()
    {
        // Whatever reads the blackboard finds a control by this text alone, so a name changed here
        // has to change there too.
        foreach (var (name, button) in new[] { ("keep", keep), ("find", find), ("ask", ask), ("leave", leave) })
            board.SetValue(name, button);
        board.SetValue("note", note);
        board.SetValue("choice", choice);
        board.SetValue("words", words);
        board.SetValue("ahead", new Vector3(0, 2, 30));
        board.SetValue("written", "");
        // The same number that OnStarted passes to SetOptions; keep the two equal.
        board.SetValue("_dropdownValue", 0);
    }

    protected override void OnStarted() => choice.SetOptions(new[] { Option("Corvette"), Option("Frigate"), Option("Cruiser") }, 0);

    static GenericButtonContext Option(string ship) => new()
    {
        OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext(ship, "") { OverrideBaseIdentifier = true }, AppearanceType = ButtonAppearanceType.Secondary
    };
}
