namespace Halvane;

/// <summary>Help for the player, whoever gives it.</summary>
public interface ICustomerSupportApi
{
    /// <summary>Whether there is somebody to ask.</summary>
    bool IsAvailable { get; }

    void ShowHelp();
    void StartSupportConversation();

    /// <summary>Goes with everything that the player asks from now on.</summary>
    void AddCustomMetadata(string key, string? value);
}
