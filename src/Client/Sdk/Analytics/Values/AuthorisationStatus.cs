namespace Halvane;

public record AuthorisationStatus(string Value)
{
    public static AuthorisationStatus NotAssigned => new("not_assigned");
}
