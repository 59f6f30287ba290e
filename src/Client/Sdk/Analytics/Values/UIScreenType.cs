namespace Halvane;

public record UIScreenType(string Value)
{
    public static UIScreenType Popup => new("pop-up");
}
