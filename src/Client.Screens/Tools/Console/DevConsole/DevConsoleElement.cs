namespace Vantro.Client.Tools;

/// <summary>A part of the developer console. The controller makes itself known to it.</summary>
public abstract class DevConsoleElement : Behaviour
{
    public DevConsoleController ConsoleController { get; private set; } = null!;

    public void SetDevConsoleController(DevConsoleController controller) => ConsoleController = controller;
}
