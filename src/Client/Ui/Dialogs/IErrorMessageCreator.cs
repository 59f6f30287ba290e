namespace Vantro.Client.UI;

/// <summary>Puts the errors of one category into words for the player.</summary>
public interface IErrorMessageCreator
{
    string Category { get; }

    MessageBoxContext CreateMessage(GSError error, object[]? data);
}
