namespace Vantro.Client.Automation;

/// <summary>Marks the object under which a test looks for what tracks others.</summary>
public sealed class ObjectTrackerMenu : Behaviour;
