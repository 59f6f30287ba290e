using System;

/// <summary>What the sound graphs of a battle would play, told while they only rehearse it.</summary>
public static class FabricTreePoolEvents
{
    static Action<string>? _raised;

    /// <summary>Gets the names of audio events. Nobody is told twice.</summary>
    public static event Action<string> OnFabricEventRaised
    {
        add => _raised = _raised - value + value;
        remove => _raised -= value;
    }

    public static void TriggerFabricEvent(string eventName) => _raised?.Invoke(eventName);
}
