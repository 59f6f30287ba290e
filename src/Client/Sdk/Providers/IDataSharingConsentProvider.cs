using System;

namespace Halvane;

/// <summary>Whether the player shares personal data with others.</summary>
public interface IDataSharingConsentProvider
{
    bool IsConsentGranted { get; }
    string ConsentType { get; }
    event Action<bool> OnIsConsentGrantedChanged;

    /// <summary>Asks the publisher's server, unless the player has just decided here.</summary>
    void TryTriggerRefresh();

    /// <summary>The player's own choice.</summary>
    void SetConsentGranted(bool isConsentGranted);
}
