/*
 * Registers three verbs that act on one picture and runs typed commands through
 * CustomCommandRegistry. A missing or unreadable number makes the handler throw, which the
 * registry catches, so the answer is then "no".
 */
using System.Globalization;
using System.Numerics;
using Halvane.Tessaro;

namespace Vantro.Client.Tools;

/// <summary>Lets a developer write commands for a picture: "turn 45", "move 20 -5", or "device", which takes it away unless the device answers.</summary>
public sealed class CommandWorkshop : Behaviour
{
    [Stored] RectTransform picture;
    [Stored] Label answer;

    protected override void OnCreated()
    {
        // Turns on from the present rotation: "turn 45" twice gives 90 degrees.
        CustomCommandRegistry.RegisterCommand("turn", words => picture.LocalRotation *= Turns.FromDegrees(new Vector3(0, 0, Number(words[0]))));
        CustomCommandRegistry.RegisterCommand("move", words => picture.AnchoredPosition += new Vector2(Number(words[0]), Number(words[1])));
        var notes = SceneObject.AddComponent<Blackboard>();
        CustomCommandRegistry.RegisterCommand("device", _ => picture.SceneObject.SetActive(new TestNativeUtils().Check(this, notes)));
    }

    public void Run(string command) => answer.Text = CustomCommandRegistry.TryToExecuteCommand(command) ? "done" : "no";

    /// <summary>
    /// Reads "1.5" alike whatever the device's language.
    /// </summary>
    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
