namespace Halvane.Tessaro;

/// <summary>Names an object for tests, whatever becomes of its place on the screen.</summary>
public sealed class AutomationTag : Behaviour
{
    [Stored] public string AutomationId = "";
}
