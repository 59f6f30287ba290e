namespace Halvane;

public class UserData
{
    public string? Email;
    public string? FirstName;
    public string? LastName;
    public string? Username;

    public UserData()
    {
    }

    public UserData(string? username, string? email, string? firstName, string? lastName) =>
        (Username, Email, FirstName, LastName) = (username, email, firstName, lastName);
}
