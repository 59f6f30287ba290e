using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Hands the controls of its sheet to the steps of a graph.</summary>
public sealed class StepWorkshop : Behaviour
{
    [Stored] Blackboard board = null!;
    [Stored] Button keep = null!;
    [Stored] Button find = null!;
    [Stored] Button ask = null!;
    [Stored] Button leave = null!;
    [Stored] TextField note = null!;
    [Stored] Dropdown choice = null!;
    [Stored] Label words = null!;

    protected override void OnCreated()
    {
        foreach (var (name, button) in new[] { ("keep", keep), ("find", find), ("ask", ask), ("leave", leave) })
            board.SetValue(name, button);
        board.SetValue("note", note);
        board.SetValue("choice", choice);
        board.SetValue("words", words);
        board.SetValue("ahead", new Vector3(0, 2, 30));
        board.SetValue("written", "");
        board.SetValue("_dropdownValue", 0);
    }

    protected override void OnStarted() => choice.SetOptions(new[] { Option("Corvette"), Option("Frigate"), Option("Cruiser") }, 0);

    static GenericButtonContext Option(string ship) => new()
    {
        OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext(ship, "") { OverrideBaseIdentifier = true }, AppearanceType = ButtonAppearanceType.Secondary
    };
}
