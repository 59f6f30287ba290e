namespace Halvane;

public record UIInteractionObjectCategory(string Value)
{
    public static UIInteractionObjectCategory Display => new("display");
}
