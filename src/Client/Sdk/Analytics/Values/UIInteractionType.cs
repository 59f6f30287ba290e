namespace Halvane;

public record UIInteractionType(string Value)
{
    public static UIInteractionType Load => new("load");
    public static UIInteractionType Tap => new("tap");
}
