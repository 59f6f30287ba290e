/*
 * Takes a consent value, which DataSharingConsentProvider stores and announces.
 */
namespace Halvane;

public interface INotifier
{
    void NotifyDataSharingConsentValue(bool isGranted);
}
