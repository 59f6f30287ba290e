/*
 * Refreshes the consent for a notifier; DataSharingConsentProvider passes itself.
 */
namespace Halvane;

public interface IPrivacyBackendApi
{
    void RefreshDataSharingConsent(INotifier notifier);
}
