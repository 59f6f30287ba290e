using System;

namespace Halvane;

/// <summary>What the player has told about their person.</summary>
public class UserDataProvider
{
    public const string EmailPrefKey = "HalvaneProfile.Email";
    public const string FirstNamePrefKey = "HalvaneProfile.FirstName";
    public const string LastNamePrefKey = "HalvaneProfile.LastName";
    public const string UsernamePrefKey = "HalvaneProfile.Username";

    readonly UserData _userData = new(KeptText.Read(UsernamePrefKey), KeptText.Read(EmailPrefKey), KeptText.Read(FirstNamePrefKey), KeptText.Read(LastNamePrefKey));

    public UserDataProvider() => OnUserDataChanged = Keep;

    public event Action<UserData> OnUserDataChanged;

    public void UserDataChanged(string userName, string email, string firstName, string lastName) =>
        OnUserDataChanged.Raise(new UserData(userName, email, firstName, lastName));

    public UserData GetUserData() => _userData;

    public bool ExistsUserEmail() => !string.IsNullOrEmpty(_userData.Email);

    void Keep(UserData user)
    {
        (_userData.Username, _userData.Email, _userData.FirstName, _userData.LastName) = (user.Username, user.Email, user.FirstName, user.LastName);
        var kept = GameConfigManager.Instance;
        kept.PersistConfig(UsernamePrefKey, user.Username ?? "");
        kept.PersistConfig(EmailPrefKey, user.Email ?? "");
        kept.PersistConfig(FirstNamePrefKey, user.FirstName ?? "");
        kept.PersistConfig(LastNamePrefKey, user.LastName ?? "");
        kept.Flush();
    }
}
