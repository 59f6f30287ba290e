using System.Collections;

namespace Vantro.Orvex.Core;

/// <summary>Developers get their tools over everything else, and both shift keys open the console.</summary>
public partial class MasterSceneController
{
    DebugConsoleRoot? _debugConsole;
    bool _wereBothShiftsDown;

    partial void MakeTools()
    {
        if (!DeveloperTools.AreOn)
            return;

        _debugConsole = Instantiate(PackagedResources.Require<SceneObject>("DebugConsole"), Transform).GetComponent<DebugConsoleRoot>();
        GestureListener.ThreeFingersPressedEvent += ToggleDevConsole;
    }

    partial void ListenForTools()
    {
        var areBothShiftsDown = Keyboard.IsDown(Key.LeftShift) && Keyboard.IsDown(Key.RightShift);
        if (areBothShiftsDown && !_wereBothShiftsDown)
            ToggleDevConsole();
        _wereBothShiftsDown = areBothShiftsDown;
    }

    public void ToggleDevConsole()
    {
        if (_debugConsole == null)
            return;

        if (DevConsoleInput.DevConsoleActive)
            _debugConsole.Tools.ToggleConsole();
        else
            StartRoutine(ShowInNextFrame());

        // What is typed in this frame isn't meant for the console.
        IEnumerator ShowInNextFrame()
        {
            yield return null;
            _debugConsole.Tools.ToggleConsole();
        }
    }
}
