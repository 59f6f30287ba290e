/*
 * Adds an event that DataSharingConsentProvider raises for SetConsentGranted alone, before storing
 * the value.
 */
using System;

namespace Halvane;

public interface IInternalDataSharingConsentProvider : IDataSharingConsentProvider
{
    event Action<bool> OnConsentGrantedChangedLocally;
}
