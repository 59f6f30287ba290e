namespace Vantro.Engine.Login.Orvex;

/// <summary>What a manual login asks the player.</summary>
public enum UserActionPoint
{
    Association, AssociationFailed, AssociationSuccess, CreateNewAccount, AlreadyLoggedIn, LoggedInDifferentAccount, ReAssociation,
    ReAssociationFailed, Error
}
