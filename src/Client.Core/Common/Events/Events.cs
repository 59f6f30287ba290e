namespace Vantro.Client.Core;

/// <summary>Holds the one bus of game events.</summary>
public class Events
{
    public GameEventMessenger EventMessenger { get; } = new();
}
