namespace Halvane;

public record Engine(string Value)
{
    public static Engine Kestra => new("kestra");
}
